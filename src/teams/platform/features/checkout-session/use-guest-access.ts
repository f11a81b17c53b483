import { isAuthenticatedSelector, isConfiguredSelector } from '@core/features/auth/selectors';
import { selectCheckoutClientSecret, setCheckoutAuthContext } from '@core/features/checkout-guest/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

/**
 * Lets somebody without a session pay the order whose link they have, until the screen closes or a member signs in.
 * False until the secret of the link is in place.
 */
export function useGuestAccess(): boolean {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const { sessionId, clientSecret } = useRouteParams<'CheckoutSession'>();
  const isConfigured = useSelector(isConfiguredSelector);
  const isMember = useSelector(isAuthenticatedSelector);
  const [access, setAccess] = useState<{ sessionId: string; secret: string }>();
  if (access && (isMember || access.sessionId !== sessionId)) setAccess(undefined);
  const secret = access?.secret;
  const isInPlace = useSelector(selectCheckoutClientSecret) === secret;
  // An order that was opened over this one has its own secret there.
  const isFocused = useIsFocused();

  // The parameters of a closed screen stay in the browser's history, and Forward would let anybody in again.
  useEffect(() => {
    if (!clientSecret || !isConfigured) return;
    setAccess({ sessionId, secret: clientSecret });
    navigation.setParams({ clientSecret: undefined });
  }, [clientSecret, isConfigured, navigation, sessionId]);
  useEffect(() => {
    if (secret && isFocused && !isInPlace) dispatch(setCheckoutAuthContext({ isGuest: true, clientSecret: secret }));
  }, [dispatch, isFocused, isInPlace, secret]);
  useEffect(() => {
    if (!secret) return undefined;
    return () => void dispatch(setCheckoutAuthContext({ isGuest: false }));
  }, [dispatch, secret]);

  if (!isConfigured) return true;
  return !clientSecret && (secret === undefined || isInPlace);
}
