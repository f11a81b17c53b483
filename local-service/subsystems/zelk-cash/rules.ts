import type { ZelkCashEligibility } from '@core/features/zelk-cash/types';
import { piece, type World } from '../../kit/world.ts';
import { accountsOf } from '../rent/accounts.ts';

export interface CashQuestion {
  useCase: string;
  /** What cash may pay of the purchase, in cents: all that it still costs, or 3 % of a rent. */
  amountCents: number;
  creditCardId?: number;
}

interface Spending {
  memberId: string;
  useCase: string;
  cents: number;
  /** "2027-01" */
  month: string;
}

const spendings = piece('zelk-cash-spendings', (): Spending[] => []);

/** Cents a month that may go to one use. */
const MONTHLY_LIMITS: Readonly<Record<string, number>> = { DINING: 50_00, GROCERY: 25_00, FITNESS: 40_00 };
const USUAL_LIMIT = 100_00;

const monthOf = (now: Date) => now.toISOString().slice(0, 7);

/** How much of a member's cash may go to a purchase now, and why not more. */
export function eligibilityOf(world: World, memberId: string, now: Date, question: CashQuestion): ZelkCashEligibility {
  const { useCase, amountCents, creditCardId } = question;
  const { wallet, zelkCashCents } = accountsOf(world, memberId);
  const isZelkCard = wallet.creditCards.some(({ id, isZelkCard: isOwn }) => id === creditCardId && isOwn);
  const limit = MONTHLY_LIMITS[useCase] ?? USUAL_LIMIT;
  const used = spendings(world)
    .filter((spending) => spending.memberId === memberId && spending.useCase === useCase)
    .filter(({ month }) => month === monthOf(now))
    .reduce((total, { cents }) => total + cents, 0);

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
  const most = useCase === 'RENT' ? Math.min(limit - used, amountCents) : limit - used;
  return { ...answer, eligibleToUseAmountCents: Math.min(zelkCashCents, most) };
}

export function spendCash(world: World, memberId: string, now: Date, useCase: string, cents: number) {
  if (cents <= 0) return;
  accountsOf(world, memberId).zelkCashCents -= cents;
  spendings(world).push({ memberId, useCase, cents, month: monthOf(now) });
}
