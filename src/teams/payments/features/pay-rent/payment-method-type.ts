import { deriveRentPaymentMethodArgs } from '@core/features/pay-rent/method-args';
import type { WalletAccount } from '@core/features/wallet/types';

/** How the payment service calls the chosen method. */
export const getPaymentMethodType = (method?: WalletAccount | null) =>
  deriveRentPaymentMethodArgs(method)?.paymentMethodType;
