import type { MembershipPlan } from '@core/features/gym/types';
import type { Merchant } from '../town/merchants.ts';
import { pick } from '../town/random.ts';

const INITIATION_CENTS = 500_00;
const SAVINGS_CENTS = 300_00;
const TAX_RATES: Record<string, number> = { NY: 0.08875, IL: 0.1025 };

const PLANS = [
  {
    id: 'select-access',
    name: 'Select Access',
    planDescription: 'Unlimited visits to this club, with every group class included.',
    monthlyCents: 245_00,
  },
  {
    id: 'all-access',
    name: 'All Access',
    planDescription: 'Unlimited visits to every club in your region, with every group class included.',
    monthlyCents: 310_00,
  },
  {
    id: 'destination-access',
    name: 'Destination Access',
    planDescription: 'Every club in the country, plus a monthly recovery session.',
    monthlyCents: 395_00,
  },
];

const dollars = (cents: number) => cents / 100;

const monthlyCentsOf = (club: Merchant, plan: (typeof PLANS)[number]) =>
  plan.monthlyCents + pick([0, 10_00, 20_00], club.id, 'membership');
const taxCentsOn = (cents: number, { state }: Merchant) => Math.round(cents * (TAX_RATES[state] ?? 0));

/** A whole month with its tax. */
export function duesCentsOf(club: Merchant, planId: string): number {
  const plan = PLANS.find(({ id }) => id === planId);
  const cents = plan ? monthlyCentsOf(club, plan) : 0;
  return cents + taxCentsOn(cents, club);
}

/** `startDate` is YYYY-MM-DD. Whoever starts after the 15th also pays the next month today. */
export const paidMonthsAtSignup = (startDate: string) => (Number(startDate.slice(8)) > 15 ? 2 : 1);

export function priceOf(club: Merchant, planId: string, startDate: string) {
  const plan = PLANS.find(({ id }) => id === planId);
  if (!plan) return undefined;
  const [year = 0, month = 0, day = 0] = startDate.split('-').map(Number);
  const daysInMonth = new Date(Date.UTC(year, month, 0)).getUTCDate();
  const monthName = (offset: number) =>
    new Date(Date.UTC(year, month - 1 + offset, 1)).toLocaleDateString('en-US', { month: 'long', timeZone: 'UTC' });

  const monthlyCents = monthlyCentsOf(club, plan);
  const firstCents = Math.round((monthlyCents * (daysInMonth - day + 1)) / daysInMonth);
  const secondCents = paidMonthsAtSignup(startDate) > 1 ? monthlyCents : 0;
  const subtotalCents = INITIATION_CENTS - SAVINGS_CENTS + firstCents + secondCents;
  const taxCents = taxCentsOn(subtotalCents, club);
  const totalCents = subtotalCents + taxCents;
  const record: MembershipPlan = {
    id: plan.id,
    name: plan.name,
    planDescription: plan.planDescription,
    planProperties: {
      firstMonth: { monthName: monthName(0), monthlyFee: dollars(monthlyCents), totalDues: dollars(firstCents) },
      ...(secondCents > 0 && { secondMonth: { monthName: monthName(1), totalDues: dollars(secondCents) } }),
      initiation: { totalDues: dollars(INITIATION_CENTS) },
      promotionalSavings: dollars(SAVINGS_CENTS),
      totalTaxes: dollars(taxCents),
      totalDueToday: dollars(totalCents),
    },
  };
  return { record, totalCents };
}

export const plansOf = (club: Merchant, startDate: string): MembershipPlan[] =>
  PLANS.flatMap(({ id }) => priceOf(club, id, startDate)?.record ?? []);
