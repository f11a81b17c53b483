import { useHomeQuery } from '@core/features/residence/use-home-query';
import { useProperty } from '@core/features/residence/use-property';
import { useAppDispatch } from '@core/features/store/hooks';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { CheckoutSettings, PaymentHome } from './types';

type UnitType = CheckoutSettings['unitType'];
type Change = { unitUuid: string } & (
  | { method: 'put'; kind: PaymentHome; unitType?: UnitType }
  | { method: 'delete'; kind?: PaymentHome; unitType?: undefined }
);

const request = { auth: true, svc: Svc.Payment };
const settingsSchema = s.object({
  unitType: s.optional(s.string),
  paymentMethods: s.withDefault(s.array(s.string), []),
});
const changedSchema = s.object({ unitType: s.optional(s.string), paymentMethods: s.array(s.string) });

export const checkoutSettingsApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['CheckoutSettings'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getCheckoutSettings: build.query<CheckoutSettings, string>({
        query: (unitUuid) => ({
          ...request,
          method: 'get',
          url: path`/unit/${unitUuid}/checkout-settings`,
          schema: settingsSchema,
        }),
        providesTags: ['CheckoutSettings'],
      }),
      changeCheckoutSettings: build.mutation<CheckoutSettings | null, Change>({
        query: ({ unitUuid, method, kind, unitType }) => ({
          ...request,
          method,
          url: kind ? path`/unit/${unitUuid}/checkout-settings/${kind}` : path`/unit/${unitUuid}/checkout-settings`,
          body: unitType && { unitType },
          schema: s.orElse(changedSchema, null),
        }),
        // A change whose response was lost may still have been made.
        invalidatesTags: (_, error) => (error ? ['CheckoutSettings'] : []),
      }),
    }),
  });

/** The ways to pay that the current home has set up. A change resolves once the list shows it, or rejects. */
export function useCheckoutSettings() {
  const dispatch = useAppDispatch();
  const { unitUuid = '', inNetwork, isRental } = useProperty();
  const query = checkoutSettingsApi.useGetCheckoutSettingsQuery(unitUuid, {
    skip: !unitUuid || inNetwork,
    refetchOnFocus: true,
  });
  const settingsQuery = useHomeQuery(unitUuid, query);
  const [send, { isLoading: isMutating }] = checkoutSettingsApi.useChangeCheckoutSettingsMutation();

  async function change(request: Change) {
    const settings = await send(request).unwrap();
    const { endpoints, util } = checkoutSettingsApi;
    if (settings) await dispatch(util.upsertQueryData('getCheckoutSettings', unitUuid, settings));
    else await dispatch(endpoints.getCheckoutSettings.initiate(unitUuid, { forceRefetch: true, subscribe: false }));
  }

  return {
    checkoutSettings: query.currentData,
    isLoadingSettings: query.isFetching && !query.currentData,
    /** The record of a home outside the network doesn't say whether a landlord or a lender is paid for it. */
    isRental: isRental && query.currentData?.unitType !== 'MORTGAGE',
    /** For `QueryView`. */
    settingsQuery,
    isMutating,
    /** `unitType`: what a way that can pay either is set up for. */
    addCheckoutSetting: (kind: PaymentHome, unitType?: UnitType) => change({ unitUuid, method: 'put', kind, unitType }),
    deleteCheckoutSetting: (kind: PaymentHome) => change({ unitUuid, method: 'delete', kind }),
    deleteAllCheckoutSettings: () => change({ unitUuid, method: 'delete' }),
  };
}
