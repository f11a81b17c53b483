import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** A checkout session opened without a member session is paid by a guest, who proves it with the session's secret. */
export interface CheckoutGuestModeState {
  isGuest: boolean;
  clientSecret?: string;
}

export const CHECKOUT_GUEST_MODE_REDUCER_KEY = 'checkoutGuestMode';

const initialState: CheckoutGuestModeState = { isGuest: false };

const checkoutGuestMode = createSlice({
  name: CHECKOUT_GUEST_MODE_REDUCER_KEY,
  initialState,
  reducers: {
    setCheckoutAuthContext: (_, { payload }: PayloadAction<CheckoutGuestModeState>) => payload,
  },
});

export const { setCheckoutAuthContext } = checkoutGuestMode.actions;
export const checkoutGuestModeReducer = checkoutGuestMode.reducer;

type WithGuestMode = { [CHECKOUT_GUEST_MODE_REDUCER_KEY]?: Partial<CheckoutGuestModeState> } | undefined;

export const selectIsCheckoutGuest = (state: unknown): boolean =>
  (state as WithGuestMode)?.[CHECKOUT_GUEST_MODE_REDUCER_KEY]?.isGuest ?? false;

export const selectCheckoutClientSecret = (state: unknown): string | undefined =>
  (state as WithGuestMode)?.[CHECKOUT_GUEST_MODE_REDUCER_KEY]?.clientSecret;
