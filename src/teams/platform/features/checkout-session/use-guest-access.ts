import { isAuthenticatedSelector, isConfiguredSelector } from '@core/features/auth/selectors';
import { useGetCheckoutSessionQuery } from '@core/features/checkout/requests';
import { selectCheckoutClientSecret, setCheckoutAuthContext } from '@core/features/checkout-guest/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { isRefusal } from '@core/services/errors/error-checks';
import { useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

interface Access {
  sessionId: string;
  secret: string;
  isRefusedToMember?: boolean;
}

const storageKey = (sessionId: string) => `guest-order:${sessionId}`;

function readStoredAccess(sessionId: string): Access | undefined {
  const secret = globalThis.sessionStorage?.getItem(storageKey(sessionId));
  return secret ? { sessionId, secret } : undefined;
}

/**
 * Lets whoever has the link of a guest's order pay it, until the screen closes. Members do so only once the service has
 * refused it to them: an order of their own is paid from their wallet. False until the secret of the link is in place.
 */
export function useGuestAccess(): boolean {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const { sessionId, clientSecret } = useRouteParams<'CheckoutSession'>();
  const isConfigured = useSelector(isConfiguredSelector);
  const isMember = useSelector(isAuthenticatedSelector);
  const [heldAccess, setAccess] = useState(() => readStoredAccess(sessionId));
  const access = isConfigured ? heldAccess : undefined;
  if (access && access.sessionId !== sessionId) setAccess(undefined);
  const isAskedAsMember = access !== undefined && isMember && !access.isRefusedToMember;
  const { error } = useGetCheckoutSessionQuery(
    { sessionId },
    { skip: !isAskedAsMember, refetchOnMountOrArgChange: true },
  );
  if (isAskedAsMember && isRefusal(error)) setAccess({ ...access, isRefusedToMember: true });
  const secret = isAskedAsMember ? undefined : access?.secret;
  const isInPlace = useSelector(selectCheckoutClientSecret) === secret;
  // An order that was opened over this one has its own secret there, or none.
  const isFocused = useIsFocused();

  // The parameters of a closed screen stay in the browser's history, and Forward would let anybody in again.
  useEffect(() => {
    if (!clientSecret || !isConfigured) return;
    setAccess({ sessionId, secret: clientSecret });
    navigation.setParams({ clientSecret: undefined });
  }, [clientSecret, isConfigured, navigation, sessionId]);
  // A browser's reload, which a phone does by itself, finds the order again. A closed screen leaves nothing behind.
  useEffect(() => {
    if (!heldAccess) return undefined;
    const key = storageKey(heldAccess.sessionId);
    globalThis.sessionStorage?.setItem(key, heldAccess.secret);
    return () => globalThis.sessionStorage?.removeItem(key);
  }, [heldAccess]);
  useEffect(() => {
    if (isFocused && !isInPlace) dispatch(setCheckoutAuthContext({ isGuest: Boolean(secret), clientSecret: secret }));
  }, [dispatch, isFocused, isInPlace, secret]);
  useEffect(() => {
    if (!secret) return undefined;
    return () => void dispatch(setCheckoutAuthContext({ isGuest: false }));
  }, [dispatch, secret]);

  if (!isConfigured) return true;
  return !clientSecret && isInPlace;
}
