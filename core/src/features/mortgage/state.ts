/*
 * Keeps what the mortgage screens share in the Redux store: the payment form, the last
 * confirmation, the selected home and `curity_id`. Changes go through the slice's actions, and
 * reads go through `selectMortgage`, on which the other selectors are built. The reducers assign
 * to `state` directly, which is fine only inside `createSlice`, where Immer turns the assignments
 * into an immutable update.
 */
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { SwitcherUnit } from '@core/features/unit-connection/types';
import { capitalizeName } from '@core/services/format/names';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { MortgagePaymentConfirmation, MortgagePaymentForm } from './types';

export interface MortgageState {
  mortgagePaymentForm: MortgagePaymentForm;
  lastPaymentConfirmation?: MortgagePaymentConfirmation;
  selectedMortgageUnit?: SwitcherUnit;
  curity_id?: string;
}

const initialState: MortgageState = { mortgagePaymentForm: { paymentAccountId: '', amountDueId: '' } };

const mortgageSlice = createSlice({
  name: 'mortgage',
  initialState,
  reducers: {
    setMortgagePaymentForm(state, { payload }: PayloadAction<Partial<MortgagePaymentForm>>) {
      // A shallow merge: fields missing from the payload keep their value, while a field passed as
      // undefined overwrites the old one.
      Object.assign(state.mortgagePaymentForm, payload);
    },
    mortgageFormBroughtBack(state, { payload }: PayloadAction<MortgagePaymentForm>) {
      // Replaces the whole form instead of merging, so no field of the current one is left behind.
      state.mortgagePaymentForm = payload;
    },
    setLastPaymentConfirmation(state, { payload }: PayloadAction<MortgagePaymentConfirmation | undefined>) {
      // Dispatching undefined clears the confirmation; the setters for the home and `curity_id`
      // work the same way.
      state.lastPaymentConfirmation = payload;
    },
    setSelectedMortgageUnit(state, { payload }: PayloadAction<SwitcherUnit | undefined>) {
      state.selectedMortgageUnit = payload;
    },
    setCurityId(state, { payload }: PayloadAction<string | undefined>) {
      state.curity_id = payload;
    },
  },
});

export const {
  setMortgagePaymentForm,
  mortgageFormBroughtBack,
  setLastPaymentConfirmation,
  setSelectedMortgageUnit,
  setCurityId,
} = mortgageSlice.actions;

export const selectMortgage = registerSlice(mortgageSlice, 'member');
export const selectMortgagePaymentForm = (state: RootState) => selectMortgage(state).mortgagePaymentForm;
export const selectLastPaymentConfirmation = (state: RootState) => selectMortgage(state).lastPaymentConfirmation;
export const selectCurityId = (state: RootState) => selectMortgage(state).curity_id;
export const selectMortgageUnit = (state: RootState) => selectMortgage(state).selectedMortgageUnit;
/**
 * With no home selected, `capitalizeName` receives undefined, so it has to accept that.
 */
export const selectBorrowerName = (state: RootState) => capitalizeName(selectMortgageUnit(state)?.residentName);
