import { homeChanged } from '@core/features/residence/actions';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { createSlice, isAnyOf, type PayloadAction } from '@reduxjs/toolkit';
import { copyWithStructuralSharing } from '@reduxjs/toolkit/query';
import {
  connectToUnit,
  connectToUnitV2,
  disconnectUnit,
  disconnectUnitByUuid,
  getAllUnits,
  getMaskedContactDetails,
} from './actions';
import { isMaskedUnit } from './rules';
import type { PendingOonUnit, SwitcherUnit, UserUnit } from './types';

interface UnitConnectionState {
  units: UserUnit[];
  inNetworkUnits: SwitcherUnit[];
  outOfNetworkUnits: UserUnit[];
  showUnitSwitcher: boolean;
  hasDefaultConnection: boolean;
  /** Before the first response, an empty list says nothing. */
  hasLoadedUnits: boolean;
  isFetchingUnits: boolean;
  unitsFetchFailed: boolean;
  unitsError?: ZelkErrorDetails;
  /** Only the latest list is stored: an older one may predate a connection. */
  unitsRequestId?: string;
  isConnectingToUnit: boolean;
  isFetchingContacts: boolean;
  pendingOonUnits: PendingOonUnit[];
  /** Bumped at each change of home. As a `key`, it drops what components remember of the former one. */
  homeGeneration: number;
}

const initialState: UnitConnectionState = {
  units: [],
  inNetworkUnits: [],
  outOfNetworkUnits: [],
  showUnitSwitcher: false,
  hasDefaultConnection: false,
  hasLoadedUnits: false,
  isFetchingUnits: false,
  unitsFetchFailed: false,
  isConnectingToUnit: false,
  isFetchingContacts: false,
  pendingOonUnits: [],
  homeGeneration: 0,
};

const phasesOf = <Thunk extends { pending: unknown; fulfilled: unknown; rejected: unknown }>(thunk: Thunk) =>
  [thunk.pending, thunk.fulfilled, thunk.rejected] as [Thunk['pending'], Thunk['fulfilled'], Thunk['rejected']];

const unitConnectionSlice = createSlice({
  name: 'unitConnection',
  initialState,
  reducers: {
    setPendingOonUnits(state, { payload }: PayloadAction<PendingOonUnit[]>) {
      state.pendingOonUnits = payload;
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(homeChanged, (state) => {
        state.homeGeneration += 1;
        state.hasLoadedUnits = false;
      })
      .addCase(getAllUnits.pending, (state, { meta }) => {
        state.isFetchingUnits = true;
        state.unitsFetchFailed = false;
        state.unitsRequestId = meta.requestId;
      })
      .addCase(getAllUnits.rejected, (state, { payload, meta }) => {
        if (state.unitsRequestId !== meta.requestId) return;
        state.isFetchingUnits = false;
        state.unitsFetchFailed = true;
        state.unitsError = payload;
      })
      .addCase(getAllUnits.fulfilled, (state, { payload, meta }) => {
        if (state.unitsRequestId !== meta.requestId) return;
        state.isFetchingUnits = false;
        state.hasLoadedUnits = true;
        // Equal lists keep their identity, so readers don't render again.
        state.units = copyWithStructuralSharing(state.units, payload.combinedUnits);
        state.inNetworkUnits = copyWithStructuralSharing(state.inNetworkUnits, payload.inNetworkUnits);
        state.outOfNetworkUnits = copyWithStructuralSharing(state.outOfNetworkUnits, payload.outOfNetworkUnits);
        state.showUnitSwitcher = payload.shouldPresentSwitcherToUser ?? false;
        state.hasDefaultConnection = payload.combinedUnits.some(
          (entry) => 'defaultConnection' in entry && entry.defaultConnection === true,
        );
      })
      // A reload follows, but the home must not stay in the list if that fails.
      .addCase(disconnectUnitByUuid.fulfilled, (state, { meta }) => {
        const stays = (entry: UserUnit) => isMaskedUnit(entry) || entry.uuid !== meta.arg.unitUuid;
        state.units = state.units.filter(stays);
        state.inNetworkUnits = state.inNetworkUnits.filter(stays);
        state.outOfNetworkUnits = state.outOfNetworkUnits.filter(stays);
      })
      .addMatcher(isAnyOf(...phasesOf(connectToUnit), ...phasesOf(disconnectUnit)), (state, { meta }) => {
        state.isConnectingToUnit = meta.requestStatus === 'pending';
      })
      .addMatcher(isAnyOf(...phasesOf(connectToUnitV2)), (state, { meta }) => {
        if (meta.arg.blockUi !== false) state.isConnectingToUnit = meta.requestStatus === 'pending';
      })
      .addMatcher(isAnyOf(...phasesOf(getMaskedContactDetails)), (state, { meta }) => {
        state.isFetchingContacts = meta.requestStatus === 'pending';
      }),
});

export const { setPendingOonUnits } = unitConnectionSlice.actions;

export const selectUnitConnection = registerSlice(unitConnectionSlice, 'member');
export const selectUserUnits = (state: RootState) => selectUnitConnection(state).units;
export const selectHomeGeneration = (state: RootState) => selectUnitConnection(state).homeGeneration;
