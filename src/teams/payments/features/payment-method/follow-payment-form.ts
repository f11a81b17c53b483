import { followForm } from '@core/features/store/follow-form';

/** For what is still being asked about a payment. All payments share one form. */
export const followPaymentForm = () => followForm((state) => state.paymentCheckout.paymentNumber);
