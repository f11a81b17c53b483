import { selectResidentUnit } from '@core/features/residence/selectors';
import type { ResidentUnit } from '@core/features/residence/types';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import {
  getRentReportingHistory,
  getRentReportingRecords,
  removeRentReportingRecord,
  submitRentReportingForm,
  updateRentReportingRecord,
} from './requests';
import type { HistoryEntry, RentReportingForm, RentReportingRecord } from './types';

type LoadStatus = 'loading' | 'loaded' | 'failed';

interface RentReportingState {
  records: RentReportingRecord[];
  isEnrolled: boolean;
  /** Stays "loaded" through later refreshes, failed ones too. */
  status: LoadStatus;
  error?: ZelkErrorDetails;
  /** The read whose answer counts: none that began before the latest change knows of it. */
  recordsRequestId?: string;
  currentEnrollmentId?: string;
  form?: RentReportingForm;
  history: HistoryEntry[];
  historyStatus: LoadStatus;
  historyError?: ZelkErrorDetails;
  /** The enrollment that `history` belongs to. */
  historyId?: string;
}

export const needsVerification = ({ enrollmentStatus }: RentReportingRecord) =>
  enrollmentStatus === 'PAYMENT_VERIFICATION_REQUIRED';

const initialState: RentReportingState = {
  records: [],
  isEnrolled: false,
  status: 'loading',
  history: [],
  historyStatus: 'loading',
};

export const rentReportingSlice = createSlice({
  name: 'rentReporting',
  initialState,
  reducers: {
    setRentReportingForm(state, { payload }: PayloadAction<RentReportingForm>) {
      state.form = payload;
    },
    /** One that has been removed meanwhile can't come back. */
    setCurrentEnrollmentId(state, { payload }: PayloadAction<string | undefined>) {
      if (state.records.some(({ id }) => id === payload)) state.currentEnrollmentId = payload;
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(getRentReportingRecords.pending, (state, { meta }) => {
        state.recordsRequestId = meta.requestId;
        if (state.status === 'failed') state.status = 'loading';
      })
      .addCase(getRentReportingRecords.fulfilled, (state, { payload, meta }) => {
        if (state.status === 'loaded' && state.recordsRequestId !== meta.requestId) return;
        state.records = payload.records;
        state.isEnrolled = payload.isEnrolled;
        state.status = 'loaded';
        if (!payload.records.some(({ id }) => id === state.currentEnrollmentId)) {
          // A link to the verification names no lease.
          state.currentEnrollmentId = (payload.records.find(needsVerification) ?? payload.records[0])?.id;
        }
      })
      .addCase(getRentReportingRecords.rejected, (state, { payload }) => {
        state.error = payload;
        if (state.status === 'loading') state.status = 'failed';
      })
      .addCase(submitRentReportingForm.fulfilled, (state, { payload, meta }) => {
        state.recordsRequestId = undefined;
        state.isEnrolled = true;
        const { id } = payload;
        // Without its id, the enrollment shows once the records are read again.
        if (!id) return;
        state.records = [{ ...meta.arg, ...payload, id }, ...state.records.filter((record) => record.id !== id)];
        state.currentEnrollmentId = id;
      })
      // The enrollments are read again as well, but that may fail, and the next edit starts from these.
      .addCase(updateRentReportingRecord.fulfilled, (state, { meta }) => {
        state.recordsRequestId = undefined;
        state.records = state.records.map((record) => (record.id === meta.arg.id ? meta.arg : record));
      })
      .addCase(removeRentReportingRecord.fulfilled, (state, { meta }) => {
        state.recordsRequestId = undefined;
        state.records = state.records.filter(({ id }) => id !== meta.arg);
        state.isEnrolled = state.records.some(({ enrollmentStatus }) => enrollmentStatus !== 'COMPLETED');
        state.currentEnrollmentId = state.records[0]?.id;
      })
      .addCase(getRentReportingHistory.pending, (state, { meta }) => {
        if (state.historyId === meta.arg && state.historyStatus === 'loaded') return;
        state.historyId = meta.arg;
        state.history = [];
        state.historyStatus = 'loading';
      })
      .addCase(getRentReportingHistory.fulfilled, (state, { payload, meta }) => {
        if (state.historyId !== meta.arg) return;
        state.history = payload.history ?? [];
        state.historyStatus = 'loaded';
      })
      .addCase(getRentReportingHistory.rejected, (state, { payload, meta }) => {
        if (state.historyId !== meta.arg || state.historyStatus !== 'loading') return;
        state.historyStatus = 'failed';
        state.historyError = payload;
      }),
});

export const { setRentReportingForm, setCurrentEnrollmentId } = rentReportingSlice.actions;

export const selectRentReporting = registerSlice(rentReportingSlice, 'member');

export const selectRentReportingRecords = (state: RootState) => selectRentReporting(state).records;
export const selectIsEnrolledInRentReporting = (state: RootState) => selectRentReporting(state).isEnrolled;

/** What a lease and the home's record spell alike, unlike the street. Either may lack a part of it. */
function readNumbers({ street, unit, zip }: { street?: string; unit?: string; zip?: string }) {
  // The floor may follow: "4B, Fl 4".
  const door = unit?.match(/\d+\W?[a-z]?(?=\W*(fl(oor)?\W*\d+)?$)/i)?.[0];
  return [street?.match(/\d+/)?.[0], door?.replace(/\W/, '').toUpperCase(), zip?.match(/\d+/)?.[0]];
}

/** An enrollment covers one lease. It is taken to be that of the home, or the current one, unless its address says otherwise. */
export function selectIsHomeReported(
  state: RootState,
  { lineOne, name, zip }: Pick<ResidentUnit, 'lineOne' | 'name' | 'zip'> = selectResidentUnit(state) ?? {},
) {
  const home = readNumbers({ street: lineOne, unit: name, zip });
  const open = selectRentReportingRecords(state).filter(({ enrollmentStatus }) => enrollmentStatus !== 'COMPLETED');
  const isElsewhere = ({ streetAddress, streetAddress2, zipCode }: RentReportingRecord) =>
    readNumbers({ street: streetAddress, unit: streetAddress2, zip: zipCode }).some(
      (part, index) => part !== undefined && home[index] !== undefined && part !== home[index],
    );
  return selectIsEnrolledInRentReporting(state) && !(open.length > 0 && open.every(isElsewhere));
}

export const selectCurrentEnrollmentId = (state: RootState) => selectRentReporting(state).currentEnrollmentId;

export function selectCurrentRentReportingRecord(state: RootState) {
  const { records, currentEnrollmentId } = selectRentReporting(state);
  return records.find(({ id }) => id === currentEnrollmentId);
}
