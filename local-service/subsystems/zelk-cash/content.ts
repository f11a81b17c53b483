import { type ContentField, matching } from '../../kit/content.ts';
import { cardMultiplierEntries } from '../card/content.ts';

const REASONS: Readonly<Record<string, string>> = {
  NO_BALANCE: 'You don’t have any Zelk Cash right now',
  ZELK_CARD_REQUIRED: 'Pay with a Zelk Card to use Zelk Cash',
  PERIOD_LIMIT_REACHED: 'You’ve used this month’s Zelk Cash for {useCase}',
};

const wanted = (args: Record<string, unknown>, field: string) =>
  String((args.filter as Record<string, { eq?: unknown } | undefined> | undefined)?.[field]?.eq ?? '');

function ineligibility(args: Record<string, unknown>) {
  const message = REASONS[wanted(args, 'code')];
  const useCase = wanted(args, 'useCase').toLowerCase().replaceAll('_', ' ');
  return message ? { message: message.replace('{useCase}', useCase) } : null;
}

const earn = {
  title: 'Ways to earn Zelk Cash',
  items: [
    {
      name: 'Pay with your {cardAlias}',
      description: 'With flexible rewards, {cardAlias} gives 4% back in Zelk Cash on everyday purchases',
      icon: 'credit-card-regular',
      cardholdersOnly: true,
    },
    {
      name: 'Claim an offer nearby',
      description: 'Get Zelk Cash when you pay there with a linked card',
      icon: 'storefront-regular',
    },
  ],
};

const benefit = (token: string, title: string, description: string) => ({
  icon: { derizName: token },
  title,
  description,
  termsLink: '/legal/card-terms',
});

const checkoutItems = [
  {
    cardProduct: 'ZELK_MC_CARDLESS_SAPREL',
    benefitItems: [
      benefit('house-regular', 'No transaction fee', 'When you pay rent or a mortgage with your card'),
      benefit('coins-regular', 'Zelk Cash', 'Use your Zelk Cash for up to 3% of the payment'),
    ],
  },
];

const multipliers = [
  ...cardMultiplierEntries,
  {
    uuid: 'multipliers-saprel',
    cardBrand: 'MASTERCARD',
    cardProduct: 'ZELK_MC_CARDLESS_SAPREL',
    items: [
      { title: 'Dining', multiplier: '3X' },
      { title: 'Travel', multiplier: '2X' },
    ],
    baseItems: [{ title: 'Everything else', multiplier: '1X' }],
    onboardingBanner: null,
    title: 'What your card earns',
    description: 'Points for every dollar you spend',
    footer: 'With Zelk Cash or housing rewards, home payments earn points, too',
    postAcceptanceBenefits: [],
  },
];

/** A query without a card product asks for every product. */
const ofProduct = <T extends { cardProduct: string }>(records: T[], args: Record<string, unknown>) =>
  wanted(args, 'cardProduct') ? matching(records, args) : records;

export const zelkCashContent: ContentField[] = [
  { name: 'zelkCashIneligibility', resolve: ({ args }) => ineligibility(args) },
  {
    name: 'oonRentZelkCashDescription',
    resolve: () => ({
      oonRentZelkCashDescription: 'Use your Zelk Cash for up to 3% of each home payment, wherever you live.',
    }),
  },
  { name: 'earnZelkCash', resolve: () => earn },
  { name: 'allWalletMultiplierListItems', resolve: ({ args }) => ofProduct(multipliers, args) },
  { name: 'cardProductCheckoutItem', resolve: ({ args }) => matching(checkoutItems, args)[0] ?? null },
  { name: 'allCardProductCheckoutItems', resolve: () => checkoutItems },
];
