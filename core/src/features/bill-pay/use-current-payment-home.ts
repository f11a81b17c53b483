import { useZelkObject } from '@platform/key-value/zelk-storage';
import { useEffect } from 'react';
import type { CheckoutSettings, PaymentHome } from './types';
import { useCheckoutSettings } from './use-checkout-settings';
import { type PersistedStateEntry, persistedStateKey, usePersistedState } from './use-persisted-state';

const KEY = 'oon-active-home-payment';

const KNOWN_KINDS: PaymentHome[] = ['CHECK', 'VACCOUNT', 'VENMO', 'AI', 'RPPS'];

/** Leaves out a way to pay that only newer versions of the app can show. */
export const getKnownKinds = (kinds: PaymentHome[] = []) => kinds.filter((kind) => KNOWN_KINDS.includes(kind));

/** Which of the home's ways to pay is in front. It is always one that the home has set up. */
export function useCurrentPaymentHome() {
  const { checkoutSettings, isMutating, addCheckoutSetting, deleteCheckoutSetting, deleteAllCheckoutSettings } =
    useCheckoutSettings();
  const [, setCurrentPaymentHome] = usePersistedState<PaymentHome>(undefined, KEY);
  // Followed in the store, because the Rent tab stays mounted while a setup screen adds a kind.
  const stored = useZelkObject<PersistedStateEntry<PaymentHome>>(persistedStateKey(KEY))[0]?.state;

  const kinds = checkoutSettings?.paymentMethods ?? [];
  const isPaymentMethodAvailable = (kind: PaymentHome) => kinds.includes(kind);
  const shownKinds = getKnownKinds(kinds);
  const isKept = !checkoutSettings || (stored !== undefined && shownKinds.includes(stored));
  const currentPaymentHome = isKept ? stored : shownKinds[0];

  const unitType = checkoutSettings?.unitType;

  // Only a change of the list can leave the stored kind behind.
  useEffect(() => {
    if (currentPaymentHome !== stored) setCurrentPaymentHome(currentPaymentHome);
  }, [checkoutSettings]);

  return {
    currentPaymentHome,
    setCurrentPaymentHome,
    unitType,
    /**
     * The account numbers pay rent or a mortgage. The other ways pay only one of them. Beside a connected loan, the numbers
     * pay the association's dues.
     */
    paysLender:
      currentPaymentHome === 'RPPS' ||
      (currentPaymentHome === 'VACCOUNT' && unitType === 'MORTGAGE' && !kinds.includes('RPPS')),
    isMutating,
    isPaymentMethodAvailable,
    async addPaymentMethod(kind: PaymentHome, unitType?: CheckoutSettings['unitType']) {
      await addCheckoutSetting(kind, unitType);
      setCurrentPaymentHome(kind);
    },
    async deletePaymentMethod(kind: PaymentHome) {
      const isOnlyKind = kinds.length === 1 && kinds[0] === kind;
      await (isOnlyKind ? deleteAllCheckoutSettings() : deleteCheckoutSetting(kind));
      setCurrentPaymentHome(shownKinds.find((other) => other !== kind));
    },
  };
}
