import { useAppDispatch } from '@core/features/store/hooks';
import type { StorefrontBundle } from '@core/features/storefront/types';
import { useRef, useState } from 'react';
import { changeCartQuantity, selectCartItems, toCartItem } from './cart';
import { isInStock } from './rules';

interface Options {
  fulfillmentLocation?: number;
  isAddressSet?: boolean;
}

export interface BundleResult {
  /** Names of the products that the cart doesn't have now. */
  missing: string[];
  added: number;
}

/**
 * Puts all of a bundle's products into the cart. A second press adds them again, after the first; where the first one left
 * some out, it adds only those.
 */
export function useAddBundleToCart({ fulfillmentLocation, isAddressSet = false }: Options) {
  const dispatch = useAppDispatch();
  const [isLoading, setIsLoading] = useState(false);
  const [error, setError] = useState<Error>();
  const previous = useRef<Promise<unknown>>(Promise.resolve());
  /** The products that a press has added without the others. */
  const added = useRef<string[]>([]);

  async function add({ bundleItems }: StorefrontBundle, location: number): Promise<BundleResult> {
    const inCart = dispatch((_, getState) => selectCartItems(getState())).map(({ zelkProductId }) => zelkProductId);
    const isDone = (id: string) => added.current.includes(id) && inCart.includes(id);
    const results = await Promise.allSettled(
      bundleItems.map(async ({ product, quantity }) => {
        if (isDone(product.zelkProductId)) return;
        if (!isInStock(product)) throw new Error('Sold out');
        await dispatch(changeCartQuantity(toCartItem(product), quantity, location));
      }),
    );
    const missing = bundleItems.filter((_, index) => results[index]?.status === 'rejected');
    const there = bundleItems.filter((item) => !missing.includes(item));
    added.current = missing.length > 0 ? there.map(({ product }) => product.zelkProductId) : [];
    return { missing: missing.map(({ product }) => product.name), added: there.length };
  }

  /** Resolves to nothing if it couldn't start; `error` then says why. */
  async function addBundleToCart(bundle: StorefrontBundle): Promise<BundleResult | undefined> {
    setError(undefined);
    if (!isAddressSet || !fulfillmentLocation) {
      setError(new Error('Cannot add bundle to cart: missing requirements'));
      return undefined;
    }
    setIsLoading(true);
    const result = previous.current.then(() => add(bundle, fulfillmentLocation));
    previous.current = result.catch(() => {});
    try {
      return await result;
    } catch (failure) {
      setError(failure instanceof Error ? failure : new Error('Failed to create cart'));
      return undefined;
    } finally {
      setIsLoading(false);
    }
  }

  return { addBundleToCart, isAddressSet, fulfillmentLocation, isLoading, error };
}
