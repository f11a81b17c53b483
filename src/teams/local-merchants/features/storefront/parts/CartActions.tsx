import { useAppDispatch } from '@core/features/store/hooks';
import type { StorefrontCartItem } from '@core/features/storefront/types';
import { isRefusal } from '@core/services/errors/error-checks';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { createContext, type ReactNode, use, useState } from 'react';
import { changeCartQuantity, useCartQuantity } from '../cart';
import { useStorefrontErrorHandler } from '../errors';
import { useStorefrontDeliveryState } from '../state';
import { StorefrontErrorMessages } from '../texts';
import { useStoreCart } from '../use-store-cart';
import { ClearingCartWarningSheet } from './ClearingCartWarningSheet';

const fallback = StorefrontErrorMessages.CART_ACTION;

interface Change {
  item: StorefrontCartItem;
  by: number;
}

const CartActionsContext = createContext<((change: Change) => void) | undefined>(undefined);

/** The button or row that was pressed may be gone by now, and the count beside it new. */
function SaidQuantity({ item }: { item: StorefrontCartItem | undefined }) {
  const quantity = useCartQuantity(item?.zelkProductId ?? '');
  const text = item && `${item.title}, ${quantity} in cart`;
  return <SpokenMessage text={text} />;
}

/**
 * Changes the cart for the products of a page. An addition that waits for an address is held here: the products leave the
 * page while another store is asked for them.
 */
export function CartActions({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const { handleError } = useStorefrontErrorHandler();
  const { fulfillmentLocation } = useStorefrontDeliveryState().state;
  const [changed, setChanged] = useState<StorefrontCartItem>();

  function send(change: Change) {
    setChanged(change.item);
    dispatch(changeCartQuantity(change.item, change.by, fulfillmentLocation)).catch((error) => {
      // What the store refused, it would refuse again.
      handleError(error, { fallback, onRetry: isRefusal(error) ? undefined : () => send(change) });
    });
  }

  const { addToCart, clearing } = useStoreCart(send);
  return (
    <CartActionsContext value={(change) => (change.by > 0 ? addToCart(change) : send(change))}>
      {children}
      <SaidQuantity item={changed} />
      {clearing.isOpen && <ClearingCartWarningSheet {...clearing} confirmText="Start a new cart" />}
    </CartActionsContext>
  );
}

/** Adds to, or takes from, what the cart has of a product. */
export function useCartChange(item: StorefrontCartItem) {
  const change = use(CartActionsContext);
  if (!change) throw new Error('useCartChange must be used within CartActions');
  return (by: number) => change({ item, by });
}
