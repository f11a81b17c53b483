import { useAppDispatch } from '@core/features/store/hooks';
import { useSelector } from 'react-redux';
import { merchApi } from './requests';
import { updateCartItems } from './rules';
import { addSwagCartItem, clearSwagCart, selectSwagCartItems } from './state';

/** Brings prices and limits in the cart up to date; returns what changed, for the member. Rejects if that's unknown. */
export function useCartUpdate() {
  const dispatch = useAppDispatch();
  const items = useSelector(selectSwagCartItems);

  async function updateCart(): Promise<string[]> {
    if (items.length === 0) return [];
    const variantIds = items.map(({ variantId }) => variantId);
    const query = merchApi.endpoints.getSwagProductsOfVariants.initiate(variantIds, {
      forceRefetch: true,
      subscribe: false,
    });
    const updated = updateCartItems(items, await dispatch(query).unwrap());
    if (updated.changes.length > 0) {
      dispatch(clearSwagCart());
      for (const item of updated.items) dispatch(addSwagCartItem(item));
    }
    return updated.changes;
  }

  return { updateCart };
}
