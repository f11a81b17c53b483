import type { PharmacyItem } from '@core/features/pharmacy/types';
import { cardPointsFor } from '../books/earning.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';

export interface PurchasedItem extends Pick<PharmacyItem, 'id' | 'name' | 'quantity' | 'quantityUnit' | 'imageUrl'> {
  cents: number;
  /** A health account pays for it. */
  isEligible: boolean;
}

/** What was in the bag. Total, card and time are those of the entry in the member's books with the same id. */
export interface Basket {
  id: string;
  location: string;
  items: PurchasedItem[];
}

interface DemoPurchase extends Basket {
  daysAgo: number;
  cardId: number;
  /** A traditional claim was filed this many days ago. */
  claimedDaysAgo?: number;
}

type ItemSpec = [name: string, cents: number, isEligible: boolean, unit: string, picture?: 'health' | 'grocery'];

export const PARTNER = 'Walgreens';
const storeOf = (merchantId: string) => `${PARTNER} - ${getMerchant(merchantId).street}`;
const STORE_IDS = ['walgreens', 'walgreens-riverside', 'walgreens-lakeside'] as const;
const [NEAREST_STORE, OTHER_STORE, CHICAGO_STORE] = STORE_IDS.map(storeOf) as [string, string, string];

/** Each store has offers of its own. */
export const merchantIdOf = ({ location }: Pick<Basket, 'location'>) =>
  STORE_IDS.find((id) => storeOf(id) === location);

const itemsOf = (specs: ItemSpec[]): PurchasedItem[] =>
  specs.map(([name, cents, isEligible, quantityUnit, picture], index) => ({
    id: `item-${index + 1}`,
    name,
    cents,
    isEligible,
    quantity: '1',
    quantityUnit,
    imageUrl: picture ? pictureUrl('product', picture, name) : null,
  }));

const purchase = (
  number: number,
  daysAgo: number,
  cardId: number,
  location: string,
  specs: ItemSpec[],
  claimedDaysAgo?: number,
): DemoPurchase => ({
  id: `9a4c11d2-7e35-4b60-8f1d-0000000024${String(number).padStart(2, '0')}`,
  daysAgo,
  cardId,
  location,
  items: itemsOf(specs),
  claimedDaysAgo,
});

export const DEMO_PURCHASES: Record<string, DemoPurchase[]> = {
  [ADA_ID]: [
    purchase(1, 2, 2102, NEAREST_STORE, [
      ['Pain Relief Medicine', 18_99, true, 'bottle', 'health'],
      ['First Aid Kit', 11_49, true, 'kit', 'health'],
      ['Snacks', 15_19, false, 'bag', 'grocery'],
    ]),
    purchase(2, 11, 2102, OTHER_STORE, [
      ['Sunscreen SPF 50', 14_29, true, 'tube', 'health'],
      ['Contact Lens Solution', 10_99, true, 'bottle', 'health'],
    ]),
    purchase(3, 19, 2102, NEAREST_STORE, [
      ['Greeting Card', 5_99, false, 'card'],
      ['Sparkling Water', 6_49, false, 'pack', 'grocery'],
    ]),
    purchase(4, 24, 2102, NEAREST_STORE, [['Allergy Medicine', 17_23, true, 'bottle', 'health']], 17),
    purchase(
      5,
      52,
      2102,
      OTHER_STORE,
      [
        ['Blood Pressure Monitor', 49_99, true, 'device'],
        ['Candy', 6_22, false, 'bag', 'grocery'],
      ],
      50,
    ),
  ],
  [BEN_ID]: [
    purchase(11, 4, 2201, CHICAGO_STORE, [
      ['Cold and Flu Tablets', 12_79, true, 'box', 'health'],
      ['Thermometer', 15_99, true, 'device', 'health'],
    ]),
    purchase(12, 58, 2201, CHICAGO_STORE, [['Reading Glasses', 21_99, true, 'pair', 'health']]),
  ],
};

export const totalOf = ({ items }: Pick<Basket, 'items'>) => items.reduce((total, { cents }) => total + cents, 0);

export const eligibleCentsOf = ({ items }: Pick<Basket, 'items'>) =>
  totalOf({ items: items.filter(({ isEligible }) => isEligible) });

export const pointsFor = (card: Parameters<typeof cardPointsFor>[0], cents: number, merchantId = 'walgreens') =>
  cardPointsFor(card, 'PHARMACY', cents, getMerchant(merchantId));

/** A basket's entry in the books, without its time. */
export function entryOf(basket: Pick<Basket, 'items'>, cardId: number) {
  const totalCents = totalOf(basket);
  return {
    description: PARTNER,
    category: 'PHARMACY' as const,
    totalCents,
    spent: { card: { id: cardId, cents: totalCents } },
    received: { points: pointsFor({ isZelkCard: false }, totalCents) },
  };
}

/** Bought while a member has automatic claims on, so that they can watch one being filed. */
export const NEXT_BASKET: Omit<Basket, 'id'> = {
  location: NEAREST_STORE,
  items: itemsOf([
    ['Vitamin D', 9_49, false, 'bottle', 'health'],
    ['Bandages', 7_99, true, 'box', 'health'],
    ['Cough Syrup', 12_49, true, 'bottle', 'health'],
  ]),
};
