/*
 * Declares the merchant endpoints on the shared API slice, together with the schemas their answers
 * are checked against. A query function turns the hook's arguments into a request description, and
 * the schema named there decides what of the answer reaches callers. The nearby list and the
 * single entity share `merchantEntitySchema`, so both treat malformed details alike.
 */
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type {
  MerchantArgs,
  MerchantEntity,
  MerchantEntityData,
  MerchantRecord,
  NearbyMerchantsArgs,
  OpeningHours,
} from './types';

/**
 * A malformed detail is dropped, so one sloppy catalog entry can't fail a whole list. A missing one is no mismatch:
 * thousands of merchants would throw an error for each.
 */
const detail = <T>(schema: s.Schema<T>) => s.orElse(s.optional(schema), undefined);
const anyList = s.custom<unknown[]>('an array', Array.isArray);

/**
 * Checks the shape only: "9:30" and "11:00" pass, "11" and "11:00 AM" don't.
 */
const clockTime = s.custom<string>('a time', (value) => /^\d{1,2}:\d{2}$/.test(String(value)));
/**
 * A null day is valid and means closed. `hours` runs `isWeek` before this, so a list of six good
 * days is dropped as a whole.
 */
const days = s.array(s.nullable(s.object<OpeningHours>({ opens: clockTime, closes: clockTime })));
/** A day that is missing would be taken for one on which the place is closed. */
const isWeek = s.custom('seven days', (value) => Array.isArray(value) && value.length === 7);

/**
 * `id` and `category` aren't wrapped in `detail`, so an entity without them is a mismatch and not
 * merely incomplete.
 */
export const merchantEntitySchema = s.object<MerchantEntity>({
  id: s.string,
  entityData: s.object<MerchantEntityData>({
    category: s.string,
    latitude: detail(s.number),
    longitude: detail(s.number),
    priceRange: detail(s.string),
    averageRating: detail(s.number),
    additionalImages: detail(anyList),
    heroVideo: detail(s.object({ url: s.string })),
    hours: detail((value, path) => days(isWeek(value, path), path)),
    timeZone: detail(s.timeZone),
    childMerchantIds: detail(s.array(s.string)),
    metadata: detail(s.object({ availabilityProviders: detail(s.array(s.string)), amenities: detail(anyList) })),
  }),
});

/**
 * The coordinates may be missing, but unlike those of an entity a malformed one isn't replaced by
 * undefined.
 */
const merchantRecordSchema = s.object<MerchantRecord>({
  id: s.string,
  name: s.string,
  latitude: s.optional(s.number),
  longitude: s.optional(s.number),
});

interface NearbyMerchants {
  entities: MerchantEntity[];
}

const nearbySchema = s.object<NearbyMerchants>({ entities: s.withDefault(s.list(merchantEntitySchema), []) });

export const merchantsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** Public, because guests at a restaurant's checkout need it too. */
    getMerchant: build.query<MerchantRecord, MerchantArgs>({
      // False and undefined both leave the parameter out, so the service sees it only when it is
      // true.
      query: ({ merchantId, useCatalogId }) => ({
        method: 'get',
        url: path`/public/merchants/${merchantId}`,
        params: useCatalogId ? { useCatalogId } : {},
        auth: false,
        svc: Svc.Merchant,
        schema: merchantRecordSchema,
      }),
    }),
    getNearbyMerchants: build.query<NearbyMerchants, NearbyMerchantsArgs>({
      // The argument names go out as the query parameter names, so renaming a field of
      // `NearbyMerchantsArgs` changes the request.
      query: (args) => ({
        method: 'get',
        url: path`/public/merchants/nearby`,
        params: { ...args },
        auth: false,
        svc: Svc.Merchant,
        schema: nearbySchema,
      }),
    }),
  }),
});

export const { useGetMerchantQuery, useGetNearbyMerchantsQuery } = merchantsApi;

export const { useGetMerchantEntityQuery } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getMerchantEntity: build.query<MerchantEntity, MerchantArgs>({
      query: ({ merchantId, useCatalogId }) => ({
        method: 'get',
        url: path`/public/merchants/${merchantId}/entity`,
        params: useCatalogId ? { useCatalogId } : {},
        auth: false,
        svc: Svc.Merchant,
        schema: merchantEntitySchema,
      }),
    }),
  }),
});
