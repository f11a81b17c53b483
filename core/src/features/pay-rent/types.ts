import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import type { Dollars, Points } from '@core/services/format/money';
import type { PaymentMethodType } from './constants';

/** Charges and pending payments pass through the app as the property sends them. */
export interface LedgerCharge {
  id?: string | number;
  description?: string;
  amount?: number;
  date?: string;
}

export interface PendingPayment {
  id?: string | number;
  amount?: number;
  createdOn?: string;
}

/** The member's rent ledger, in dollars. */
export interface TenantLedger {
  total?: number;
  charges?: LedgerCharge[];
  creditsTotal?: number;
  dirty?: boolean;
  lastRetrievedAt?: string;
  minimumAmount?: number;
  pendingPayments?: PendingPayment[];
  pendingPaymentsTotal?: number;
  standingState?: string;
  acceptablePaymentMethods?: AcceptedPaymentMethod[];
}

/** The older of the two payment forms; amounts are dollars. */
export interface OneTimePaymentForm {
  /** "full" pays with the member's own method; a partner's name pays over time. */
  paymentOption: string;
  amount: Dollars;
  originalAmount: Dollars;
  payWithPoints: boolean;
  payWithPointsAmount: Points;
  payWithPointsCashValue: Dollars;
  paymentMethodType?: PaymentMethodType | 'VENMO';
  paymentMethodId?: number | string;
  accountId?: number | string;
  creditCardId?: number | string;
  creditCardNumber?: string;
  uuid?: string;
  isDirectAch: boolean;
  zelkProtectEnabled: boolean;
  selectedUpsell: boolean;
}

export interface BillPayState {
  isStaleBalance: boolean;
  ensureConnectionJobId: string;
  isMFARequired: boolean;
  isCreatingConnection: boolean;
  isConnectionStatusAvailable: boolean;
  createConnectionState: { portalUrl: string; sourceGuid: string };
  errorMessage: string;
}

export interface RentPaymentArguments {
  amount: number;
  /** Stays the same over all tries of one payment. */
  requestId: string;
  desiredUnitUuid?: string;
  payWithPoints?: boolean;
  payWithPointsAmount?: number;
  seonFingerprint?: string;
  paymentMethodType?: PaymentMethodType | 'VENMO';
  accountId?: number | string;
  isDirectAch?: boolean;
  creditCardId?: number | string;
  zelkCashEnabled?: boolean;
  venmoFundingSource?: string;
  issuer?: string;
  /** The member has confirmed that a pending payment is no reason to stop. */
  forcePaymentInitiation?: boolean;
  /** The member was shown an amount without their rent credit, so none may be taken. */
  isRentCreditLeftOut?: boolean;
}

/** Body of POST /payment/rent. */
export interface RentPaymentRequest {
  amount: number;
  requestId: string;
  desiredUnitUuid?: string;
  pointAmount?: number;
  seonFingerprint?: string;
  accountId?: number | string;
  isDirectAch?: boolean;
  creditCardId?: number | string;
  creditCardIssuer?: 'CARDLESS';
  useZelkCash?: boolean;
  venmoFundingSource?: string;
  forcePaymentInitiation?: true;
  useRentCredit?: false;
}
