import { homeChanged } from '@core/features/residence/actions';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { DAY_MS } from '@core/services/time/durations';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from './hooks';
import { registerSlice } from './registry';
import type { RootState } from './slices';

type Values = Record<string, unknown>;

export const initialState: { drafts: Record<string, Values> } = { drafts: {} };

const RIDE_INVITATION = 'ride_invitation:';

function dropDrafts(drafts: Record<string, Values>, start: string) {
  for (const formKey of Object.keys(drafts)) if (formKey.startsWith(start)) delete drafts[formKey];
}

const formDrafts = createSlice({
  name: 'formDrafts',
  initialState,
  reducers: {
    /** Replaces an earlier draft whole. */
    saveFormDraft(state, { payload }: PayloadAction<{ formKey: string; values: Values }>) {
      state.drafts[payload.formKey] = payload.values;
    },
    clearFormDraft(state, { payload }: PayloadAction<{ formKey: string }>) {
      delete state.drafts[payload.formKey];
    },
    /** The same for all whose keys begin with this. */
    clearFormDrafts: ({ drafts }, { payload: start }: PayloadAction<string>) => dropDrafts(drafts, start),
  },
  extraReducers: (builder) =>
    // "Home" in the draft of a ride is the former one.
    builder.addCase(homeChanged, ({ drafts }) => dropDrafts(drafts, RIDE_INVITATION)),
});

// A draft holds where somebody lives, so it ends with the session.
const selectState = registerSlice(formDrafts, 'member');

export const { saveFormDraft, clearFormDraft, clearFormDrafts } = formDrafts.actions;

export const selectFormDrafts = createSelector([selectState], ({ drafts }) => drafts);
export const selectFormDraft =
  (formKey: string) =>
  (state: RootState): Values | undefined =>
    selectFormDrafts(state)[formKey];

/** What a form held when the member left it, while the app runs. */
export function useFormDraft<Draft extends Values = Values>(formKey: string) {
  const dispatch = useAppDispatch();
  return {
    draft: useSelector(selectFormDraft(formKey)) as Draft | undefined,
    save: (values: Draft) => void dispatch(saveFormDraft({ formKey, values })),
    clear: () => void dispatch(clearFormDraft({ formKey })),
  };
}

/**
 * What the member chose in a checkout, while they look elsewhere in the app. `formKey` names what is paid for. Clear it in
 * the submission's `onAccepted`: the next purchase starts anew. So does one a day later, as the app may stay open that long:
 * the ride that a member looks at then isn't for the passenger of the one they left.
 */
export function useKeptChoice<Choice>(formKey: string, initial: Choice) {
  const { draft, save } = useFormDraft<{ choice: Choice; chosenAt: number }>(formKey);
  // Of this screen's own, so that nothing changes on it when another purchase of the kind is paid.
  const [choice, setChoice] = useState(() =>
    draft && getCurrentTimestamp() - draft.chosenAt < DAY_MS ? draft.choice : initial,
  );
  return {
    choice,
    /** For what the checkout itself changes, such as a card that is gone. */
    adjust: setChoice,
    choose(chosen: Choice) {
      setChoice(chosen);
      save({ choice: chosen, chosenAt: getCurrentTimestamp() });
    },
  };
}

/** At the start of the keys of what is kept of a ride: its form with each provider, and the card. */
const getRideKey = (rideshareOfferCode: string) => `${RIDE_INVITATION}${rideshareOfferCode}:`;

export const getFormDraftKey = ({ provider, rideshareOfferCode }: { provider: string; rideshareOfferCode: string }) =>
  `${getRideKey(rideshareOfferCode)}${provider}`;

/** Dispatch it once the ride is booked. */
export const forgetRide = (rideshareOfferCode: string) => clearFormDrafts(getRideKey(rideshareOfferCode));
