import { selectUnitUuid } from '@core/features/residence/selectors';
import type { RootState } from '@core/features/store/slices';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { createSelector } from '@reduxjs/toolkit';
import { NO_AUTOPAY } from './requests';
import { formatPaymentDay, readDayOfMonth } from './schedule';
import { selectAutopayState } from './state';
import { AUTOPAY_AMOUNT_DISPLAY } from './texts';
import type { AutopayConfig, DayRange } from './types';

/** Whoever has moved may still have the autopay of their former home, which pays nothing for this one. */
export function autopayOfHome(config?: AutopayConfig, homeUuid?: string): AutopayConfig | undefined {
  const { unitUuid = homeUuid, corvantaAutopayConfig } = config ?? {};
  // Corvanta's was asked for by the home's lease.
  const isOfOtherHome = homeUuid && unitUuid !== homeUuid && !corvantaAutopayConfig;
  return isOfOtherHome ? { ...NO_AUTOPAY, unitUuid } : config;
}

export const selectCurrentAutopay = createSelector(
  [(state: RootState) => selectAutopayState(state).currentAutopayConfig.data, selectUnitUuid],
  autopayOfHome,
);
export const selectAutopayList = (state: RootState) => selectAutopayState(state).autopayList;
const selectPropertySettings = (state: RootState) => selectAutopayState(state).propertySettings.data;

/**
 * On, or waiting for the rest of the household: either way there is something to change or turn off. A status that this
 * version doesn't know counts too, because an autopay that may draw money must never read as off.
 */
export const isAutopaySetUp = (config?: AutopayConfig) => Boolean(config?.status) && config?.status !== 'INACTIVE';

/** A part of the rent, beside what the roommates pay by theirs. A share of 0 stands beside a fixed amount. */
export const isRunningShare = ({ status, percentageOfBalance }: AutopayConfig) =>
  status === 'ACTIVE' && (percentageOfBalance || 100) < 100;

/** Whether the rest of the current home's household can't pay by autopay without the member's share. */
export function selectIsAutopayShared(state: RootState): boolean {
  const current = selectCurrentAutopay(state);
  const { autopayPercentageConfig } = selectAutopayState(state);
  return autopayPercentageConfig?.mustTotal100 === true && current !== undefined && isRunningShare(current);
}

export const MAY_STOP_ROOMMATES = 'Your roommates’ autopay may stop, too.';

/**
 * What a member reads before their autopay ends for one home, or for all. Whether the roommates’ needs their share is known
 * of the current home alone; the list of all autopays must have been loaded for the others.
 */
export function selectRoommatesNote(state: RootState, unitUuid?: string): string | undefined {
  const isMeant = (uuid?: string) => unitUuid === undefined || uuid === unitUuid;
  if (isMeant(selectUnitUuid(state)) && selectIsAutopayShared(state)) return 'Your roommates’ autopay stops, too.';
  const currentId = selectCurrentAutopay(state)?.id;
  const others = selectAutopayList(state).data?.filter(({ id }) => id !== currentId) ?? [];
  return others.some((config) => isMeant(config.unitUuid) && isRunningShare(config)) ? MAY_STOP_ROOMMATES : undefined;
}

function readDayRange(range: DayRange): DayRange[] {
  const [startDayOfMonth, endDayOfMonth] = [range.startDayOfMonth, range.endDayOfMonth].map(readDayOfMonth);
  return startDayOfMonth && endDayOfMonth && startDayOfMonth <= endDayOfMonth
    ? [{ startDayOfMonth, endDayOfMonth }]
    : [];
}

export const getAutopayPropSettings = createSelector(
  [selectPropertySettings, selectCurrentAutopay],
  (settings, config) => {
    const parameter = <Value>(name: string) => settings?.parameters?.[name]?.value as Value | undefined;
    const isDueDateRequired = parameter('AUTOPAY_REQUIRE_PAYMENT_ON_DUE_DATE') === true;
    const dayRanges = settings?.parameters?.AUTOPAY_REQUIRE_PAYMENT_ON_DUE_DATE?.dayRanges ?? [];
    const dueDateList = String(parameter('AUTOPAY_PAYMENT_DUE_DATE_LIST') ?? '');
    return {
      autopayAllowUnderpayments: parameter<boolean>('AUTOPAY_ALLOW_AUTOPAYMENTS'),
      autopayInFullRequired: parameter<boolean>('AUTOPAY_PAY_IN_FULL'),
      autopayRequiredDueDate: isDueDateRequired ? readDayOfMonth(parameter('AUTOPAY_PAYMENT_DUE_DATE')) : undefined,
      autopayDayRanges: isDueDateRequired ? dayRanges.flatMap(readDayRange) : [],
      autopayDueListRange: dueDateList.split(',').filter(readDayOfMonth),
      inNetwork: settings?.inNetwork,
      payRemainderEnabledOnLease: config?.payRemainderEnabledOnLease,
      percentageAllocatedForLease: config?.percentageAllocatedForLease,
      propertyManagerPaymentMethod: settings?.propertyManagerPaymentMethod,
      splitPercentAllowed: parameter<boolean>('AUTOPAY_PERCENTAGE_SPLIT_ALLOWED'),
      splitPercentAllowed100: parameter<boolean>('AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100'),
    };
  },
);

interface AutopayAmount {
  percentageOfBalance?: number | null;
  payInFull?: boolean | null;
  amount?: number | null;
}

export function describeAutopayAmount({ percentageOfBalance, payInFull, amount }: AutopayAmount, inFull: string) {
  if (percentageOfBalance) return AUTOPAY_AMOUNT_DISPLAY.percentageBalance(percentageOfBalance);
  if (payInFull) return inFull;
  return amount ? toCurrencyString(amount) : AUTOPAY_AMOUNT_DISPLAY.notAvailable;
}

export const getAutopayDisplaySettings = createSelector(
  [selectCurrentAutopay, getAutopayPropSettings],
  (config, { autopayRequiredDueDate, autopayDueListRange }) => {
    const firstDay = Number.parseInt(autopayDueListRange[0] ?? '1', 10);
    const paymentDayOfMonth = autopayRequiredDueDate || config?.paymentDayOfMonth || firstDay;
    return {
      amount: config?.amount,
      amountType: describeAutopayAmount(config ?? {}, 'Full balance'),
      zelkProtectOn: config?.zelkProtectOn,
      id: config?.id,
      isActive: config?.status === 'ACTIVE',
      paymentDayOfMonth,
      paymentDayOfMonthFormatted: formatPaymentDay(paymentDayOfMonth),
      submittedBy: 'Payments are submitted by 6 pm EST.',
      pointAmount: config?.pointAmount,
      percentageOfBalance: config?.percentageOfBalance,
      payWithPointsStrategy: config?.payWithPointsStrategy,
      autopaymentMethod: config?.autopaymentMethod,
      bankAccountId: config?.bankAccountId,
      thirdPartyCreditCardId: config?.thirdPartyCreditCardId,
      zelkCardId: config?.zelkCardId,
    };
  },
);
