import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { clampQuantity } from './rules';
import type { SwagCartItem } from './types';

const initialState: { items: SwagCartItem[] } = { items: [] };

const swagCartSlice = createSlice({
  name: 'swagCart',
  initialState,
  reducers: {
    /** A variant that is in the cart already keeps its line and its price, and gets the new limits. */
    addSwagCartItem({ items }, { payload }: PayloadAction<SwagCartItem>) {
      const line = items.find(({ variantId }) => variantId === payload.variantId);
      if (!line) {
        items.push({ ...payload, quantity: clampQuantity(payload.quantity, payload) });
        return;
      }
      line.minQuantity = payload.minQuantity;
      line.maxQuantity = payload.maxQuantity;
      line.quantity = clampQuantity(line.quantity + payload.quantity, line);
    },
    removeSwagCartItem(state, { payload: variantId }: PayloadAction<string>) {
      state.items = state.items.filter((line) => line.variantId !== variantId);
    },
    /** More of a variant may have been put into the cart since its checkout opened. */
    removeBoughtSwagItems(state, { payload: bought }: PayloadAction<Pick<SwagCartItem, 'variantId' | 'quantity'>[]>) {
      for (const { variantId, quantity } of bought) {
        const line = state.items.find((item) => item.variantId === variantId);
        if (!line) continue;
        if (line.quantity <= quantity) state.items = state.items.filter((item) => item !== line);
        else line.quantity = clampQuantity(line.quantity - quantity, line);
      }
    },
    updateSwagCartItemQuantity(
      state,
      { payload: { variantId, quantity } }: PayloadAction<{ variantId: string; quantity: number }>,
    ) {
      const line = state.items.find((item) => item.variantId === variantId);
      if (!line) return;
      if (quantity <= 0) state.items = state.items.filter((item) => item !== line);
      else line.quantity = clampQuantity(quantity, line);
    },
    clearSwagCart: (state) => {
      state.items = [];
    },
  },
});

export const { addSwagCartItem, removeSwagCartItem, removeBoughtSwagItems, updateSwagCartItemQuantity, clearSwagCart } =
  swagCartSlice.actions;

const selectSwagCart = registerSlice(swagCartSlice, 'member');

export const selectSwagCartItems = (state: RootState) => selectSwagCart(state).items;
export const selectSwagCartLineCount = (state: RootState) => selectSwagCartItems(state).length;
export const selectSwagCartIsEmpty = (state: RootState) => selectSwagCartLineCount(state) === 0;

export const selectSwagCartItemCount = createSelector(selectSwagCartItems, (items) =>
  items.reduce((count, { quantity }) => count + quantity, 0),
);

/** Money and points stay apart; the member chooses between them at checkout. */
export const selectSwagCartTotals = createSelector(selectSwagCartItems, (items) => ({
  subtotalCents: items.reduce((sum, { priceCents = 0, quantity }) => sum + priceCents * quantity, 0),
  subtotalPoints: items.reduce((sum, { pricePoints = 0, quantity }) => sum + pricePoints * quantity, 0),
}));

/** What pays for the whole cart: money, points, either or, if its lines differ, neither alone. */
export const selectSwagCartPrice = createSelector(
  [selectSwagCartItems, selectSwagCartTotals],
  (items, { subtotalCents, subtotalPoints }) => ({
    priceCents: items.every(({ priceCents }) => priceCents !== undefined) ? subtotalCents : undefined,
    pricePoints: items.every(({ pricePoints }) => pricePoints !== undefined) ? subtotalPoints : undefined,
  }),
);
