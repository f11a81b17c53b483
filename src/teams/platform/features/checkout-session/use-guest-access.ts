import { isAuthenticatedSelector, isConfiguredSelector } from '@core/features/auth/selectors';
import { useGetCheckoutSessionQuery } from '@core/features/checkout/requests';
import { selectCheckoutClientSecret, setCheckoutAuthContext } from '@core/features/checkout-guest/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { isRefusal } from '@core/services/errors/error-checks';
import { useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { tabStorage } from '@platform/secure-storage/tab';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

interface Access {
  sessionId: string;
  /** An order of the member's own has none. */
  secret?: string;
  isRefusedToMember?: boolean;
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
  const [access, setAccess] = useState<Access>();
  if (access && access.sessionId !== sessionId) setAccess(undefined);
  const isAskedAsMember = access?.secret !== undefined && isMember && !access.isRefusedToMember;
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
  const storedName = `guest-order:${sessionId}`;
  const isSought = isConfigured && !clientSecret && !access;
  useEffect(() => {
    if (!isSought) return undefined;
    let isWanted = true;
    void tabStorage.find(storedName).then((found) => isWanted && setAccess({ sessionId, secret: found }));
    return () => {
      isWanted = false;
    };
  }, [isSought, sessionId, storedName]);
  const heldSecret = access?.secret;
  useEffect(() => (heldSecret ? tabStorage.keep(storedName, heldSecret) : undefined), [heldSecret, storedName]);
  useEffect(() => {
    if (isFocused && !isInPlace) dispatch(setCheckoutAuthContext({ isGuest: Boolean(secret), clientSecret: secret }));
  }, [dispatch, isFocused, isInPlace, secret]);
  useEffect(() => {
    if (!secret) return undefined;
    return () => void dispatch(setCheckoutAuthContext({ isGuest: false }));
  }, [dispatch, secret]);

  if (!isConfigured) return true;
  return access !== undefined && !clientSecret && isInPlace;
}
