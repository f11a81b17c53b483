/*
 * Keeps what the member has picked on the way through a renewal or a new lease, in two separate
 * Redux slices. The setters replace one value at a time, and the exported selectors read it back
 * from the root state through the selectors that `registerSlice` returns. Both slices are
 * registered as 'member', and a logout empties them, so the next member starts without choices.
 */
import type { AwardBundle } from '@core/features/awards/types';
import type { LeaseOption, LeaseRenewalOption } from '@core/features/lease-management/types';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { LeaseRenewalStatus } from './statuses';

/**
 * Both fields are missing until something is picked, and passing undefined to a setter clears the
 * pick again.
 */
interface Choice<Option> {
  selectedOption?: Option;
  selectedBundle?: AwardBundle;
}

/** What the member has just told their property. Some take a while to list it, and the reload after it may fail. */
interface RenewalAnswer {
  campaignOfferEventId: string;
  status: LeaseRenewalStatus;
}

/**
 * `name` prefixes the action types, as in 'lease-renewal/setRenewalAnswer', while `reducerPath` is
 * the key of the slice in the state.
 */
const leaseRenewalSlice = createSlice({
  name: 'lease-renewal',
  reducerPath: 'leaseRenewal',
  initialState: {} as Choice<LeaseRenewalOption> & {
    selectedLeaseId?: string;
    /** By the offer's campaignOfferEventId. */
    answers?: Record<string, LeaseRenewalStatus>;
  },
  reducers: {
    setRenewalSelectedOption(state, { payload }: PayloadAction<LeaseRenewalOption | undefined>) {
      state.selectedOption = payload;
    },
    setRenewalSelectedBundle(state, { payload }: PayloadAction<AwardBundle | undefined>) {
      state.selectedBundle = payload;
    },
    setRenewalSelectedLeaseId(state, { payload }: PayloadAction<string | undefined>) {
      state.selectedLeaseId = payload;
    },
    setRenewalAnswer(state, { payload }: PayloadAction<RenewalAnswer>) {
      // Spreading undefined adds nothing, so the first answer needs no prepared record. A second
      // answer to the same offer replaces the first, and those to other offers stay.
      state.answers = { ...state.answers, [payload.campaignOfferEventId]: payload.status };
    },
  },
});

/**
 * Separate from the renewal slice, so a bundle picked for a new lease leaves the one picked for a
 * renewal alone.
 */
const newLeaseSlice = createSlice({
  name: 'new-lease',
  reducerPath: 'newLease',
  initialState: {} as Choice<LeaseOption>,
  reducers: {
    setNewLeaseSelectedOption(state, { payload }: PayloadAction<LeaseOption | undefined>) {
      state.selectedOption = payload;
    },
    setNewLeaseSelectedBundle(state, { payload }: PayloadAction<AwardBundle | undefined>) {
      state.selectedBundle = payload;
    },
  },
});

export const { setRenewalSelectedOption, setRenewalSelectedBundle, setRenewalSelectedLeaseId, setRenewalAnswer } =
  leaseRenewalSlice.actions;
export const { setNewLeaseSelectedOption, setNewLeaseSelectedBundle } = newLeaseSlice.actions;

const selectRenewal = registerSlice(leaseRenewalSlice, 'member');
const selectNewLease = registerSlice(newLeaseSlice, 'member');

export const selectLeaseRenewalSelectedOption = (state: RootState) => selectRenewal(state).selectedOption;
export const selectLeaseRenewalSelectedBundle = (state: RootState) => selectRenewal(state).selectedBundle;
export const selectLeaseRenewalSelectedLeaseId = (state: RootState) => selectRenewal(state).selectedLeaseId;
/**
 * Undefined, not an empty record, until the first answer is given.
 */
export const selectRenewalAnswers = (state: RootState) => selectRenewal(state).answers;
export const selectNewLeaseSelectedOption = (state: RootState) => selectNewLease(state).selectedOption;
export const selectNewLeaseSelectedBundle = (state: RootState) => selectNewLease(state).selectedBundle;
