import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { ExperienceBooking, ExperienceCardType } from './types';

export const experienceNavigationSlice = createSlice({
  name: 'experienceNavigation',
  initialState: { currentExperienceId: null as string | null },
  reducers: {
    setCurrentExperience: (_, { payload }: PayloadAction<string>) => ({ currentExperienceId: payload }),
    clearCurrentExperience: () => ({ currentExperienceId: null }),
  },
});

export const { setCurrentExperience, clearCurrentExperience } = experienceNavigationSlice.actions;

export const selectExperienceNavigationState = registerSlice(experienceNavigationSlice, 'member');

export const selectCurrentExperienceId = (state: RootState) =>
  selectExperienceNavigationState(state).currentExperienceId;

export interface ExperienceCheckoutData {
  experienceId?: string;
  ticketOptionId?: string;
  selectedAddOnIds?: string[];
  /** The number of spots; 1 when missing. */
  quantity?: number;
}

export interface ExperiencePaymentMethod {
  paymentType: ExperienceCardType;
  /** The `uuid` of a card of the wallet. */
  cardId: string;
}

export interface ExperienceCheckoutState {
  checkoutData: ExperienceCheckoutData | null;
  /** The card that pays the card part. */
  paymentMethod: ExperiencePaymentMethod | null;
  /** Points pay for everything. */
  paysWithPoints: boolean;
  /** The booking has been placed. Its record is missing if the service didn't send it. */
  booked?: { booking?: ExperienceBooking };
}

interface BookedTicket extends Pick<ExperienceCheckoutData, 'experienceId' | 'ticketOptionId'> {
  booking?: ExperienceBooking;
}

const initialState: ExperienceCheckoutState = { checkoutData: null, paymentMethod: null, paysWithPoints: false };

const experienceCheckoutSlice = createSlice({
  name: 'experienceCheckout',
  initialState,
  reducers: {
    /** Starts another checkout; null ends it. Whoever only changes the time or the spots keeps add-ons and points. */
    setCheckoutData(
      { checkoutData, paysWithPoints, booked },
      { payload }: PayloadAction<ExperienceCheckoutData | null>,
    ) {
      const isChanged = payload?.experienceId !== undefined && payload.experienceId === checkoutData?.experienceId;
      if (!isChanged || booked) return { ...initialState, checkoutData: payload };
      const { selectedAddOnIds } = checkoutData;
      return { ...initialState, paysWithPoints, checkoutData: { selectedAddOnIds, ...payload } };
    },
    checkoutBroughtBack: (_, { payload }: PayloadAction<ExperienceCheckoutState>) => payload,
    /** The checkout of another experience, or for another time, may have begun meanwhile. */
    experienceBooked(state, { payload }: PayloadAction<BookedTicket>) {
      const { experienceId, ticketOptionId } = state.checkoutData ?? {};
      if (experienceId !== payload.experienceId || ticketOptionId !== payload.ticketOptionId) return;
      state.booked = { booking: payload.booking };
    },
    setPaymentMethod(state, { payload }: PayloadAction<ExperiencePaymentMethod>) {
      state.paymentMethod = payload;
    },
    setPaysWithPoints(state, { payload }: PayloadAction<boolean>) {
      state.paysWithPoints = payload;
    },
    toggleAddOn({ checkoutData }, { payload: id }: PayloadAction<string>) {
      if (!checkoutData) return;
      const ids = checkoutData.selectedAddOnIds ?? [];
      checkoutData.selectedAddOnIds = ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];
    },
  },
});

export const {
  setCheckoutData,
  checkoutBroughtBack,
  experienceBooked,
  setPaymentMethod,
  setPaysWithPoints,
  toggleAddOn,
} = experienceCheckoutSlice.actions;

export const selectExperienceCheckout = registerSlice(experienceCheckoutSlice, 'member');

export const selectCheckoutData = (state: RootState) => selectExperienceCheckout(state).checkoutData;

const NO_IDS: readonly string[] = [];

export const selectSelectedAddOnIds = (state: RootState) => selectCheckoutData(state)?.selectedAddOnIds ?? NO_IDS;

/** In the order of `addOns`, not of selection. */
export const selectSelectedAddOns = <AddOn extends { id: string }>(addOns: readonly AddOn[]) =>
  createSelector([selectSelectedAddOnIds], (ids) => addOns.filter(({ id }) => ids.includes(id)));

export const selectIsAddOnSelected = (id: string) => (state: RootState) => selectSelectedAddOnIds(state).includes(id);
