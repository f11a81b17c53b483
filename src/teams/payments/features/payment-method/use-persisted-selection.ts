import type { PersistedPaymentSelection } from '@core/features/payment-checkout/payment-items';
import { paymentKeys } from '@platform/key-value/keys';
import { useZelkObject } from '@platform/key-value/zelk-storage';

/** The choice that outlives the app. It goes when the member signs out. */
export function usePersistedPaymentSelection() {
  const [persistedSelection, store] = useZelkObject<PersistedPaymentSelection>(paymentKeys.PAYMENT_METHOD);
  return {
    persistedSelection,
    persistSelection: (selection: PersistedPaymentSelection) => store(selection),
    clearPersistedSelection: () => store(),
  };
}
