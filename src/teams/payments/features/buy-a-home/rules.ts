/*
 * Turns raw listing, income and points figures into the text, colors and benefit rows that the
 * home-buying screens show. These are pure functions: amounts come in as arguments, and missing
 * ones lead to a dash, a shorter text or undefined. The debt-to-income path has two steps,
 * `getDebtToIncome` for the ratio and `describeAffordability` for its display.
 */
import type { MemberBenefit } from '@app/teams/payments/parts/MemberBenefitsCard';
import { type DollarAmount, formatCurrencyDollarsOnly } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { AffordabilityLevelMessage } from './constants';
import type { BuyingPowerProfile, HomeListing } from './types';

/** A dash stands for an unknown amount, which isn't $0. */
export const formatRoundedDollars = (dollars?: DollarAmount | null) =>
  typeof dollars === 'number' ? formatCurrencyDollarsOnly.format(dollars) : '—';

/** "2 bd · 1 ba · 980 sq ft" */
export const describeSize = ({ bedroomsTotal, bathroomsTotal, livingArea }: HomeListing) =>
  [
    bedroomsTotal && `${bedroomsTotal} bd`,
    bathroomsTotal && `${bathroomsTotal} ba`,
    livingArea && `${formatNumber(livingArea)} sq ft`,
  ]
    .filter(Boolean)
    .join(' · ');

/**
 * Skips undefined and blank parts, so ("12 Elm St", undefined, "Austin") gives "12 Elm St, Austin"
 * without a stray comma.
 */
export const joinAddress = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(', ');

/** Undefined until the member has given an income. */
export function getDebtToIncome(monthlyPayment: number, profile?: BuyingPowerProfile): number | undefined {
  // An income of 0 also ends here, which keeps the division below from giving Infinity.
  if (!profile?.annualIncome) return undefined;
  // Both sides are monthly. A payment of 2,000 plus debts of 500, against a yearly income of
  // 60,000, is 2,500 / 5,000 = 0.5.
  return (monthlyPayment + (profile.liabilitiesSum ?? 0)) / (profile.annualIncome / 12);
}

const [GREEN, ORANGE, RED] = ['#324720', '#D06B2F', '#BF2433'];

/**
 * The order of the checks matters, since each relies on the earlier ones having failed. Exactly
 * 0.36 is still low, but exactly 0.5 is already high and 0.59 very high. The last two share a
 * color and differ only in the message.
 */
function affordabilityLevel(dti: number) {
  if (dti <= 0.36) return { message: AffordabilityLevelMessage.DTI_LOW, color: GREEN };
  if (dti < 0.5) return { message: AffordabilityLevelMessage.DTI_MEDIUM, color: ORANGE };
  if (dti < 0.59) return { message: AffordabilityLevelMessage.DTI_HIGH, color: RED };
  return { message: AffordabilityLevelMessage.DTI_VERY_HIGH, color: RED };
}

export function describeAffordability(dti: number) {
  // Rounded first, because 0.285 * 100 is a hair under 28.5.
  const percent = Number((dti * 100).toFixed(6));
  // The level comes from the unrounded ratio, so 0.361 reads "36%" yet is already medium. The
  // bar's width keeps its decimals: 0.285 fills 28.5% and reads "29%".
  return { ...affordabilityLevel(dti), fillPercent: Math.min(percent, 100), value: `${Math.round(percent)}%` };
}

interface BenefitFacts {
  zelkPoints?: number | null;
  availablePoints?: number;
  pointsSavings?: number;
}

/**
 * Returns three benefits, or four with the earning row first, which is left out when `zelkPoints`
 * is 0, null or undefined.
 */
export function getListingBenefits({ zelkPoints, availablePoints = 0, pointsSavings }: BenefitFacts): MemberBenefit[] {
  const earning: MemberBenefit = {
    iconName: 'zelk-points',
    title: `Earn ${formatNumber(zelkPoints ?? 0)} points`,
    description: 'Let us connect you with a broker and get 1 point per $2 of the closing price of the home.',
  };
  // The savings text needs both at least 1,000 points and a savings figure other than 0. With 999
  // points, or with 5,000 and no figure, the general text shows instead.
  return [
    ...(zelkPoints ? [earning] : []),
    {
      iconName: 'coins-line',
      title: 'Reduce your down payment with points',
      description:
        availablePoints > 999 && pointsSavings
          ? `Save ${formatRoundedDollars(pointsSavings)} when you use your ${formatNumber(availablePoints)} Zelk Points towards your down payment.`
          : 'Reduce your upfront cost by paying with points. Available when you have at least 1,000 points.',
    },
    {
      iconName: 'user-line',
      title: 'Pricing personalized to you',
      description:
        'We calculated your personalized pricing plan to ensure a predictable and seamless payment experience.',
    },
    {
      iconName: 'gift-line',
      title: 'Free gift with home tour',
      description:
        'Get an exclusive gift from Zelk when you tour your next home with one of our expert real estate agents.',
    },
  ];
}
