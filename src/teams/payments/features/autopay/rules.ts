// The `use…` functions here are pure: they hold no state and recompute from their arguments.

import { formatPaymentDay } from '@core/features/autopay/schedule';
import { describeAutopayAmount } from '@core/features/autopay/selectors';
import { AUTOPAY_AMOUNT_DISPLAY, DEFAULT_RESIDENT_NAME } from '@core/features/autopay/texts';
import type { AutoPayPaymentType, AutopayConfig, CorvantaAutopayConfig, DayRange } from '@core/features/autopay/types';
import { getNumberWithOrdinal } from '@core/services/format/shared-formatters';

export function calculateOtherMembersTotal(configs: CorvantaAutopayConfig[] = [], memberId?: string | null) {
  const otherMembersConfigs = memberId ? configs.filter(({ zelkMemberId }) => zelkMemberId !== memberId) : [];
  const totalPercentage = otherMembersConfigs.reduce((sum, other) => sum + (other.percentageOfBalance ?? 0), 0);
  return { totalPercentage, otherMembersConfigs };
}

/** In the ranges' order; overlapping ranges repeat days. */
export const convertDayRangesToList = (ranges: DayRange[] = []) =>
  ranges.flatMap(({ startDayOfMonth: start, endDayOfMonth: end }) =>
    Array.from({ length: end - start + 1 }, (_, index) => start + index),
  );

/** What a run takes of a balance; both in dollars. */
export function autopayAmount(
  { payInFull, percentageOfBalance, amount = 0 }: Pick<AutopayConfig, 'payInFull' | 'percentageOfBalance' | 'amount'>,
  balance: number,
): number {
  if (percentageOfBalance) return Math.round(balance * percentageOfBalance) / 100;
  return payInFull ? balance : Math.min(amount, balance);
}

interface Household {
  autopayConfigs?: CorvantaAutopayConfig[];
  currentUserId?: string | null;
  autopaySplitDayRange?: DayRange[];
}

export function useAutopayData({ autopayConfigs, currentUserId, autopaySplitDayRange }: Household) {
  const { totalPercentage, otherMembersConfigs } = calculateOtherMembersTotal(autopayConfigs, currentUserId);
  return {
    autopaySplitDayList: convertDayRangesToList(autopaySplitDayRange),
    autopaySplitPercentagePending: totalPercentage,
    /** The share that is still open. Negative if the others hold more than 100%. */
    autopaySplitPercentageGap: 100 - totalPercentage,
    otherMembersConfigs,
  };
}

export interface SplitRules {
  /** The shares must reach 100% before autopay runs. */
  isAutopaySplit100: boolean;
  autopayPercentageSplitAllowed: boolean;
  autopaySplitPercentageGap: number;
}

export interface ScheduleInput extends SplitRules {
  isCorvantaAutopay: boolean;
  isAutopaySplitAllowed: boolean;
  autopayInFullRequired: boolean;
  otherMembersConfigs: CorvantaAutopayConfig[];
  paymentType?: AutoPayPaymentType;
  percentageValue?: number;
}

/** Which kinds of amount the member may choose, given what the rest of the household has set up. */
export function useAutopayPaymentScheduleConstraints(input: ScheduleInput) {
  const { otherMembersConfigs: others, paymentType, percentageValue, isAutopaySplit100 } = input;
  const percentages = others.flatMap(({ percentageOfBalance }) => percentageOfBalance ?? []);
  const roommateHasPercentageSplit = percentages.some((percentage) => percentage !== 100);
  const roommateHasFullAutopay = percentages.includes(100);
  // Beside a percentage, the amount may be 0 as well as null.
  const roommateHasFixedAmount = others.some(({ amount }) => Boolean(amount));
  const othersHavePercentage = percentages.length > 0;

  const showFullBalanceButton = !othersHavePercentage && !roommateHasFixedAmount;
  const showFixedButton = roommateHasFixedAmount || (!input.autopayInFullRequired && !othersHavePercentage);
  const showPercentageButton = input.isAutopaySplitAllowed && !roommateHasFixedAmount && !roommateHasFullAutopay;

  const isFixedTab = paymentType === 'FIXED';
  const isPercentageTab = paymentType === 'PERCENTAGE';
  const shouldShowEnrollmentMessage = isAutopaySplit100 && othersHavePercentage && isPercentageTab;
  const isSplittingByPercentage =
    isPercentageTab &&
    percentageValue !== 100 &&
    (isAutopaySplit100 || (input.autopayPercentageSplitAllowed && others.length > 0));

  return {
    roommateHasPercentageSplit,
    roommateHasFixedAmount,
    roommateHasFullAutopay,
    showFullBalanceButton,
    showFixedButton,
    showPercentageButton,
    showButtonSwitcher: [showFullBalanceButton, showFixedButton, showPercentageButton].filter(Boolean).length > 1,
    hasCompletedSplit: shouldShowEnrollmentMessage && percentageValue === input.autopaySplitPercentageGap,
    shouldShowEnrollmentMessage,
    isFixedTab,
    isPercentageTab,
    showSplitAlert: input.isCorvantaAutopay && (isSplittingByPercentage || (roommateHasFixedAmount && isFixedTab)),
  };
}

