import { selectResidentUnit } from '@core/features/residence/selectors';
import { registerQueryService } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { selectUserId } from '@core/features/user/selectors';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { adaptAutopayConfigToLegacy, adaptAutopayListConfigToLegacy, mapLegacyMethodToCorvanta } from './adapters';
import type { AutopayConfig, AutopayRequest, CorvantaAutopayConfig, CorvantaAutopayRequest } from './types';

interface ActionConfig {
  state: RootState;
  extra: ThunkExtra;
  rejectValue: ZelkErrorDetails;
}

export const NO_AUTOPAY: AutopayConfig = {
  payInFull: false,
  payRemainderEnabledOnLease: true,
  percentageAllocatedForLease: 0,
  status: 'INACTIVE',
};

const POINTS_NOT_SUPPORTED: ZelkErrorDetails = {
  code: 'AUTOPAY_POINTS_NOT_SUPPORTED',
  status: 422,
  message: 'Points can’t be applied to autopay at your property. You can use them on a one-time payment.',
  humanReadableMessage: true,
};

const configSchema = s.object<AutopayConfig>({
  status: s.string,
  paymentDayOfMonth: s.optional(s.number),
  amount: s.optional(s.number),
  percentageOfBalance: s.optional(s.number),
  nextProcessingDate: s.dispensable(s.dateString),
  lastPaymentDate: s.dispensable(s.dateString),
});

const PAYMENT_SERVICE = { url: '/payment/autopay', auth: true };
const tagsOf = (operationId: string) => ({ operationId, path: PAYMENT_SERVICE.url, svc: Svc.Payment });

export function getAutopayConfigFromState(state: RootState) {
  const unit = selectResidentUnit(state);
  return {
    corvantaAutopayEnabled: unit?.parameters?.CORVANTA_AUTOPAY_ENABLED?.value === true,
    leaseId: unit?.leaseId,
    residentId: unit?.residentId,
  };
}

/** The lease under which the Corvanta service stores the current home's autopay; absent if the payment service does. */
export function selectCorvantaLeaseId(state: RootState) {
  const { corvantaAutopayEnabled, leaseId } = getAutopayConfigFromState(state);
  return corvantaAutopayEnabled && leaseId ? leaseId : undefined;
}

/** Sets up the member's autopay or replaces it, so sending it twice is harmless. */
export const createAutopaymentByUser = createAsyncThunk<AutopayConfig, AutopayRequest, ActionConfig>(
  'autopay/createAutopaymentByUser',
  async (body, { dispatch, getState, extra, rejectWithValue }) => {
    const leaseId = selectCorvantaLeaseId(getState());
    if (!leaseId) {
      try {
        return configSchema(
          (await extra.fetcher.post({ ...PAYMENT_SERVICE, forHomeOnScreen: true, body: { ...body } })).data,
        );
      } catch (err) {
        extra.handleError({ err, tags: tagsOf('createAutopaymentByUser') });
        return rejectWithValue(format(err));
      }
    }

    // This service has no field for points, so the save would succeed without them.
    if (body.payWithPointsStrategy && body.payWithPointsStrategy !== 'DISABLED') {
      return rejectWithValue(POINTS_NOT_SUPPORTED);
    }
    const { data, error } = await dispatch(
      autopayApi.endpoints.createAutopayConfig.initiate(
        {
          leaseId,
          autopayMethodType: mapLegacyMethodToCorvanta(body.autopaymentMethod),
          paymentDayOfMonth: body.paymentDayOfMonth ?? 1,
          payInFull: body.payInFull,
          amount: body.amount,
          percentageOfBalance: body.percentageOfBalance,
          bankAccountId: body.bankAccountId,
          thirdPartyCreditCardId: body.thirdPartyCreditCardId,
          useZelkCash: body.useZelkCash,
          residentId: getAutopayConfigFromState(getState()).residentId,
        },
        { track: false },
      ),
    );
    return data ? adaptAutopayConfigToLegacy(data) : rejectWithValue(format(error));
  },
);

