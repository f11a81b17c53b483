import type { AppDispatch } from '@core/features/store/create-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { PartnerCart, PartnerProduct, StorefrontCartItem } from '@core/features/storefront/types';
import { isNotFound } from '@core/services/errors/error-checks';
import { createRequestQueue } from '@core/services/utilities/create-queue';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { storefrontApi, useGetStorefrontCartQuery } from './requests';
import { subtotalOf } from './rules';
import { GO_PUFF_VENDOR_ID } from './texts';

const CART = { vendorId: GO_PUFF_VENDOR_ID };

interface Wanted {
  quantity: number;
  /** What a new line shows until the service has it. */
  item?: StorefrontCartItem;
}

/** Quantities that the member chose and the service hasn't confirmed, by product. They go before the service's. */
const cartSlice = createSlice({
  name: 'storefrontCart',
  initialState: { wanted: {} as Record<string, Wanted> },
  reducers: {
    want({ wanted }, { payload: { id, ...entry } }: PayloadAction<Wanted & { id: string }>) {
      wanted[id] = entry;
    },
    settle({ wanted }, { payload: id }: PayloadAction<string>) {
      delete wanted[id];
    },
  },
});

const { want, settle } = cartSlice.actions;
const selectWanted = createSelector(registerSlice(cartSlice, 'member'), ({ wanted }) => wanted);
const selectCartQuery = storefrontApi.endpoints.getStorefrontCart.select(CART);
const selectStoredCart = (state: RootState) => selectCartQuery(state as never).data?.cart ?? undefined;

/** The cart as the member sees it: the service's lines with the chosen quantities over them. */
export function mergeCartItems(
  items: readonly StorefrontCartItem[],
  wanted: Readonly<Record<string, Wanted>>,
): StorefrontCartItem[] {
  const known = items.map((item) => ({ ...item, quantity: wanted[item.zelkProductId]?.quantity ?? item.quantity }));
  const added = Object.entries(wanted).flatMap(([id, { item, quantity }]) =>
    item && !items.some(({ zelkProductId }) => zelkProductId === id) ? [{ ...item, quantity }] : [],
  );
  return [...known, ...added].filter(({ quantity }) => quantity > 0);
}

export const selectCartItems = createSelector([selectStoredCart, selectWanted], (cart, wanted) =>
  mergeCartItems(cart?.items ?? [], wanted),
);

const quantityOf = (state: RootState, id: string) =>
  selectCartItems(state).find(({ zelkProductId }) => zelkProductId === id)?.quantity ?? 0;

export const useCartQuantity = (id: string) => useSelector((state: RootState) => quantityOf(state, id));

export const toCartItem = (product: PartnerProduct): StorefrontCartItem => ({
  zelkProductId: product.zelkProductId,
  quantity: 0,
  title: product.name,
  imageUrl: product.imageUrl,
  unitSize: product.unitSize,
  price: product.price,
  priceInPoint: product.priceInPoint,
  kind: product.kind,
  isAgeRestricted: product.kind === 'alcohol',
  available: product.available ?? false,
  // Where the catalog doesn't say how many there are, the store refuses what it doesn't have.
  amount: product.amount ?? Number.POSITIVE_INFINITY,
});

type Thunk<Result> = (dispatch: AppDispatch, getState: () => RootState) => Promise<Result>;

const storeCart =
  (cart: PartnerCart | null): Thunk<void> =>
  async (dispatch) => {
    await dispatch(storefrontApi.util.upsertQueryData('getStorefrontCart', CART, { cart }));
  };

/** One after another: the service then holds what was chosen last, however slow the line is. */
const enqueue = createRequestQueue();

const readCart =
  (forceRefetch: boolean): Thunk<PartnerCart | null> =>
  async (dispatch) => {
    const { getStorefrontCart } = storefrontApi.endpoints;
    return (await dispatch(getStorefrontCart.initiate(CART, { forceRefetch, subscribe: false })).unwrap()).cart;
  };

const openCart =
  (fulfillmentLocation: number): Thunk<PartnerCart> =>
  async (dispatch) => {
    const { createStorefrontCart } = storefrontApi.endpoints;
    const request = createStorefrontCart.initiate({ ...CART, fulfillmentLocation }, { track: false });
    const cart = await dispatch(request).unwrap();
    await dispatch(storeCart(cart));
    return cart;
  };

/** A response that got lost, or a cart that was ordered on another device. The same quantity can be sent again. */
const canSendAgain = (error: unknown) => {
  const { status } = error as { status?: number };
  return status === undefined || status >= 500 || isNotFound(error);
};

const lastFailures = new Map<string, unknown>();

