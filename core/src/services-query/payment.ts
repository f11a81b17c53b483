import { feeScheduleRequest, patiently } from '@core/features/payment/requests';
import type { CheckShippingFee } from '@core/features/payment/types';
import type { FeeSchedule } from '@core/features/payment-fees/types';
import * as s from '@core/services/network/schema';
import { Svc } from './svc';
import { zelkApiSlice } from './zelk-api';

const checkFeesSchema = s.array(s.object<CheckShippingFee>({ mailType: s.string, fee: s.number }));

export const paymentApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getRentFeeSchedule: build.query<FeeSchedule, { chargeAmount: number }>({
      query: ({ chargeAmount }) => ({
        method: 'get',
        ...feeScheduleRequest(chargeAmount),
        ...patiently,
        svc: Svc.Payment,
      }),
    }),
    getCheckShippingFeeSchedule: build.query<CheckShippingFee[], void>({
      query: () => ({
        method: 'get',
        url: '/payment/check/fee',
        auth: true,
        svc: Svc.Payment,
        schema: checkFeesSchema,
      }),
    }),
  }),
});

export const { useGetRentFeeScheduleQuery, useGetCheckShippingFeeScheduleQuery } = paymentApi;
