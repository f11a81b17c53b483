import { pictureUrl } from '../pictures/catalog.ts';
import { slugOf } from '../town/names.ts';

export interface Store {
  id: string;
  name: string;
  category: string;
  /** Points for each dollar spent. */
  multiplier: number;
  isUpTo: boolean;
}

/** The most visited stores of a category come first. A "+" marks a rate that depends on what is bought. */
const STORES_BY_CATEGORY: Record<string, string> = {
  fashion: 'Marlowe & Finch 8+, Juniper Row 6, Northbound Denim 5, Sole Parade 7, Tailor Street 4, Velvet Anchor 10',
  home: 'Hearth & Hollow 6+, Linden Living 5, Copper Pot Co. 9, Quiet Lamp 4, The Rug Yard 12, Potting Bench 3',
  beauty: 'Petal Lab 10, Rosehip Row 8+, Clean Slate Skin 12, The Lather Room 6, Gloss Parlor 5',
  electronics: 'Voltway 2+, Pixel Harbor 3, Soundcrate 4, Keys & Cables 2, Lenscape 3',
  travel: 'Far Cabin Rentals 5, Satchel & Strap 7, Rail Wanderer 3, Sunny Side Cruises 4+, Tandem Tours 6',
  pets: 'Wag Pantry 9, Tabby & Co. 6, Bark Avenue Box 15, Fin & Feather 4',
  kids: 'Little Larkspur 7, Toy Lantern 5+, Stroller Street 3, Storytime Crates 11',
  wellness: 'Green Spoon Vitamins 14, Mat & Motion 8, Slow Tea House 6, Trailhead Gear 5+',
};

const parse = (category: string, text: string): Store => {
  const [, name = '', multiplier, upTo] = /^(.+) (\d+)(\+?)$/.exec(text.trim()) ?? [];
  return { id: slugOf(name), name, category, multiplier: Number(multiplier), isUpTo: upTo === '+' };
};

/** By popularity: the first stores of every category, then the second ones, and so on. */
export const STORES: readonly Store[] = Object.entries(STORES_BY_CATEGORY)
  .flatMap(([category, list]) => list.split(',').map((text, rank) => ({ rank, store: parse(category, text) })))
  .sort((a, b) => a.rank - b.rank)
  .map(({ store }) => store);

export const describeReward = ({ multiplier, isUpTo }: Store) => `${isUpTo ? 'Up to ' : ''}${multiplier}X points`;

/** A store with its rewards, as the portal lists them. */
export const toMerchant = (store: Store) => ({
  merchantId: store.id,
  merchantName: store.name,
  merchantLogoUrl: pictureUrl('logo', 'wordmark', store.name, { width: 280, height: 204 }),
  shoppingUrl: `/-/partner/shopping-portal/stores/${store.id}`,
  rewards: [{ rewardId: `reward-${store.id}`, category: store.category, zelkRewardText: describeReward(store) }],
});
