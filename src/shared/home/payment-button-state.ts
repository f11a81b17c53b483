import { balanceLeft } from '@core/features/pay-rent/selectors';

export type PaymentButtonColor = 'primary' | 'contrast' | 'secondary';

export interface PaymentButtonState {
  /** The member may not start a payment to this home. */
  paymentDisabled: boolean;
  /** Strong while paying is the member's next step. */
  paymentButtonColor: PaymentButtonColor;
  /** Dollars that remain once all that is on its way has arrived. */
  totalBalanceValue: number;
  /** Nothing remains, but the property takes more than is due: the member chooses an amount first. */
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
  takesMore: boolean;
}

export function paymentButtonState(
  situation: PaymentSituation,
  emphasis: PaymentButtonColor,
  isQuiet = false,
): PaymentButtonState {
  const { balanceDue, adjustedBalanceDue, processingTotal, isInFlight, isBlocked, propertyStatus } = situation;
  const totalBalanceValue = balanceLeft(adjustedBalanceDue, processingTotal);
  const isNextStep = !isQuiet && balanceDue > 0 && !isInFlight;
  return {
    paymentDisabled: isBlocked || propertyStatus === 'OFFBOARDED',
    paymentButtonColor: isNextStep ? emphasis : 'secondary',
    totalBalanceValue,
    shouldOpenEditAmountSheet: totalBalanceValue <= 0 && situation.takesMore,
  };
}
