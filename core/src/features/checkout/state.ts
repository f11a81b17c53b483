import { convertDollarsToPoints, convertPointsToDollars } from '@core/features/loyalty/conversion';
import type { ConversionRequest } from '@core/features/loyalty/types';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { asDollars, asPoints, type Dollars, type Points, ZERO_POINTS } from '@core/services/format/money';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface Conversion<Value> {
  value?: Value;
  loading: boolean;
  error?: ZelkErrorDetails;
  /** Only the answer to the newest question counts. */
  requestId?: string;
}

/** The points that the member enters at a checkout, and what they are worth. */
export interface CheckoutState {
  shouldApplyPoints: boolean;
  userDefinedPointsToApply: Points;
  dollarsToPoints: Conversion<Points>;
  pointsToDollars: Conversion<Dollars>;
  /** Of exactly the points that are typed now. */
  userOverwrittenPointsToDollars: { value?: Dollars; error?: ZelkErrorDetails };
}

const initialState: CheckoutState = {
  shouldApplyPoints: false,
  userDefinedPointsToApply: ZERO_POINTS,
  dollarsToPoints: { loading: false },
  pointsToDollars: { loading: false },
  userOverwrittenPointsToDollars: {},
};

const checkout = createSlice({
  name: 'checkout',
  initialState,
  reducers: {
    setShouldApplyPoints: (state, { payload }: PayloadAction<boolean>) => {
      state.shouldApplyPoints = payload;
    },
    setUserDefinedPointsToApply: (state, { payload }: PayloadAction<Points>) => {
      if (payload === state.userDefinedPointsToApply) return;
      state.userDefinedPointsToApply = payload;
      state.userOverwrittenPointsToDollars = {};
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(convertDollarsToPoints.pending, (state, { meta }) => {
        state.dollarsToPoints = { loading: true, requestId: meta.requestId };
      })
      .addCase(convertDollarsToPoints.fulfilled, (state, { payload, meta }) => {
        if (state.dollarsToPoints.requestId !== meta.requestId) return;
        state.dollarsToPoints = { loading: false, value: asPoints(payload.pointsAmount ?? 0) };
      })
      .addCase(convertDollarsToPoints.rejected, (state, { payload, meta }) => {
        if (state.dollarsToPoints.requestId !== meta.requestId) return;
        state.dollarsToPoints = { loading: false, error: payload };
      })
      .addCase(convertPointsToDollars.pending, (state, { meta }) => {
        state.pointsToDollars = { loading: true, requestId: meta.requestId };
      })
      .addCase(convertPointsToDollars.fulfilled, (state, { payload, meta }) => {
        const value = asDollars(payload.pointsValue ?? 0);
        if (state.pointsToDollars.requestId === meta.requestId) state.pointsToDollars = { loading: false, value };
        if (isTyped(state, meta.arg)) state.userOverwrittenPointsToDollars = { value };
      })
      .addCase(convertPointsToDollars.rejected, (state, { payload: error, meta }) => {
        if (state.pointsToDollars.requestId === meta.requestId) state.pointsToDollars = { loading: false, error };
        if (isTyped(state, meta.arg)) state.userOverwrittenPointsToDollars = { error };
      }),
});

/** Points are typed for dinner alone; other uses convert the same number at rates of their own. */
const isTyped = ({ userDefinedPointsToApply }: CheckoutState, { pointAmount = 0, useCase }: ConversionRequest) =>
  pointAmount > 0 &&
  pointAmount === userDefinedPointsToApply &&
  useCase === ConvertPointsUseCase.MOBILE_DINING_CHECKOUT;

export const { setShouldApplyPoints, setUserDefinedPointsToApply } = checkout.actions;

export const checkoutSelector = registerSlice(checkout, 'member');

export const shouldApplyPointsSelector = (state: RootState) => checkoutSelector(state).shouldApplyPoints;
export const userDefinedPointsToApplySelector = (state: RootState) => checkoutSelector(state).userDefinedPointsToApply;
export const dollarsToPointsSelector = (state: RootState) => checkoutSelector(state).dollarsToPoints.value;
export const pointsToDollarsSelector = (state: RootState) => checkoutSelector(state).pointsToDollars.value;
export const userOverwrittenPointsToDollarsSelector = (state: RootState) =>
  checkoutSelector(state).userOverwrittenPointsToDollars.value;
export const conversionsLoadingSelector = createSelector(
  [checkoutSelector],
  ({ dollarsToPoints, pointsToDollars }) => dollarsToPoints.loading || pointsToDollars.loading,
);
export const conversionsErrorSelector = createSelector(
  [checkoutSelector],
  ({ dollarsToPoints, pointsToDollars, userOverwrittenPointsToDollars }) =>
    dollarsToPoints.error ?? pointsToDollars.error ?? userOverwrittenPointsToDollars.error,
);
