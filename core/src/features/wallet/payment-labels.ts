/** Source text of a payment to its label. */
export const PaymentSourceMap: Readonly<Record<string, string>> = {
  ONE_TIME: 'One-time payment',
  'ONE TIME': 'One-time payment',
  AUTO_PAY: 'Autopay',
  'AUTO PAY': 'Autopay',
  AUTOPAYMENT: 'Autopay',
  'MONTHLY PAYMENT': 'Autopay',
};

interface MethodLabel {
  label: string;
  icon: string;
}

const BANK: MethodLabel = { label: 'Bank account', icon: 'bank-card-branded' };
const CREDIT: MethodLabel = { label: 'Credit card', icon: 'mastercard-branded' };
const DEBIT: MethodLabel = { label: 'Debit card', icon: 'visa-card-branded' };

export const PaymentMethodMap: Readonly<Record<string, MethodLabel>> = {
  BANK_ACCOUNT: BANK,
  bank: BANK,
  CREDIT_CARD: CREDIT,
  credit_card: CREDIT,
  DEBIT_CARD: DEBIT,
  card: DEBIT,
};

export type PaymentStatusBadge = 'success' | 'error' | 'warning' | 'status';

interface StatusLabel {
  label: string;
  badge: PaymentStatusBadge;
}

/** By the status in lower case. */
export const PaymentStatusMap: Readonly<Record<string, StatusLabel>> = {
  completed: { label: 'Completed', badge: 'success' },
  failed: { label: 'Failed', badge: 'error' },
  pending: { label: 'Pending', badge: 'warning' },
  scheduled: { label: 'Scheduled', badge: 'status' },
  initiated: { label: 'Initiated', badge: 'status' },
  'retry scheduled': { label: 'Retry Scheduled', badge: 'warning' },
  'retry started': { label: 'Retry Started', badge: 'warning' },
  'retry returned': { label: 'Retry Returned', badge: 'error' },
  'return started': { label: 'Return Started', badge: 'warning' },
  'return completed': { label: 'Return Completed', badge: 'error' },
  'return failed': { label: 'Return Failed', badge: 'error' },
  'processing failed': { label: 'Processing Failed', badge: 'error' },
  'cancellation started': { label: 'Cancellation Started', badge: 'status' },
  'cancellation completed': { label: 'Cancellation Completed', badge: 'status' },
};

export const isPaymentSourceBiweekly = (source = ''): boolean =>
  source
    .toLowerCase()
    .replace(/[\s_-]/g, '')
    .includes('biweekly');

export const isPaymentSourceAutopay = (source = ''): boolean =>
  source.toLowerCase().replace(/[\s_]/g, '') === 'autopay';
