import { useAppDispatch } from '@core/features/store/hooks';
import type { StorefrontCartItem } from '@core/features/storefront/types';
import { isRefusal } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { changeCartQuantity, clearCart, selectCartStore } from './cart';
import { useStorefrontErrorHandler } from './errors';
import { useStorefrontDeliveryState } from './state';
import { StorefrontErrorMessages } from './texts';

const fallback = StorefrontErrorMessages.CART_ACTION;

/** Additions to the cart that wait until it is clear where the order goes, and from which store it comes. */
export function useStoreCart() {
  const dispatch = useAppDispatch();
  const { handleError } = useStorefrontErrorHandler();
  const { navigateTo } = useZelkNavigation();
  const { fulfillmentLocation, isAddressSet } = useStorefrontDeliveryState().state;
  const cartStore = useSelector(selectCartStore);
  /** Waits for the member to give up the cart of another store. */
  const [pending, setPending] = useState<() => void>();

  return {
    addToCart(add: () => void) {
      if (!isAddressSet || !fulfillmentLocation) navigateTo('StorefrontConfirmDeliveryAddress');
      else if (cartStore && cartStore !== fulfillmentLocation) setPending(() => add);
      else add();
    },
    clearing: {
      isOpen: pending !== undefined,
      onClose: () => setPending(undefined),
      async onConfirm() {
        try {
          await dispatch(clearCart());
          pending?.();
        } catch (error) {
          handleError(error, { fallback });
        } finally {
          setPending(undefined);
        }
      },
    },
  };
}

/** Changes one product's quantity. */
export function useCartActions(item: StorefrontCartItem) {
  const dispatch = useAppDispatch();
  const { handleError } = useStorefrontErrorHandler();
  const { fulfillmentLocation } = useStorefrontDeliveryState().state;
  const { addToCart, clearing } = useStoreCart();

  function send(by: number) {
    dispatch(changeCartQuantity(item, by, fulfillmentLocation)).catch((error) => {
      // What the store refused, it would refuse again.
      handleError(error, { fallback, onRetry: isRefusal(error) ? undefined : () => send(by) });
    });
  }

  return { change: (by: number) => (by > 0 ? addToCart(() => send(by)) : send(by)), clearing };
}
