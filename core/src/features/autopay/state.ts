import { homeChanged } from '@core/features/residence/actions';
import { getCurrentUnitAndDetails, NO_HOME } from '@core/features/residence/requests';
import { selectResidentUnit } from '@core/features/residence/selectors';
import type { ResidentUnit } from '@core/features/residence/types';
import {
  freshApiStatus,
  setZelkApiStatusError,
  setZelkApiStatusFulfilled,
  setZelkApiStatusLoading,
  type ZelkApiStatus,
} from '@core/features/store/api-status';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { formatDate } from '@core/services/time/date-pattern';
import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import {
  createAutopaymentByUser,
  disableAutopaymentById,
  findAutopaymentByUser,
  findAutopaymentsByUser,
  NO_AUTOPAY,
} from './requests';
import { readDayOfMonth, schedulingToday } from './schedule';
import type { AutopayConfig, AutopayProperty, PropertySettings } from './types';

export function extractPropertyParameters({ parameters }: PropertySettings = {}) {
  const isSet = (name: string) => parameters?.[name]?.value === true;
  const dueDates = parameters?.AUTOPAY_PAYMENT_DUE_DATE_LIST?.value;
  return {
    isAutopayAllowed: isSet('AUTOPAY_ALLOW_AUTOPAYMENTS'),
    percentageSplitAllowed: isSet('AUTOPAY_PERCENTAGE_SPLIT_ALLOWED'),
    autopayOptions: {
      autopayPayInFull: isSet('AUTOPAY_PAY_IN_FULL'),
      autopayPaymentDueDate: readDayOfMonth(parameters?.AUTOPAY_PAYMENT_DUE_DATE?.value) ?? 0,
      autopayPaymentDueDates: dueDates
        ? String(dueDates)
            .split(',')
            .flatMap((day) => readDayOfMonth(day) ?? [])
        : undefined,
      autopayRequirePaymentOnDueDate: isSet('AUTOPAY_REQUIRE_PAYMENT_ON_DUE_DATE'),
    },
  };
}

export interface AutopayState extends ReturnType<typeof extractPropertyParameters> {
  /** Of the latest `loadAutopay`, which includes the home. */
  loading: boolean;
  fetchError: boolean;
  autopayList: ZelkApiStatus<AutopayConfig[]>;
  /** `data` is absent until it is known, which is not the same as having no autopay. */
  currentAutopayConfig: ZelkApiStatus<AutopayConfig>;
  /** Only this read's response is stored: an older one may predate a save, a turn-off or a change of home. */
  currentRequestId?: string;
  /** YYYY-MM-DD, when the member last saved the current home's autopay on this device. It no longer runs on that day. */
  savedOn?: string;
  propertySettings: ZelkApiStatus<PropertySettings>;
  /** The properties of the autopays in the list. */
  propertyIdToDetailsMap: Record<string, AutopayProperty>;
  /** How the current property lets a household split by percentage; absent if it doesn't. */
  autopayPercentageConfig?: { mustTotal100: boolean };
  useZelkCash: boolean;
}

export const initialState: AutopayState = {
  loading: false,
  fetchError: false,
  autopayList: { ...freshApiStatus(), data: [] },
  currentAutopayConfig: freshApiStatus(),
  propertySettings: freshApiStatus(),
  propertyIdToDetailsMap: {},
  ...extractPropertyParameters(),
  useZelkCash: true,
};

export function updateCurrentAutopayAndSyncList(state: AutopayState, config: AutopayConfig) {
  setZelkApiStatusFulfilled(state.currentAutopayConfig, config);
  state.currentRequestId = undefined;
  const list = state.autopayList.data;
  if (!list) return;
  const index = list.findIndex(({ id }) => id === config.id);
  list[index === -1 ? list.length : index] = config;
}

const settingsOf = (unit: ResidentUnit = {}): PropertySettings => ({
  unitUuid: unit.uuid,
  parameters: unit.parameters,
  inNetwork: unit.inNetwork,
  propertyManagerPaymentMethod: unit.propertyManagerPaymentMethod,
});

interface LoadConfig {
  state: RootState;
  extra: ThunkExtra;
  rejectValue: ZelkErrorDetails;
}

