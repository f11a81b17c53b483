import type { ZelkCashEligibility } from '@core/features/zelk-cash/types';
import type { CheckoutBookingTypes } from '@travel/bookings/types';
import type { World } from '../../kit/world.ts';
import { balancesOf, zelkCashUsedThisMonth } from '../books/balances.ts';
import { accountsOf } from '../wallet/accounts.ts';

export interface CashQuestion {
  useCase: string;
  /** What cash may pay of the purchase, in cents: all that it still costs, or 3 % of a rent. */
  amountCents: number;
  creditCardId?: number;
}

/** Whose monthly limit a travel booking's Zelk Cash counts toward. */
export const CASH_USE_CASES: Readonly<Record<CheckoutBookingTypes, string>> = {
  HOTEL: 'TRAVEL_HOTEL',
  FLIGHT: 'TRAVEL',
  BLADE: 'BLADE',
  BLACKLANE: 'BLACKLANE',
};

/** Cents a month that may go to one use. */
const MONTHLY_LIMITS: Readonly<Record<string, number>> = { DINING: 50_00, GROCERY: 25_00, FITNESS: 40_00 };
const USUAL_LIMIT = 100_00;

/** How much of a member's cash may go to a purchase now, and why not more. */
export function eligibilityOf(world: World, memberId: string, question: CashQuestion): ZelkCashEligibility {
  const { useCase, amountCents, creditCardId } = question;
  const { wallet } = accountsOf(world, memberId);
  const { zelkCashCents } = balancesOf(world, memberId);
  const isZelkCard = wallet.creditCards.some(({ id, isZelkCard: isOwn }) => id === creditCardId && isOwn);
  const limit = MONTHLY_LIMITS[useCase] ?? USUAL_LIMIT;
  const used = zelkCashUsedThisMonth(world, memberId, useCase);

  const answer = {
    zelkCashBalanceCents: zelkCashCents,
    eligibleToUseAmountCents: 0,
    monthlyLimitAmountCents: limit,
    alreadyUsedThisMonth: used > 0,
    periodLimitReached: used >= limit,
  };
  if (zelkCashCents === 0) return { ...answer, ineligibilityReason: 'NO_BALANCE' };
  if (!isZelkCard) return { ...answer, ineligibilityReason: 'ZELK_CARD_REQUIRED' };
  if (used >= limit) return { ...answer, ineligibilityReason: 'PERIOD_LIMIT_REACHED' };
  return { ...answer, eligibleToUseAmountCents: Math.min(zelkCashCents, limit - used, amountCents) };
}
