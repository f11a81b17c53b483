import type { ContentField } from '../../kit/content.ts';
import { pictureUrl } from '../pictures/catalog.ts';

type ItemSpec = [title: string, description: string, picture: string, badge?: string];

const section = (id: string, title: string, specs: ItemSpec[]) => ({
  id,
  title,
  items: specs.map(([itemTitle, description, picture, badge = null], index) => ({
    id: `${id}-${index + 1}`,
    title: itemTitle,
    description,
    badge,
    iconWeb: null,
    iconMobile: { url: pictureUrl('product', 'health', picture, { width: 240, height: 240 }) },
  })),
});

export const pharmacyContent: ContentField[] = [
  {
    name: 'pharmacyPage',
    resolve: () => ({
      carousel: section('carousel', 'Make the most of your pharmacy', [
        ['Get paid back', 'Submit eligible purchases to your HSA or FSA in a few taps.', 'First Aid Kit'],
        ['Order again', 'Restock eligible items from an earlier purchase.', 'Pain Relief Medicine'],
        ['Move your prescriptions', 'Transfer them to a Walgreens near you.', 'Vitamin D'],
      ]),
      pharmacyBenefits: section('benefits', 'Save with your HSA or FSA', [
        ['Pay with pre-tax dollars', 'Eligible items can cost up to 40% less.', 'Sunscreen'],
        ['Skip the paperwork', 'Turn on automatic savings and we’ll submit your claims.', 'Bandages'],
      ]),
      rewards: section('rewards', 'Earn as you shop', [
        ['Points on every purchase', 'Pay at Walgreens with a card in your wallet.', 'Cough Syrup'],
      ]),
      additionalBenefits: section('more', 'More at Walgreens', [
        ['Photo prints', 'Print your favorite pictures at a store near you.', 'Greeting Card', 'Coming soon'],
      ]),
    }),
  },
];
