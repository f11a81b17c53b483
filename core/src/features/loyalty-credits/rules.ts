import { isCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import type { FormattedCredit, LoyaltyCreditInstance } from './types';

export const markCreditAsEligible = (credits: LoyaltyCreditInstance[] = [], isEligible = false) =>
  credits.map((credit) => ({ ...credit, isEligible }));

/** Every condition of the credit's type must list the variant. */
export function isCollectionCreditEligible(credit: LoyaltyCreditInstance, variantId?: string): boolean {
  if (!variantId) return true;
  const conditions = credit.typeDetails?.conditions ?? [];
  return conditions.every(({ attributes }) => attributes?.some(({ value }) => value === variantId));
}

/** A credit that names only a day can be used until the end of it. */
export function hasExpired({ expirationDate }: Pick<LoyaltyCreditInstance, 'expirationDate'>, now: number): boolean {
  if (!expirationDate) return false;
  if (isCalendarDate(expirationDate)) return expirationDate < toCalendarDate(new Date(now));
  return Date.parse(expirationDate) < now;
}

const DOLLAR_AMOUNT = /\$(\d+(?:,\d{3}(?!\d))*(?:\.\d+)?)/;

/** The value of the credit's type in dollars; 0 when it has none. */
export function getCreditAmount({ typeDetails }: LoyaltyCreditInstance): number {
  const text =
    typeDetails?.redemptionDetail || typeDetails?.description?.match(DOLLAR_AMOUNT)?.[1]?.replaceAll(',', '');
  const amount = Number(text);
  return Number.isFinite(amount) ? amount : 0;
}

/** `price` is in dollars. */
export function formatCredits(credits: LoyaltyCreditInstance[], price?: number): FormattedCredit[] {
  return credits.map((credit) => {
    const amount = getCreditAmount(credit);
    const isPartial = price !== undefined && amount > 0 && amount < price;
    return {
      id: credit.id,
      title: credit.typeDetails?.description,
      expirationDate: credit.expirationDate,
      isEligible: credit.isEligible,
      creditAmount: amount > 0 ? amount : undefined,
      partialCreditAmount: isPartial ? amount : undefined,
    };
  });
}
