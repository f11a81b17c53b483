import type { LeaseResidents } from '@core/features/awards/types';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { getEscrowAccounts, getResidentConnections } from './requests';
import { extractPointAccounts, extractPointAccountsWithoutMerging } from './rules';
import type { Escrow, PointSplitForm, SplitType } from './types';

interface OwnerIssuedPointsState {
  /** The member has an escrow account. */
  isFeatureActive: boolean;
  escrow: Escrow & { isAccountsLoading: boolean; isAccountsError: boolean; accountsFailure?: unknown };
  residence: { units: Record<string, LeaseResidents> };
  equalSplitForm?: PointSplitForm;
  manualSplitForm?: PointSplitForm;
  activeSplitType: SplitType;
  /** By resident: which of several accounts gets the points, whichever way they are divided. */
  chosenAccounts: Record<string, string>;
}

const initialState: OwnerIssuedPointsState = {
  isFeatureActive: false,
  escrow: {
    accounts: [],
    userChoices: [],
    campaignOffers: [],
    awardHistory: [],
    isAccountsLoading: true,
    isAccountsError: false,
  },
  residence: { units: {} },
  activeSplitType: 'equal-split',
  chosenAccounts: {},
};

const formName = (type: SplitType) => (type === 'manual-split' ? 'manualSplitForm' : 'equalSplitForm');

const slice = createSlice({
  name: 'ownerIssuedPoints',
  initialState,
  reducers: {
    setCurrentForm(state, { payload }: PayloadAction<PointSplitForm>) {
      state[formName(state.activeSplitType)] = payload;
    },
    setActiveSplitType(state, { payload }: PayloadAction<SplitType>) {
      state.activeSplitType = payload;
    },
    chooseAccount(state, { payload }: PayloadAction<{ residentId: string; zelkMemberId: string }>) {
      state.chosenAccounts[payload.residentId] = payload.zelkMemberId;
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(getEscrowAccounts.pending, ({ escrow }) => {
        escrow.isAccountsLoading = true;
        escrow.isAccountsError = false;
      })
      .addCase(getEscrowAccounts.fulfilled, (state, { payload }) => {
        state.escrow = { ...initialState.escrow, ...payload, isAccountsLoading: false };
        state.isFeatureActive = payload.accounts.length > 0;
      })
      .addCase(getEscrowAccounts.rejected, ({ escrow }, { payload, error }) => {
        escrow.isAccountsLoading = false;
        escrow.isAccountsError = true;
        escrow.accountsFailure = payload ?? error;
      })
      .addCase(getResidentConnections.fulfilled, ({ residence }, { payload, meta }) => {
        residence.units[meta.arg] = payload;
      }),
});

export const { setCurrentForm, setActiveSplitType, chooseAccount } = slice.actions;

const select = registerSlice(slice, 'member');

export const selectOwnerIssuedPointsFeatureFlag = (state: RootState) => select(state).isFeatureActive;
export const selectResidenceUnits = (state: RootState) => select(state).residence;
export const selectActiveSplitType = (state: RootState) => select(state).activeSplitType;
export const selectChosenAccounts = (state: RootState) => select(state).chosenAccounts;
export const selectEqualSplitForm = (state: RootState) => select(state).equalSplitForm;
export const selectManualSplitForm = (state: RootState) => select(state).manualSplitForm;
export const selectCurrentSplitForm = (state: RootState) => select(state)[formName(selectActiveSplitType(state))];
export const selectEscrowAccounts = createSelector(
  (state: RootState) => select(state).escrow,
  ({ isAccountsLoading, isAccountsError, accountsFailure, ...escrow }) => ({
    ...escrow,
    loading: isAccountsLoading,
    error: isAccountsError,
    failure: accountsFailure,
    claimablePointAccounts: extractPointAccounts(escrow.accounts),
    claimablePointAccountsV2: extractPointAccountsWithoutMerging(escrow.accounts),
  }),
);
