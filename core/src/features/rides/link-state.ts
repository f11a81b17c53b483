/*
 * Keeps what the app knows of the member's Lyft link, together with the state of the linking
 * sheet. The status action drives the loading and error flags, while the link action only drives
 * `isConnectingAccount`. A successful status read sets `connectionStatus`, whether it came from
 * the action or from the cached query. The sheet's state changes only when
 * `setRideshareModalState` is dispatched.
 */
import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { getLyftLinkingStatus, type LyftLinkStatus, linkLyftAccount, lyftLinkApi } from './link-requests';

/** What the linking sheet shows. The last two are also the error codes of a refused link request. */
export type RideshareModalState =
  'UNLINKED' | 'PENDING' | 'LINKED' | 'ACCOUNT_ALREADY_LINKED' | 'ACCOUNT_DOES_NOT_EXIST';

export interface RideshareState {
  lyft: {
    id: 'lyft';
    connectionStatus: 'LINKED' | 'UNLINKED';
    isLoading: boolean;
    /** The last read failed; `connectionStatus` is what was known before. */
    hasError: boolean;
  };
  /**
   * True only while a link request is under way; its end, good or bad, leaves `connectionStatus`
   * alone, so a new status has to be read afterwards.
   */
  isConnectingAccount: boolean;
  modalState: RideshareModalState;
}

export const initialState: RideshareState = {
  lyft: { id: 'lyft', connectionStatus: 'UNLINKED', isLoading: false, hasError: false },
  isConnectingAccount: false,
  modalState: 'UNLINKED',
};

const toConnectionStatus = ({ isLinked }: LyftLinkStatus) => (isLinked ? 'LINKED' : 'UNLINKED');

const rideshareSlice = createSlice({
  name: 'rideshare',
  initialState,
  reducers: {
    setRideshareModalState(state, { payload }: PayloadAction<RideshareModalState>) {
      state.modalState = payload;
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(getLyftLinkingStatus.pending, ({ lyft }) => {
        lyft.isLoading = true;
        lyft.hasError = false;
      })
      .addCase(getLyftLinkingStatus.fulfilled, ({ lyft }, { payload }) => {
        lyft.isLoading = false;
        lyft.connectionStatus = toConnectionStatus(payload);
      })
      .addCase(getLyftLinkingStatus.rejected, ({ lyft }) => {
        lyft.isLoading = false;
        lyft.hasError = true;
      })
      .addCase(linkLyftAccount.pending, (state) => {
        state.isConnectingAccount = true;
      })
      .addCase(linkLyftAccount.fulfilled, (state) => {
        state.isConnectingAccount = false;
      })
      .addCase(linkLyftAccount.rejected, (state) => {
        state.isConnectingAccount = false;
      })
      .addMatcher(lyftLinkApi.endpoints.getLyftStatus.matchFulfilled, ({ lyft }, { payload }) => {
        // Keeps the slice in step with the cached query. The loading and error flags stay as they
        // are, since they follow the action. Redux Toolkit requires matchers to come after the
        // `addCase` calls.
        lyft.connectionStatus = toConnectionStatus(payload);
      }),
});

export const { setRideshareModalState } = rideshareSlice.actions;

export const rideshareSelector = registerSlice(rideshareSlice, 'member');
