/*
 * Turns a membership plan and its sign-up costs into what the order screens show: the selection,
 * the summary, the detail rows and the month billing starts. Whether the first month is prorated
 * is decided in one place, and both the sublabel of its dues and the billing month depend on that.
 * Amounts are taken as delivered, apart from the initiation fee, from which the detail rows
 * subtract the discount. The billing month and the future check read the device's clock.
 */
import { roundTo } from '@core/services/format/decimals';
import type { DollarAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { getDaysInMonth } from 'date-fns/getDaysInMonth';
import { isValid } from 'date-fns/isValid';
import { DEFAULT_COMMITMENT } from './constants';
import type {
  FirstPlanMonth,
  GymFacility,
  MembershipOrderSummary,
  MembershipPlan,
  OrderDetailRow,
  PlanMonth,
  SelectedMembership,
} from './types';

/**
 * A missing list gives a new empty array on every call, so the result is no stable reference.
 */
export const getDisplayPlans = (plans?: MembershipPlan[] | null): MembershipPlan[] => plans ?? [];

/** Priced at the full monthly fee. */
export const toSelectedMembership = (plan: MembershipPlan, commitment = DEFAULT_COMMITMENT): SelectedMembership => ({
  id: plan.id ?? plan.name,
  name: plan.name,
  description: plan.planDescription,
  pricePerMonth: plan.planProperties.firstMonth.monthlyFee ?? 0,
  commitment,
});

/** Priced at the first month's dues, which are lower than the monthly fee when that month is prorated. */
export function buildOrderSummary(
  { id, name, region, imageUrl }: GymFacility,
  plan: MembershipPlan,
): MembershipOrderSummary {
  // The total is the service's own figure and is not added up here, so it can't drift from what is
  // charged by rounding.
  const { firstMonth, initiation, promotionalSavings, totalTaxes, totalDueToday } = plan.planProperties;
  const firstDues = firstMonth.totalDues ?? 0;
  return {
    facility: { id, name, region, imageUrl },
    membership: { ...toSelectedMembership(plan), pricePerMonth: firstDues },
    initiationFee: initiation.totalDues,
    initiationFeeDiscount: promotionalSavings,
    monthlyRate: firstDues,
    taxes: totalTaxes,
    total: totalDueToday,
    billingDate: '',
  };
}

interface PlanMonths {
  firstMonth: FirstPlanMonth;
  secondMonth?: PlanMonth | null;
}

/** A calendar date counts as written, an instant in the device's zone. */
type StartDate = string | Date | null;

/**
 * Without a monthly fee there is nothing to compare with: it counts as 0, and dues of 0 or more
 * are then not prorated.
 */
const isProrated = ({ totalDues, monthlyFee }: FirstPlanMonth) => totalDues < (monthlyFee ?? 0);

/** "Prorated (Jan 15-31 · $250/mo)" */
function describeProration(firstMonth: FirstPlanMonth, startDate?: StartDate): string | undefined {
  const start = startDate ? toLocalDay(startDate) : undefined;
  // An unreadable date is dropped before it is formatted, and the dues row then goes without a
  // sublabel.
  if (!start || !isValid(start) || !isProrated(firstMonth)) return undefined;
  // The range runs to the end of the start's own month: a start on February 1, 2028 gives "Feb
  // 1-29".
  return `Prorated (${formatDate(start, 'MMM D')}-${getDaysInMonth(start)} · $${roundTo(firstMonth.monthlyFee ?? 0)}/mo)`;
}

const toDuesRow = ({ monthName, totalDues }: PlanMonth): OrderDetailRow => ({
  label: `${monthName} dues`,
  amount: toCurrencyString(totalDues),
});

interface SignupCosts extends PlanMonths {
  initiationFee: DollarAmount;
  initiationFeeDiscount: DollarAmount;
  taxes: DollarAmount;
  startDate?: StartDate;
}

export function computeSignupOrderDetails(costs: SignupCosts): OrderDetailRow[] {
  const { initiationFee, initiationFeeDiscount, firstMonth, secondMonth, startDate, taxes } = costs;
  const proration = describeProration(firstMonth, startDate);
  // The rows are shown in this order. Optional fields are spread in only when they apply, so a row
  // has no key with an undefined value.
  return [
    {
      label: 'Initiation fee',
      sublabel: 'One time payment',
      amount: toCurrencyString(initiationFee - initiationFeeDiscount),
      ...(initiationFeeDiscount > 0 ? { originalAmount: toCurrencyString(initiationFee) } : {}),
    },
    { ...toDuesRow(firstMonth), ...(proration ? { sublabel: proration } : {}) },
    ...(secondMonth ? [toDuesRow(secondMonth)] : []),
    { label: 'Taxes', amount: toCurrencyString(taxes) },
  ];
}

/** "February 2027": the next time the billing month comes around, counting this month. Next month for an unknown name. */
export function computeBillingStartMonth({ firstMonth, secondMonth }: PlanMonths): string {
  // A prorated first month gives way to the second one if there is one: dues of 124.75 against a
  // fee of 249.50 in February lead to March.
  const { monthName } = isProrated(firstMonth) && secondMonth ? secondMonth : firstMonth;
  const now = new Date();
  // Counts from the first of the month. From December 31, two months on would be February 31,
  // which JavaScript turns into a day in March.
  const monthsFromNow = (count: number) => new Date(now.getFullYear(), now.getMonth() + count, 1);
  // Twelve months from this one on hold each month name once, so the match is unique. In December
  // 2026, "December" is 2026 and "November" is 2027.
  const comingYear = Array.from({ length: 12 }, (_, count) => monthsFromNow(count));
  // The name must match in full and in case: "march" is not found.
  const month = comingYear.find((date) => formatDate(date, 'MMMM') === monthName) ?? monthsFromNow(1);
  return formatDate(month, 'MMMM YYYY');
}

/** True from tomorrow on. */
export const isFutureStartDate = (date?: StartDate): boolean =>
  Boolean(date && toLocalDay(date) > toLocalDay(new Date()));
