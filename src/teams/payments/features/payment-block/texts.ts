import type { PaymentHome } from '@core/features/bill-pay/types';

/** What the member should know before they disconnect a way to pay. */
export const DISCONNECT_TEXTS: Record<PaymentHome, string> = {
  AI: 'We’ll stop reading your balance and paying through your portal. Payments in progress will still go through.',
  VACCOUNT: 'We’ll remove this from your Rent tab. To stop payments, also remove the numbers wherever you saved them.',
  CHECK: 'We’ll turn off any autopay for checks. Checks you’ve already paid for will still be mailed.',
  VENMO: 'You won’t be able to pay with Venmo here until you set it up again. Your wallet stays as it is.',
  RPPS: 'We’ll remove this loan and turn off any autopay for it. Payments in progress will still go through.',
};
