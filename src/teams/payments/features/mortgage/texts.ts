import { UWM_CUSTOMER_CARE_PHONE } from '@core/features/mortgage/constants';
import { formatMortgageApiDateEtLabel } from '@core/features/mortgage/eastern-time';

export const LENDER_NAME = 'UWM';
export const UWM_PHONE = UWM_CUSTOMER_CARE_PHONE;
export const CUSTOMER_CARE_PHONE = UWM_CUSTOMER_CARE_PHONE;

/** For a US number, with or without its country code. */
export const dialUrlOf = (phone: string) => `tel:+1${phone.replace(/\D/g, '').replace(/^1(?=\d{10}$)/, '')}`;
export const getUwmPhoneUrl = () => dialUrlOf(UWM_PHONE);

export const BIWEEKLY_CONTACT_MESSAGE = `Zelk only supports monthly autopay. To edit your current bi-weekly schedule, call us at ${CUSTOMER_CARE_PHONE}.`;
/** For an autopay at the servicer that isn't monthly, however often it runs. */
export const OTHER_AUTOPAY_MESSAGE = `Zelk only supports monthly autopay. To change the one you have with UWM, call ${CUSTOMER_CARE_PHONE}.`;
export const SCHEDULED_WITH_UWM_MESSAGE = `This payment was scheduled with UWM. To change or cancel it, call ${CUSTOMER_CARE_PHONE}.`;
export const AUTOPAY_NOT_ALLOWED_MESSAGE = `Zelk autopay is only available for active loans that are up to date. Questions? Call ${UWM_PHONE}.`;
export const paymentProcessingMessage =
  'Please allow 24-48 hours for the payment to be processed and points to be deposited.';
/** For a payment that earns none. */
export const processingWithoutPoints = 'Please allow 24-48 hours for the payment to be processed.';
export const sameDayPaymentMessage = 'Payments made today start right away and can’t be edited or canceled.';

export const PAYMENT_HISTORY_MESSAGES = {
  scheduledPaymentsDescription: 'Select a scheduled payment to edit or cancel',
  errorMessage: 'Oops! Something went wrong loading your payment history.',
  tryAgainMessage: 'Please try again later.',
  emptyStateMessage: 'No payment history available yet.',
} as const;

export function getPaymentConfirmationTitle({
  formattedPaymentDate,
  borrowerName,
}: {
  formattedPaymentDate: string;
  borrowerName?: string;
}) {
  const name = borrowerName?.trim() ? `, ${borrowerName}` : '';
  return `Thank you for making your payment on ${formattedPaymentDate} with UWM${name}!`;
}

/** "Jan 5, 2027" */
export const formatDay = (date?: string) => formatMortgageApiDateEtLabel(date, 'MMM D, YYYY');
/** "January 5" */
export const formatMonthDay = (date?: string) => formatMortgageApiDateEtLabel(date, 'MMMM D');
