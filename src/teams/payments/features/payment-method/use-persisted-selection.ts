import { paymentKeys } from '@platform/key-value/keys';
import { useZelkObject } from '@platform/key-value/zelk-storage';
import type { PersistedPaymentSelection } from './types';

/** The choice that outlives the app. It goes when the member signs out. */
export function usePersistedPaymentSelection() {
  const [persistedSelection, store] = useZelkObject<PersistedPaymentSelection>(paymentKeys.PAYMENT_METHOD);
  return {
    persistedSelection,
    persistSelection: (selection: PersistedPaymentSelection) => store(selection),
    clearPersistedSelection: () => store(),
  };
}