const sendWanted =
  (id: string, fulfillmentLocation: number | undefined): Thunk<void> =>
  async (dispatch, getState) => {
    const sent = selectWanted(getState())[id];
    // An earlier request took this quantity with it.
    if (!sent) {
      if (lastFailures.has(id)) throw lastFailures.get(id);
      return;
    }
    const isNewest = () => selectWanted(getState())[id] === sent;

    async function send(isRetry: boolean) {
      let cart = await dispatch(readCart(isRetry));
      if (!cart || (cart.items.length === 0 && fulfillmentLocation && cart.fulfillmentLocation !== fulfillmentLocation))
        cart = await dispatch(openCart(fulfillmentLocation ?? 0));
      const { setStorefrontCartItem } = storefrontApi.endpoints;
      const change = { cartId: cart.id, zelkProductId: id, quantity: sent?.quantity ?? 0 };
      const changed = await dispatch(setStorefrontCartItem.initiate(change, { track: false })).unwrap();
      if (changed) await dispatch(storeCart(changed));
      else await dispatch(readCart(true));
    }

    try {
      await send(false).catch((error) => {
        // After a logout, too, another quantity or none is wanted.
        if (!canSendAgain(error) || !isNewest()) throw error;
        return send(true);
      });
      if (isNewest()) dispatch(settle(id));
    } catch (error) {
      // What was chosen meanwhile is sent next.
      if (!isNewest()) return;
      await dispatch(readCart(true)).catch(() => {});
      lastFailures.set(id, error);
      dispatch(settle(id));
      throw error;
    }
  };

interface QuantityChange {
  id: string;
  quantity: number;
  item?: StorefrontCartItem;
  /** Where a first cart is opened. */
  fulfillmentLocation?: number;
}

/** Shows the quantity at once and sends it in turn. Rejects if the service didn't take it; the cart then shows its own. */
export const setCartQuantity =
  ({ fulfillmentLocation, ...change }: QuantityChange): Thunk<void> =>
  (dispatch) => {
    lastFailures.delete(change.id);
    dispatch(want(change));
    return enqueue(() => dispatch(sendWanted(change.id, fulfillmentLocation)));
  };

/** Adds to, or takes from, what is in the cart at this moment. */
export const changeCartQuantity =
  (item: StorefrontCartItem, by: number, fulfillmentLocation: number | undefined): Thunk<void> =>
  async (dispatch, getState) => {
    // Taken for empty, a cart that hasn't loaded would lose what it has of the product.
    if (!selectCartQuery(getState() as never).data) await dispatch(readCart(false));
    const id = item.zelkProductId;
    const quantity = Math.max(0, quantityOf(getState(), id) + by);
    return dispatch(setCartQuantity({ id, quantity, item, fulfillmentLocation }));
  };

export const clearCart = (): Thunk<void> => (dispatch) =>
  enqueue(async () => {
    const cart = await dispatch(readCart(false));
    if (!cart) return;
    const { deleteStorefrontCart } = storefrontApi.endpoints;
    const { error } = await dispatch(deleteStorefrontCart.initiate({ cartId: cart.id }, { track: false }));
    // Gone since a request whose response was lost, or ordered on another device.
    if (error && !isNotFound(error)) throw error;
    await dispatch(storeCart(null));
  });

/** Waits until the service has answered every change, and resolves to the subtotal of the cart that came of it. */
export const settleCart = (): Thunk<number> => (_dispatch, getState) =>
  enqueue(async () => subtotalOf(selectCartItems(getState())));

/** Reads prices and stock again, without overtaking a change that is on its way. */
export const refreshCart = (): Thunk<unknown> => (dispatch) => enqueue(() => dispatch(readCart(true)));

/** The store that the cart's lines come from. An empty cart belongs to none. */
export const selectCartStore = (state: RootState) =>
  selectCartItems(state).length > 0 ? selectStoredCart(state)?.fulfillmentLocation : undefined;

/** The same for a cart that may not have loaded yet. */
export const findCartStore = (): Thunk<number | undefined> => async (dispatch, getState) => {
  // One that is only being read again keeps no press waiting. Without an answer, the cart's own screen asks.
  if (!selectCartQuery(getState() as never).data) await dispatch(readCart(false)).catch(() => {});
  return selectCartStore(getState());
};

interface CartOptions {
  vendorId: string;
  skip?: boolean;
}

export function useStorefrontCart({ vendorId, skip }: CartOptions) {
  const dispatch = useAppDispatch();
  const { data, isError, error, isLoading } = useGetStorefrontCartQuery({ vendorId }, { skip });
  const items = useSelector(selectCartItems);
  const cart = data?.cart ?? undefined;
  return {
    cart: {
      id: cart?.id,
      fulfillmentLocation: cart?.fulfillmentLocation,
      items,
      /** Resolves to nothing if it fails. */
      createCart: (fulfillmentLocation: number) =>
        enqueue(() => dispatch(openCart(fulfillmentLocation))).catch(() => undefined),
      updateItemInCart: (zelkProductId: string, quantity: number, _cartId?: string) =>
        dispatch(setCartQuantity({ id: zelkProductId, quantity })),
    },
    hasCart: Boolean(cart),
    isLoading,
    isError,
    error,
    refetch: () => dispatch(refreshCart()),
  };
}

export const useGoPuffCart = (options: Omit<CartOptions, 'vendorId'> = {}) =>
  useStorefrontCart({ vendorId: GO_PUFF_VENDOR_ID, ...options });
