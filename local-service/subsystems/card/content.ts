import { balanceTransferJsonItems } from './balance-transfer-content.ts';

const benefit = (icon: string, title: string, text: string) => ({ icon, title, text });

const EVERY_EDITION = [
  benefit('house-regular', 'Points on rent', 'Earn on your biggest monthly bill, with no transaction fee.'),
  benefit('globe-regular', 'No foreign transaction fees', 'Pay the same abroad as you do at home.'),
  benefit(
    'shield-check-regular',
    'Purchase protection',
    'New purchases are covered against theft and damage for 90 days.',
  ),
];
const HOTEL_CREDIT = benefit('bed-regular', 'Hotel credit', 'A yearly credit toward stays booked with Zelk Travel.');
const LOUNGES = benefit('armchair-regular', 'Airport lounges', 'Priority Pass membership for you and two guests.');

/** The card's JSON records in the content service, by content id. */
export const cardJsonItems = {
  ...balanceTransferJsonItems,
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
        text: 'Earn Zelk Cash to spend on dining, fitness, travel or housing.',
      },
      {
        value: 'HOUSING_ONLY',
        icon: 'house-regular',
        title: 'Housing rewards',
        text: 'Earn more points on rent or mortgage the more you use your card.',
      },
    ],
  },
  'a581b1ba-50f7-42dc-a2cb-d17c4e1bc58a': { benefits: EVERY_EDITION },
  '82bb181a-e1b1-496c-989b-92a6bdf1cf5c': { benefits: [HOTEL_CREDIT, ...EVERY_EDITION] },
  'bd503adf-5daf-4277-98bc-7b2b8eaf3349': { benefits: [LOUNGES, HOTEL_CREDIT, ...EVERY_EDITION] },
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

export const cardMultiplierEntries = [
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
