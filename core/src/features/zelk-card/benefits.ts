/*
 * Fills the texts of benefits with a member's credit amounts and dates, and picks the content
 * screens for an edition. `withCredits` pairs each benefit with its credit by id, then passes it
 * through `replaceAllPlaceholders`, which derives the redeemable amount and the period's month.
 * Credit amounts are in cents and are divided by 100 just before formatting. The screen lookups
 * are separate and accept whatever id `toCardProduct` recognises.
 */
import { formatNumber } from '@core/services/format/shared-formatters';
import { formatCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { formatCardAmount } from './format';
import { toCardProduct } from './products';

export interface BenefitCredit {
  currentPeriodEndDate?: string;
  annualMaxAmountCents?: number;
  periodLimitInfo?: { maxAmountPerRedemptionCents?: number; resetPeriodType?: string };
  requiresFullRedemption?: boolean;
}

/** The member's own credit behind a benefit. */
export interface CardBenefitCredit extends BenefitCredit {
  benefitId: string;
  creditType: string;
  /** What is left to use. */
  amountCents: number;
  isRedeemed: boolean;
}

/**
 * Without a limit per redemption the result is `undefined`, which leaves the placeholder's text
 * empty. With a limit of 7500 and 2000 cents left it is 2000, or 7500 if the credit must be
 * redeemed in full.
 */
export function getRedeemAmountCents(credit: BenefitCredit, amountCents: number): number | undefined {
  const most = credit.periodLimitInfo?.maxAmountPerRedemptionCents;
  if (most === undefined) return undefined;
  return credit.requiresFullRedemption ? most : Math.min(most, amountCents);
}

/**
 * Falls back to today when the credit has no period end, so a benefit without a credit still names
 * the current month.
 */
const formatPeriodEnd = ({ currentPeriodEndDate }: BenefitCredit, pattern: string) =>
  formatCalendarDate(currentPeriodEndDate ?? toCalendarDate(new Date()), pattern);

/**
 * Tests for `undefined` and not for falsiness, so that 0 cents is still formatted as an amount.
 */
const wholeDollars = (cents?: number) => (cents === undefined ? '' : `$${formatNumber(cents / 100)}`);

/**
 * Works on the content's JSON text, so strings at any depth are filled in and the input stays
 * unchanged. The content must survive a JSON round trip: properties that are `undefined`
 * disappear, for example. The values go in unescaped, so one with a quote or backslash would break
 * the parse.
 */
export function replaceAllPlaceholders<Content>(content: Content, credit: BenefitCredit, amountCents: number): Content {
  // `JSON.stringify(undefined)` gives no string, and the `replace` below would throw.
  if (content === undefined) return content;
  const redeemCents = getRedeemAmountCents(credit, amountCents);
  const values: Record<string, string> = {
    month: formatPeriodEnd(credit, 'MMMM'),
    annualMax: wholeDollars(credit.annualMaxAmountCents),
    periodMax: wholeDollars(credit.periodLimitInfo?.maxAmountPerRedemptionCents),
    redeemAmount: redeemCents === undefined ? '' : formatCardAmount(redeemCents / 100),
  };
  return JSON.parse(
    JSON.stringify(content).replace(
      /\{(month|annualMax|periodMax|redeemAmount)\}/g,
      (_, name: string) => values[name] ?? '',
    ),
  );
}

/**
 * An annual credit is named by its year, "2027"; any other reset period, or none, by the month of
 * its end.
 */
export const getRedeemedPeriodLabel = (credit: BenefitCredit) =>
  formatPeriodEnd(credit, credit.periodLimitInfo?.resetPeriodType === 'ANNUAL' ? 'YYYY' : 'MMMM');

export const getRedeemedText = (creditType: string, credit: BenefitCredit) =>
  creditType === 'EQUINOX' ? 'Redeemed for this period' : `Redeemed for ${getRedeemedPeriodLabel(credit)}`;

/** An item of an edition's benefit screens. */
export interface CardHolderBenefit {
  id: string;
  icon: string;
  title: string;
  text: string;
  imageUrl?: string;
  /** Paragraphs. */
  details?: string[];
  isSpendBoost?: boolean;
}

/** The benefits with their credits' amounts and dates in the texts, and a note on those that are used. */
export function withCredits(benefits: readonly CardHolderBenefit[], credits: readonly CardBenefitCredit[]) {
  return benefits.map((benefit) => {
    // If several credits share a benefit's id, the first one counts.
    const credit = credits.find(({ benefitId }) => benefitId === benefit.id);
    // A credit that is used up, or whose rest is unknown, is described by its limit.
    const left = credit?.amountCents || Number.POSITIVE_INFINITY;
    // Infinity never wins the `Math.min` in `getRedeemAmountCents`, so the limit per redemption is
    // what remains.
    return {
      ...replaceAllPlaceholders(benefit, credit ?? {}, left),
      redeemedText: credit?.isRedeemed ? getRedeemedText(credit.creditType, credit) : undefined,
    };
  });
}

export type FilledBenefit = ReturnType<typeof withCredits>[number];

/** Ids in the content service. */
const BENEFIT_SCREENS = {
  ELBRIN: {
    featured: 'bd503adf-5daf-4277-98bc-7b2b8eaf3349',
    drillIn: 'f51628ad-b6a9-4102-8d78-c629735d18c0',
    alternate: '8219feba-76f5-4948-af9a-c8457aad9b96',
  },
  TOLVO: {
    featured: '82bb181a-e1b1-496c-989b-92a6bdf1cf5c',
    drillIn: '608b5124-0323-450b-ac9f-7e8408320454',
    alternate: 'f23e4242-ccc5-4499-bdb8-bb63d31dd0f4',
  },
  SAPREL: {
    featured: 'a581b1ba-50f7-42dc-a2cb-d17c4e1bc58a',
    drillIn: '681e62da-c661-479e-b340-896140bde573',
    alternate: '5eb7859a-2d29-4163-912c-efd6f12a0a13',
  },
};

/**
 * An id that matches no edition gives `undefined`, which both getters below pass on.
 */
function screensOf(product?: string) {
  const edition = toCardProduct(product);
  return edition && BENEFIT_SCREENS[edition];
}

export const getFeaturedCardHolderBenefitsScreenId = (product?: string) => screensOf(product)?.featured;

export const getCardHolderBenefitsDrillInScreenId = (product?: string, alternate = false) =>
  screensOf(product)?.[alternate ? 'alternate' : 'drillIn'];
