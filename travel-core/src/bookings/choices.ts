import { clearFormDrafts } from '@core/features/store/form-drafts';
import type { CheckoutBookingTypes } from './types';

/** Once a booking is paid, the next one starts anew. What is kept of a checkout has its booking type at the start of its key. */
export const forgetChoices = (bookingType: CheckoutBookingTypes) => clearFormDrafts(`${bookingType}:`);
