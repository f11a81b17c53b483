import { useAppDispatch } from '@core/features/store/hooks';
import type { StorefrontBundle } from '@core/features/storefront/types';
import { useRef, useState } from 'react';
import { changeCartQuantity, toCartItem } from './cart';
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

/** Puts all of a bundle's products into the cart. A second press adds them again, after the first. */
export function useAddBundleToCart({ fulfillmentLocation, isAddressSet = false }: Options) {
  const dispatch = useAppDispatch();
  const [isLoading, setIsLoading] = useState(false);
  const [error, setError] = useState<Error>();
  const previous = useRef<Promise<unknown>>(Promise.resolve());

  async function add({ bundleItems }: StorefrontBundle, location: number): Promise<BundleResult> {
    const results = await Promise.allSettled(
      bundleItems.map(async ({ product, quantity }) => {
        if (!isInStock(product)) throw new Error('Sold out');
        await dispatch(changeCartQuantity(toCartItem(product), quantity, location));
      }),
    );
    const missing = bundleItems.filter((_, index) => results[index]?.status === 'rejected');
    return { missing: missing.map(({ product }) => product.name), added: bundleItems.length - missing.length };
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
