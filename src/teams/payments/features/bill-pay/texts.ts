import type { PaymentHome } from '@core/features/bill-pay/types';

export const BILLPAY_FOR_RENT_COPIES = 'Brovane™';

export const TAB_LABELS: Record<PaymentHome, string> = {
  AI: 'Portal',
  VACCOUNT: 'Account',
  CHECK: 'Check',
  VENMO: 'Venmo',
  RPPS: 'Mortgage',
};
