import { useAppDispatch } from '@core/features/store/hooks';
import type { StorefrontCartItem } from '@core/features/storefront/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { changeCartQuantity, clearCart, selectCartStore } from './cart';
import { useStorefrontErrorHandler } from './errors';
import { useStorefrontDeliveryState } from './state';
import { StorefrontErrorMessages } from './texts';

const fallback = StorefrontErrorMessages.CART_ACTION;

/** Changes one product's quantity, once it is clear where it goes. */
export function useCartActions(item: StorefrontCartItem) {
  const dispatch = useAppDispatch();
  const { handleError } = useStorefrontErrorHandler();
  const { navigateTo } = useZelkNavigation();
  const { fulfillmentLocation, isAddressSet } = useStorefrontDeliveryState().state;
  const cartStore = useSelector(selectCartStore);
  const [isAskingToClear, setIsAskingToClear] = useState(false);

  function send(by: number) {
    dispatch(changeCartQuantity(item, by, fulfillmentLocation)).catch((error) => {
      // What the store refused, it would refuse again.
      const isRefused = error.status >= 400 && error.status < 500;
      handleError(error, { fallback, onRetry: isRefused ? undefined : () => send(by) });
    });
  }

  function change(by: number) {
    if (by > 0 && !(isAddressSet && fulfillmentLocation)) return navigateTo('StorefrontConfirmDeliveryAddress');
    if (by > 0 && cartStore && cartStore !== fulfillmentLocation) return setIsAskingToClear(true);
    return send(by);
  }

  return {
    change,
    clearing: {
      isOpen: isAskingToClear,
      onClose: () => setIsAskingToClear(false),
      async onConfirm() {
        setIsAskingToClear(false);
        try {
          await dispatch(clearCart());
          send(1);
        } catch (error) {
          handleError(error, { fallback });
        }
      },
    },
  };
}
