import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { clearCart, findCartStore, selectCartStore } from './cart';
import { useStorefrontErrorHandler } from './errors';
import { useStorefrontDeliveryState } from './state';
import { StorefrontErrorMessages } from './texts';

const fallback = StorefrontErrorMessages.CART_ACTION;

/** The store that the cart comes from doesn't deliver to the chosen address. */
export function useIsCartOfOtherStore(): boolean {
  const { fulfillmentLocation, isAddressSet } = useStorefrontDeliveryState().state;
  const cartStore = useSelector(selectCartStore);
  return isAddressSet && Boolean(cartStore && fulfillmentLocation) && cartStore !== fulfillmentLocation;
}

/** Additions to the cart that wait until it is clear where the order goes, and from which store it comes. */
export function useStoreCart<What>(add: (what: What) => void) {
  const dispatch = useAppDispatch();
  const { handleError } = useStorefrontErrorHandler();
  const { navigation, navigateTo } = useZelkNavigation();
  const { fulfillmentLocation, isAddressSet } = useStorefrontDeliveryState().state;
  /** Waits for the member to give up the cart of another store. */
  const [pending, setPending] = useState<{ what: What }>();
  /** Waits for an address. */
  const [waiting, setWaiting] = useState<{ what: What }>();

  function addToCart(what: What) {
    if (!isAddressSet || !fulfillmentLocation) {
      setWaiting({ what });
      return navigateTo('StorefrontConfirmDeliveryAddress');
    }
    void dispatch(findCartStore()).then((cartStore) => {
      if (cartStore && cartStore !== fulfillmentLocation) setPending({ what });
      else add(what);
    });
  }

  const isReady = isAddressSet && fulfillmentLocation !== undefined;
  const addWaiting = useEffectEvent(() => {
    setWaiting(undefined);
    if (waiting) addToCart(waiting.what);
  });
  useEffect(() => {
    if (!waiting) return undefined;
    if (isReady) addWaiting();
    // Whoever comes back without an address has changed their mind.
    return navigation.addListener('focus', () => setWaiting(undefined));
  }, [waiting, isReady, navigation]);

  return {
    addToCart,
    clearing: {
      isOpen: pending !== undefined,
      onClose: () => setPending(undefined),
      async onConfirm() {
        try {
          await dispatch(clearCart());
          if (pending) add(pending.what);
        } catch (error) {
          handleError(error, { fallback });
        } finally {
          setPending(undefined);
        }
      },
    },
  };
}