/** The autopay of the current home, which must have been loaded; an "INACTIVE" record when there is none. */
export const findAutopaymentByUser = createAsyncThunk<AutopayConfig, void, ActionConfig>(
  'autopay/findAutopaymentByUser',
  async (_, { dispatch, getState, extra, rejectWithValue }) => {
    const leaseId = selectCorvantaLeaseId(getState());
    if (!leaseId) {
      try {
        return configSchema((await extra.fetcher.get(PAYMENT_SERVICE)).data);
      } catch (err) {
        extra.handleError({ err, tags: tagsOf('findAutopaymentByUser') });
        return rejectWithValue(format(err));
      }
    }

    const { data, error } = await dispatch(
      autopayApi.endpoints.listAutopayConfigs.initiate({ leaseId }, { forceRefetch: true, subscribe: false }),
    );
    // After a failure `data` is still the previous response.
    if (error || !data) return rejectWithValue(format(error));
    const records = data.filter(({ zelkMemberId }) => zelkMemberId === selectUserId(getState()));
    // One that was turned off may stay in the list, with the status of the roommates' that go on.
    const own =
      records.find(({ status }) => status !== 'INACTIVE') ??
      records.find(({ autopayGroupStatus }) => autopayGroupStatus === undefined);
    return own ? adaptAutopayListConfigToLegacy(own) : NO_AUTOPAY;
  },
);

/** The member's autopays for all of their homes, on both services. */
export const findAutopaymentsByUser = createServiceAction<AutopayConfig[]>('autopay/findAutopaymentsByUser', () => ({
  method: 'get',
  url: '/payment/autopayments',
  auth: true,
  svc: Svc.Payment,
  operationId: 'findAutopaymentsByUser',
  schema: s.array(configSchema),
}));

/** The payment service takes the ids of its list, whichever service stores the autopay. */
export const disableAutopaymentById = createServiceAction<unknown, string>('autopay/disableAutopaymentById', (id) => ({
  method: 'delete',
  url: path`/payment/autopay/${id}`,
  auth: true,
  svc: Svc.Payment,
  operationId: 'disableAutopaymentById',
}));

const propertyConfigSchema = s.object<CorvantaAutopayConfig>({
  id: s.string,
  zelkMemberId: s.string,
  paymentDayOfMonth: s.nullable(s.number),
  amount: s.nullable(s.number),
  percentageOfBalance: s.nullable(s.number),
  status: s.nullable(s.string),
});

/** A record without `autopayGroupStatus` is active; one in which it is null has the status of its own. */
const PROPERTY_REQUEST = { url: '/property/rentals/autopay', auth: true, svc: Svc.CorvantaProperty, keepsNulls: true };

/** The Corvanta autopay service, which keeps one autopay for each member of a household. */
export const autopayApi = createApi({
  reducerPath: 'autopayApi',
  baseQuery,
  tagTypes: ['AutopayConfigs'],
  endpoints: (build) => ({
    listAutopayConfigs: build.query<CorvantaAutopayConfig[], { leaseId: string }>({
      query: (params) => ({ ...PROPERTY_REQUEST, method: 'get', params, schema: s.array(propertyConfigSchema) }),
      providesTags: ['AutopayConfigs'],
    }),
    createAutopayConfig: build.mutation<CorvantaAutopayConfig, CorvantaAutopayRequest>({
      query: (body) => ({
        ...PROPERTY_REQUEST,
        method: 'post',
        forHomeOnScreen: true,
        body: { ...body },
        schema: propertyConfigSchema,
      }),
      // Also after a refusal: a roommate may have taken the share in the meantime.
      invalidatesTags: ['AutopayConfigs'],
    }),
  }),
});

registerQueryService(autopayApi);

export const { useListAutopayConfigsQuery } = autopayApi;
