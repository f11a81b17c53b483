import { isAuthenticatedSelector, isConfiguredSelector } from '@core/features/auth/selectors';
import { selectCheckoutClientSecret, setCheckoutAuthContext } from '@core/features/checkout-guest/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useRouteParams } from '@core/services/navigation/use-zelk-navigation';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

/**
 * Lets somebody without a session pay the order whose link they have, until the screen closes. False until the secret
 * of the link is in place.
 */
export function useGuestAccess(): boolean {
  const dispatch = useAppDispatch();
  const { clientSecret } = useRouteParams<'CheckoutSession'>();
  const isConfigured = useSelector(isConfiguredSelector);
  const isMember = useSelector(isAuthenticatedSelector);
  const secret = isConfigured && !isMember ? clientSecret : undefined;
  const isInPlace = useSelector(selectCheckoutClientSecret) === secret;
  // An order that was opened over this one has had its own secret there.
  const isFocused = useIsFocused();

  useEffect(() => {
    if (secret && isFocused) dispatch(setCheckoutAuthContext({ isGuest: true, clientSecret: secret }));
  }, [dispatch, isFocused, secret]);
  useEffect(() => {
    if (!secret) return undefined;
    return () => void dispatch(setCheckoutAuthContext({ isGuest: false }));
  }, [dispatch, secret]);

  return secret === undefined || isInPlace;
}
