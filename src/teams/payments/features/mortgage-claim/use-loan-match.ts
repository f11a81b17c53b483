import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useEffect, useRef, useState } from 'react';

/** Starts a claim on the website. Further presses are ignored until the member is back on this screen. */
export function useLoanMatchContinue() {
  const { navigation, navigateTo } = useZelkNavigation();
  const [isContinuing, setContinuing] = useState(false);
  // State alone would let through a second press in the same frame.
  const hasLeft = useRef(false);
  useEffect(
    () =>
      navigation.addListener('focus', () => {
        hasLeft.current = false;
        setContinuing(false);
      }),
    [navigation],
  );
  function continueToConnect() {
    if (hasLeft.current) return;
    hasLeft.current = true;
    setContinuing(true);
    navigateTo('SSO', { target: 'MORTGAGE_CLAIM', redirectRouteName: 'RentHome' });
  }
  return { isContinuing, continueToConnect };
}

const DISMISSED_MATCHES_KEY = 'dismissedMortgageAddressMatches';

function readDismissedMatches(): unknown[] {
  const stored = zelkStorage.getObject(DISMISSED_MATCHES_KEY);
  return Array.isArray(stored) ? stored : [];
}

/** A dismissed address match stays dismissed on this device. */
export function useAddressLoanMatchDismiss(key?: string) {
  const [dismissedNow, setDismissedNow] = useState<string>();
  function dismiss() {
    if (!key) return;
    const dismissed = readDismissedMatches();
    if (!dismissed.includes(key)) zelkStorage.setObject(DISMISSED_MATCHES_KEY, [...dismissed, key]);
    setDismissedNow(key);
  }
  return { isDismissed: Boolean(key) && (key === dismissedNow || readDismissedMatches().includes(key)), dismiss };
}
