import type { AutopayPaymentAmountType, PaymentAmountType } from '@core/features/zelk-card/vocabulary';

export const CardPaymentRoutes = {
  Amount: 'Amount',
  PayFrom: 'PayFrom',
  Confirm: 'Confirm',
  Success: 'Success',
} as const;

/** Amounts in this file are dollars. */
export interface CardScheduledPayment {
  paymentId: string;
  cardId: string;
  paymentType: 'ONE_TIME' | 'AUTOPAY';
  amountType: PaymentAmountType;
  /** Absent for an autopay that follows the bill. */
  amount?: number;
  bankAccountId?: string;
  scheduledAt: string;
  status?: 'SCHEDULED' | 'PAID' | 'CANCELED' | 'FAILED';
}

export interface CardAutopay {
  amountType: AutopayPaymentAmountType;
  amount?: number;
  bankAccountId?: string;
  daysBeforeDue?: number;
  nextPaymentAt?: string;
}

export interface ScheduledPaymentsData {
  scheduledPayments?: CardScheduledPayment[];
  autopay?: CardAutopay;
}

export interface AmountOption {
  id: PaymentAmountType;
  /** What the member was shown. It is sent only for a fixed amount. */
  amount: number;
}

export interface CardPaymentRequest {
  cardId: string;
  amountType: PaymentAmountType;
  amount?: number;
  bankAccountId: string;
  scheduledAt: string;
  idempotencyKey: string;
  confirmPotentialDuplicate?: true;
}
