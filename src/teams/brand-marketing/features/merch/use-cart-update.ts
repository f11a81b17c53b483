import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { countLeftOut } from '@core/services/network/schema';
import { useStore } from 'react-redux';
import { merchApi } from './requests';
import { updateCartItems } from './rules';
import { addSwagCartItem, clearSwagCart, selectSwagCartItems } from './state';

/** Brings prices and limits in the cart up to date; returns what changed, for the member. Rejects if that's unknown. */
export function useCartUpdate() {
  const store = useStore<RootState>();
  const dispatch = useAppDispatch();
  const readIds = () => selectSwagCartItems(store.getState()).map(({ variantId }) => variantId);

  async function updateCart(): Promise<string[]> {
    const asked = readIds();
    if (asked.length === 0) return [];
    const options = { forceRefetch: true, subscribe: false };
    const leftOut = countLeftOut();
    const products = await dispatch(merchApi.endpoints.getSwagProductsOfVariants.initiate(asked, options)).unwrap();
    // The member may have gone on shopping.
    if (readIds().some((variantId) => !asked.includes(variantId))) return updateCart();
    const { items, changes } = updateCartItems(
      selectSwagCartItems(store.getState()),
      products,
      countLeftOut() > leftOut,
    );
    // New limits are no news, but the steppers keep to them.
    dispatch(clearSwagCart());
    for (const item of items) dispatch(addSwagCartItem(item));
    // The store's pages behind the cart would still offer what has sold out, at the former prices.
    if (changes.length > 0) dispatch(merchApi.util.invalidateTags(['SwagProducts']));
    return changes;
  }

  return { updateCart };
}