/** Loads the autopay and its property's rules. The home comes first, because it decides which service to ask. */
export const loadAutopay = createAsyncThunk<AutopayConfig, void, LoadConfig>(
  'autopay/loadAutopay',
  async (_, { dispatch, getState, rejectWithValue }) => {
    if (!selectResidentUnit(getState())) {
      const home = await dispatch(getCurrentUnitAndDetails());
      if (getCurrentUnitAndDetails.rejected.match(home) && home.payload?.code !== NO_HOME) {
        return rejectWithValue(home.payload ?? format(home.error));
      }
    }
    dispatch(autopaySlice.actions.setPropertySettings(settingsOf(selectResidentUnit(getState()))));
    const found = await dispatch(findAutopaymentByUser());
    return findAutopaymentByUser.fulfilled.match(found)
      ? found.payload
      : rejectWithValue(found.payload ?? format(found.error));
  },
);

export const autopaySlice = createSlice({
  name: 'autopay',
  initialState,
  reducers: {
    resetAutopayState: () => initialState,
    setUseZelkCash(state, { payload }: PayloadAction<boolean>) {
      state.useZelkCash = payload;
    },
    setPropertySettings(state, { payload }: PayloadAction<PropertySettings>) {
      if (payload.unitUuid !== state.propertySettings.data?.unitUuid) state.currentAutopayConfig = freshApiStatus();
      setZelkApiStatusFulfilled(state.propertySettings, payload);
      Object.assign(state, extractPropertyParameters(payload));
      const mustTotal100 = payload.parameters?.AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100?.value === true;
      state.autopayPercentageConfig = mustTotal100 || state.percentageSplitAllowed ? { mustTotal100 } : undefined;
    },
  },
  extraReducers: (builder) =>
    builder
      // The list is of all homes.
      .addCase(homeChanged, ({ autopayList, propertyIdToDetailsMap }) => ({
        ...initialState,
        autopayList,
        propertyIdToDetailsMap,
      }))
      .addCase(loadAutopay.pending, (state) => {
        state.loading = true;
        state.fetchError = false;
      })
      .addCase(loadAutopay.fulfilled, (state) => {
        state.loading = false;
      })
      .addCase(loadAutopay.rejected, (state) => {
        state.loading = false;
        state.fetchError = true;
      })
      .addCase(findAutopaymentByUser.pending, (state, { meta }) => {
        setZelkApiStatusLoading(state.currentAutopayConfig);
        state.currentRequestId = meta.requestId;
      })
      .addCase(findAutopaymentByUser.fulfilled, (state, { payload, meta }) => {
        if (state.currentRequestId === meta.requestId) setZelkApiStatusFulfilled(state.currentAutopayConfig, payload);
      })
      .addCase(findAutopaymentByUser.rejected, (state, { payload, meta }) => {
        if (state.currentRequestId === meta.requestId) setZelkApiStatusError(state.currentAutopayConfig, payload);
      })
      .addCase(createAutopaymentByUser.fulfilled, (state, { payload }) => {
        updateCurrentAutopayAndSyncList(state, payload);
        state.savedOn = formatDate(schedulingToday(), 'YYYY-MM-DD');
      })
      .addCase(findAutopaymentsByUser.pending, (state) => setZelkApiStatusLoading(state.autopayList))
      .addCase(findAutopaymentsByUser.fulfilled, (state, { payload }) => {
        setZelkApiStatusFulfilled(state.autopayList, payload);
        for (const { property } of payload) if (property) state.propertyIdToDetailsMap[property.id] = property;
      })
      .addCase(findAutopaymentsByUser.rejected, (state, { payload }) => {
        setZelkApiStatusError(state.autopayList, payload);
      })
      // A reload follows, but the autopay must not read as on if that fails.
      .addCase(disableAutopaymentById.fulfilled, (state, { meta }) => {
        state.autopayList.data = state.autopayList.data?.filter(({ id }) => id !== meta.arg);
        if (state.currentAutopayConfig.data?.id !== meta.arg) return;
        setZelkApiStatusFulfilled(state.currentAutopayConfig, NO_AUTOPAY);
        state.currentRequestId = undefined;
      }),
});

export const { resetAutopayState, setUseZelkCash } = autopaySlice.actions;
export const selectAutopayState = registerSlice(autopaySlice, 'member');
