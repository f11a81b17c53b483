import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectHasLedger, selectLoadingLedgerError } from '@core/features/pay-rent/selectors';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { getCurrentUnitAndDetails, NO_HOME } from '@core/features/residence/requests';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { MINUTE_MS } from '@core/services/time/durations';
import { useAppState } from '@core/services/utilities/use-app-state';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';

/** A ledger that was read within this time is shown as it is. */
const FRESH_MS = MINUTE_MS;

/** After which a failed read is sent again. */
const RETRY_MS = 1000;

/** Keeps the home, its ledger and its payments up to date while the tab is looked at. */
export function useRentAccount() {
  const dispatch = useAppDispatch();
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const { data: home, loading, loadAttempted } = useSelector(selectPropertyUnit);
  const isFocused = useIsFocused();
  const { isAppFocused } = useAppState();
  const { walletError, refetchZelkWallet } = useWallet();
  const readAt = useRef(0);
  const [error, setError] = useState<unknown>();

  async function read() {
    readAt.current = Date.now();
    // Whoever goes on to pay needs something to pay with.
    if (walletError) void refetchZelkWallet();
    const isKnown = home?.inNetwork === true;
    if (isKnown) void dispatch(tenantLedgerGet());
    // A payment that has arrived since has also earned its points, and Livble collects installments by itself.
    const { LIVBLE_ACCOUNT, LOYALTY_AVAILABLE_POINTS } = ZelkApiSliceTags;
    if (loadAttempted)
      dispatch(paymentHistoryApi.util.invalidateTags(['PaymentHistory', LIVBLE_ACCOUNT, LOYALTY_AVAILABLE_POINTS]));
    const loaded = await dispatch(getCurrentUnitAndDetails());
    // The service answered, and there is no home.
    const hasNone = getCurrentUnitAndDetails.rejected.match(loaded) && loaded.payload?.code === NO_HOME;
    const isLost = getCurrentUnitAndDetails.rejected.match(loaded) && !hasNone;
    setError(isLost ? (loaded.payload ?? loaded.error) : undefined);
    if (!getCurrentUnitAndDetails.fulfilled.match(loaded)) return;
    const { inNetwork, uuid } = loaded.payload;
    // The balance that was asked for is a former home's if the member has switched on another device.
    if (inNetwork && !(isKnown && uuid === home?.uuid)) void dispatch(tenantLedgerGet());
  }

  const lacksLedger = !useSelector(selectHasLedger) && home?.inNetwork === true;
  const readIfOld = useEffectEvent(() => {
    if (!home || error || lacksLedger || Date.now() - readAt.current > FRESH_MS) void read();
  });
  const isLookedAt = isSignedIn && isFocused && isAppFocused;
  useEffect(() => {
    if (isLookedAt) readIfOld();
  }, [isLookedAt]);

  // Nobody can pay until home and balance are known, so what could not be read is soon asked for once more.
  const isUnread = useSelector(selectLoadingLedgerError) || error !== undefined;
  const readAgain = useEffectEvent(() => void read());
  useEffect(() => {
    if (!isLookedAt || !isUnread) return;
    const timer = setTimeout(readAgain, RETRY_MS);
    return () => clearTimeout(timer);
  }, [isLookedAt, isUnread]);
  useRetryFailed(isLookedAt && isUnread, readAgain);

  return {
    home,
    isLoading: !home && (loading || !loadAttempted),
    hasFailed: error !== undefined && !home,
    error,
    retry: () => void read(),
  };
}
