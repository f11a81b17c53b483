import { balanceTransferJsonItems } from './balance-transfer-content.ts';
import { benefitJsonItems } from './benefit-content.ts';

/** The card's JSON records in the content service, by content id. */
export const cardJsonItems = {
  ...balanceTransferJsonItems,
  ...benefitJsonItems,
  'setup-bank-account': {
    title: 'Choose how you’ll pay your card',
    description: 'We’ll select this account first when you pay your bill. You can change it anytime.',
  },
  'card-earn-options': {
    title: 'Choose how your card earns',
    description: 'You’ll keep earning points on everyday purchases either way.',
    options: [
      {
        value: 'FLEXIBLE',
        icon: 'coins-regular',
        title: 'Flexible rewards',
        summary: '4% back in Zelk Cash',
        text: 'Earn 4% back in Zelk Cash on everyday purchases, added when they post.',
      },
      {
        value: 'HOUSING_ONLY',
        icon: 'house-regular',
        title: 'Housing rewards',
        summary: 'Up to 1.25X points on housing',
        text: 'Earn up to 1.25X points on rent or mortgage. The more you use your card, the more you earn.',
      },
    ],
  },
};

const multiplierEntry = (cardProduct: string, items: object[]) => ({
  uuid: `multipliers-${cardProduct.toLowerCase()}`,
  cardBrand: 'MASTERCARD',
  cardProduct,
  items,
  baseItems: [],
  onboardingBanner: null,
  title: '',
  description: '',
  footer: '',
  postAcceptanceBenefits: [],
});

const paidEditionEntry = (cardProduct: string) => ({
  ...multiplierEntry(cardProduct, [
    { title: 'Dining', multiplier: '3X' },
    { title: 'Travel', multiplier: '2X' },
  ]),
  baseItems: [{ title: 'Everything else', multiplier: '1X' }],
  title: 'What your card earns',
});

/** Other issuers' cards earn the same whatever their network. */
const linkedCardEntry = (cardProduct: string) => ({
  ...multiplierEntry(cardProduct, [{ title: 'Nearby partners', multiplier: '1X or more' }]),
  uuid: null,
  cardBrand: null,
  title: 'What your card earns',
});

export const cardMultiplierEntries = [
  linkedCardEntry('THIRD_PARTY_CARD_CREDIT'),
  linkedCardEntry('THIRD_PARTY_CARD'),
  paidEditionEntry('ZELK_MC_CARDLESS_TOLVO'),
  paidEditionEntry('ZELK_MC_CARDLESS_ELBRIN'),
  multiplierEntry('UPSELL', [
    {
      icon: 'pay-rent-regular',
      title: 'Rent and mortgage',
      multiplier: '1X',
      text: 'With **no transaction fee**',
      hasZelkCashSheet: true,
    },
    { icon: 'dining-vertical-regular', title: 'Dining', multiplier: '3X', isThreeXCategory: true },
    { icon: 'plane-line', title: 'Travel', multiplier: '2X' },
  ]),
  multiplierEntry('ADD_CARD', [
    {
      icon: 'dining-vertical-regular',
      title: 'Neighborhood dining',
      text: 'Earn points **on top of** your card’s own rewards',
    },
    { icon: 'fitness-regular', title: 'Fitness classes', text: 'At partner studios near you' },
    { icon: 'pharmacy', title: 'Pharmacy', text: 'On prescriptions and everyday essentials' },
  ]),
];
