import { createAction } from '@reduxjs/toolkit';

/** Returns the shared payment form to its first state: the member has left the checkout. */
export const reset = createAction('paymentCheckout/reset');
