import type { LedgerCharge } from '@core/features/pay-rent/types';
import { roundTo } from '@core/services/format/decimals';
import { toLocalDay } from '@core/services/time/calendar-date';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';

export type PaymentButtonColor = 'primary' | 'contrast' | 'secondary';

export interface PaymentButtonState {
  /** The member may not start a payment to this home. */
  paymentDisabled: boolean;
  /** Strong while paying is the member's next step. */
  paymentButtonColor: PaymentButtonColor;
  /** Dollars that remain once all that is on its way has arrived. */
  totalBalanceValue: number;
  /** Nothing remains, but the property takes another amount: the member chooses one first. */
  shouldOpenEditAmountSheet: boolean;
}

export interface PaymentSituation {
  /** All in dollars. */
  balanceDue: number;
  /** The balance without the pending payments that the ledger knows of. */
  adjustedBalanceDue: number;
  /** On its way, and unknown to the ledger. */
  processingTotal: number;
  isInFlight: boolean;
  isBlocked: boolean;
  propertyStatus?: string;
  takesOtherAmounts: boolean;
}

export function paymentButtonState(
  situation: PaymentSituation,
  emphasis: PaymentButtonColor,
  isQuiet = false,
): PaymentButtonState {
  const { balanceDue, adjustedBalanceDue, processingTotal, isInFlight, isBlocked, propertyStatus } = situation;
  const totalBalanceValue = roundTo(adjustedBalanceDue - processingTotal, 2);
  const isNextStep = !isQuiet && balanceDue > 0 && !isInFlight;
  return {
    paymentDisabled: isBlocked || propertyStatus === 'OFFBOARDED',
    paymentButtonColor: isNextStep ? emphasis : 'secondary',
    totalBalanceValue,
    shouldOpenEditAmountSheet: totalBalanceValue <= 0 && situation.takesOtherAmounts,
  };
}

export interface DueNote {
  text: string;
  tone: 'calm' | 'soon' | 'late';
}

const SOON_DAYS = 7;

const inDays = (days: number) => (days === 1 ? 'Due tomorrow' : `Due in ${days} days`);

/** When the oldest open charge is due. A day of the calendar, whatever the time of day. */
export function dueNote(charges: Pick<LedgerCharge, 'date'>[], now: number): DueNote | undefined {
  const [first] = charges.flatMap(({ date }) => (date ? [date.slice(0, 10)] : [])).sort();
  if (!first) return undefined;
  const days = differenceInCalendarDays(toLocalDay(first), now);
  if (days < 0) return { text: days === -1 ? 'Due yesterday' : `${-days} days late`, tone: 'late' };
  if (days === 0) return { text: 'Due today', tone: 'soon' };
  return { text: inDays(days), tone: days <= SOON_DAYS ? 'soon' : 'calm' };
}