export type ScheduleConstraints = ReturnType<typeof useAutopayPaymentScheduleConstraints>;

/** In the order in which one becomes the default. */
export function offeredPaymentTypes(constraints: ScheduleConstraints): AutoPayPaymentType[] {
  const { showFullBalanceButton, showPercentageButton, showFixedButton } = constraints;
  const isOffered = { FULL: showFullBalanceButton, PERCENTAGE: showPercentageButton, FIXED: showFixedButton };
  return (['FULL', 'PERCENTAGE', 'FIXED'] as const).filter((type) => isOffered[type]);
}

export function useAutopayValidation(rules: SplitRules) {
  const gap = rules.autopaySplitPercentageGap;
  const isSplit = rules.isAutopaySplit100 || rules.autopayPercentageSplitAllowed;
  return {
    capPercentageValue: (value: number) => (isSplit ? Math.min(value, gap) : value),
    validatePercentage(value: number): { isValid: boolean; error?: string } {
      if (!(value >= 1 && value <= 100)) return { isValid: false, error: 'Percentage must be between 1 and 100' };
      if (isSplit && value > gap) return { isValid: false, error: `Maximum ${gap}% available` };
      return { isValid: true };
    },
  };
}

interface DayInput {
  availableDays: number[];
  requiredDueDate?: number;
  isAutopaySplit100: boolean;
  isAutopaySplitAllowed: boolean;
  roommateSelectedDay?: number;
  isPercentageSplit: boolean;
  isCorvantaAutopay: boolean;
}

export function useAutopayDateSelection({ availableDays, requiredDueDate, roommateSelectedDay, ...split }: DayInput) {
  const isSplit = split.isAutopaySplit100 || split.isAutopaySplitAllowed;
  const lockedDay = (isSplit && roommateSelectedDay) || requiredDueDate || undefined;
  const showStaticDate =
    lockedDay !== undefined || availableDays.length === 1 || (split.isPercentageSplit && !split.isCorvantaAutopay);
  return { lockedDay, showStaticDate, showDropdown: !showStaticDate, availableDays };
}

interface DueDate {
  paymentDayOfMonth?: number;
  /** The day on which the property wants its rent, if that is known. */
  rentDueDay?: number;
  inNetwork?: boolean;
  propertyManagerPaymentMethod?: string;
}

export function autopaySelectedDueDateWarning({ paymentDayOfMonth: day = 0, ...home }: DueDate): string | undefined {
  if (home.inNetwork) {
    const { rentDueDay: dueDay = day } = home;
    const warnings = [
      day >= 28 && 'For months with fewer than 29 days, the payment will be made on the last day of the month.',
      day > dueDay &&
        `Your rent is due on the ${getNumberWithOrdinal(dueDay)}. Paying on the ${getNumberWithOrdinal(day)} may be late.`,
    ];
    return warnings.filter(Boolean).join(' ') || undefined;
  }
  if (home.propertyManagerPaymentMethod !== 'PHYSICAL_CHECK' || day < 23) return undefined;
  return day >= 28
    ? 'For months with fewer than 29 days, the check will be sent on the last day of the month. These checks will not arrive before the 1st of the following month.'
    : 'Checks mailed on this date may not arrive before the 1st of the following month.';
}

const formatters = {
  formatAutopayAmount: (autopay: Parameters<typeof describeAutopayAmount>[0]) =>
    describeAutopayAmount(autopay, AUTOPAY_AMOUNT_DISPLAY.payFullBalance),
  formatPaymentDay,
  formatResidentName: (firstName?: string | null, lastName?: string | null) =>
    firstName && lastName ? `${firstName} ${lastName}` : DEFAULT_RESIDENT_NAME,
};

export const useAutopayFormatting = () => formatters;
