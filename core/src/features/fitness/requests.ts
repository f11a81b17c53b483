import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { editAtOnce } from '@core/services-query/edit-at-once';
import type { CacheEdit } from '@core/services-query/edit-on-success';
import { createSendInTurn } from '@core/services-query/send-in-turn';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import {
  type FitnessClassDetails,
  sortBookings,
  transformCatalogClasses,
  transformClassDetails,
  transformFitnessClassesResponse,
  transformLocationsWithClasses,
} from './class-records';
import type { FitnessPaymentMethod } from './enums';
import type {
  FitnessBookingRecord,
  FitnessBrandGroup,
  FitnessCheckoutSessionRequest,
  FitnessClassEntry,
  FitnessClassRecord,
  FitnessClassSummary,
  FitnessLocation,
  FitnessLocationEntry,
  FitnessRegion,
  SoulcycleClassBooking,
} from './types';

interface Position {
  latitude?: number;
  longitude?: number;
}

interface ClassWindow {
  startDateTime?: string;
  endDateTime?: string;
}

export interface FitnessClassFilters extends Position, ClassWindow {
  /** A brand key, or "all". */
  brand?: string;
  category?: string;
  timeOfDay?: string;
  velloraClasses?: boolean;
  filter?: 'FAVORITES';
  locationsLimit?: number;
  classesLimit?: number;
}

export interface NearbyClassesArgs extends FitnessClassFilters {
  brand: string;
  startDateTime: string;
}

export interface RegionClassesArgs extends FitnessClassFilters {
  brand: string;
  regionId: string;
}

export interface CatalogClassesArgs extends ClassWindow {
  merchantCatalogId: string;
  limit?: number;
  velloraClasses?: boolean;
  category?: string;
  timeOfDay?: string;
}

export interface NearestLocationsArgs extends Position {
  brand: string;
  locationsLimit?: number;
  maxDistanceInMiles?: number;
}

export interface FitnessLocationsArgs extends Position {
  brand: string;
  regionId?: string;
}

export interface FitnessBookingsArgs {
  /** Lists the cycling partner's reservations too. */
  includeSoulcycle?: true;
  timeframe?: 'all';
  sortBy?: 'bookingCreationTime';
  limit?: number;
}

interface LocationList {
  nearestLocations: { location: FitnessLocation; distanceInKm?: number }[];
  /** With those that couldn't be read. */
  sentCount: number;
}

interface ClassesByBrand {
  locationsByBrand: FitnessBrandGroup[];
}

/** The body of a class booking. */
export interface FitnessBookingRequest {
  zelkClassId: string;
  paymentMethod: FitnessPaymentMethod;
  paymentMethodData?: {
    /** Of a credit. */
    instanceId?: string;
    cardId?: string;
    isZelkCard?: boolean;
    zelkCashSpendData?: { amountInCents: number };
  };
  seatId?: string | number;
  addOns?: { id: string; quantity: number }[];
  /** The fraud check's fingerprint of the device. The cycling partner asks for it. */
  seonFingerprint?: string;
}

interface FavoriteChange {
  locationId: string;
  /** The new value. */
  isFavorite: boolean;
  /** The arguments of the list on screen, which changes at once. */
  params?: NearbyClassesArgs | NearestLocationsArgs | FitnessLocationsArgs;
  /** Offers can list a studio under several brands, and they show both kinds of lists. */
  isInOffers?: boolean;
}

type FitnessTag = { type: 'Fitness' | 'FitnessLocations'; id?: string };
const FAVORITES = { type: 'Fitness', id: 'FAVORITES' } as const;
const nearbyTag = (brand = '') => ({ type: 'Fitness', id: `NEARBY|${brand}` }) as const;
const locationsTag = (brand = '') => ({ type: 'FitnessLocations', id: `brand:${brand}` }) as const;

export function invalidationTagsForFavoriteToggle({ params, isInOffers }: FavoriteChange): FitnessTag[] {
  if (!params) return [];
  const isRegion = 'regionId' in params;
  if (!isInOffers) {
    return [{ type: 'Fitness' }, ...(isRegion ? [nearbyTag(params.brand)] : []), locationsTag(params.brand)];
  }
  const isClassList = 'startDateTime' in params;
  return [
    ...(isClassList || isRegion ? [FAVORITES] : []),
    ...(isClassList ? [locationsTag(params.brand)] : []),
    ...(isRegion ? [nearbyTag(params.brand)] : []),
  ];
}

/** Changes the first match, or with `isInOffers` the first one of each brand. */
export function applyFavorite(
  lists: Partial<ClassesByBrand & LocationList>,
  { locationId, isFavorite, isInOffers }: FavoriteChange,
) {
  const isChanged = ({ location }: { location: FitnessLocation }) => location.zelkLocationId === locationId;
  const matches = lists.locationsByBrand
    ? lists.locationsByBrand.flatMap(({ locations }) => locations.find(isChanged) ?? [])
    : (lists.nearestLocations ?? []).filter(isChanged).slice(0, 1);
  for (const { location } of isInOffers ? matches : matches.slice(0, 1)) location.isFavorite = isFavorite;
}

const request = { method: 'get', auth: true, svc: Svc.Fitness } as const;
const sendFavorite = createSendInTurn();

const summarySchema = s.object<FitnessClassSummary>({
  startDateTime: s.optional(s.dateString),
  locationTimezone: s.dispensable(s.timeZone),
  pricing: s.dispensable(s.list(s.object({ pricingType: s.string, amount: s.number }))),
});
const classSchema = s.object<FitnessClassEntry>({
  zelkClassId: s.string,
  brand: s.string,
  summaryDetails: summarySchema,
});
const classesSchema = s.optional(s.list(classSchema));
const locationSchema = s.object<FitnessLocation>({ zelkLocationId: s.string, timezone: s.dispensable(s.timeZone) });
/** The studio of a class or a booking, which may come without its id. */
const placeSchema = s.optional(s.object<FitnessLocation>({ timezone: s.dispensable(s.timeZone) }));
const locationsSchema = s.list(s.object<FitnessLocationEntry>({ location: locationSchema, classes: classesSchema }));
const locationListSchema = s.counted(
  'nearestLocations',
  s.object<Omit<LocationList, 'sentCount'>>({
    nearestLocations: s.withDefault(s.list(s.object({ location: locationSchema })), []),
  }),
);
const groupsSchema = s.object<ClassesByBrand>({
  locationsByBrand: s.withDefault(
    s.list(s.object<FitnessBrandGroup>({ brand: s.string, locations: locationsSchema })),
    [],
  ),
});
const bookingSchema = s.object<FitnessBookingRecord>({
  id: s.optional(s.string),
  zelkClassId: s.string,
  brand: s.withDefault(s.string, ''),
  summaryDetails: summarySchema,
  location: placeSchema,
});

/** What a booking, its cancellation or another seat changes. */
const BOOKING_TAGS = [
  'FitnessBookings',
  'Fitness',
  ZelkApiSliceTags.CLASS_OFFERS,
  ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
  ZelkApiSliceTags.LOYALTY_CREDITS,
  ZelkApiSliceTags.ZELK_CASH,
] as const;
const afterBooking = { invalidatesTags: BOOKING_TAGS };

export const fitnessApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['Fitness', 'FitnessLocations', 'FitnessBookings'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getFitnessClasses: build.query<FitnessClassRecord[], FitnessClassFilters>({
        query: (params) => ({ ...request, url: '/fitness/classes', params: { ...params }, schema: groupsSchema }),
        transformResponse: (response: ClassesByBrand) => transformFitnessClassesResponse(response.locationsByBrand),
        providesTags: [FAVORITES],
      }),

      getNearbyFitnessClasses: build.query<ClassesByBrand, NearbyClassesArgs>({
        query: (params) => ({
          ...request,
          url: '/fitness/nearby-classes',
          params: { ...params },
          schema: groupsSchema,
        }),
        providesTags: (_result, _error, { brand }) => [nearbyTag(brand)],
      }),

      getClassesByRegion: build.query<FitnessClassRecord[], RegionClassesArgs>({
        query: ({ regionId, ...params }) => ({
          ...request,
          url: path`/fitness/regions/${regionId}/classes`,
          params,
          schema: s.object<{ locations?: FitnessLocationEntry[] }>({ locations: s.optional(locationsSchema) }),
        }),
        transformResponse: (response: { locations?: FitnessLocationEntry[] }) =>
          transformLocationsWithClasses(response.locations),
        providesTags: (_result, _error, { brand }) => [nearbyTag(brand)],
      }),

      getFitnessClassesByMerchantCatalogId: build.query<FitnessClassRecord[], CatalogClassesArgs>({
        query: ({ merchantCatalogId, ...params }) => ({
          ...request,
          url: path`/fitness/merchants/${merchantCatalogId}/classes`,
          params,
          schema: s.object<{ classes?: FitnessClassEntry[] }>({ classes: classesSchema }),
        }),
        transformResponse: (response: { classes?: FitnessClassEntry[] }, _meta, { merchantCatalogId }) =>
          transformCatalogClasses(response.classes, merchantCatalogId),
        providesTags: ['Fitness'],
      }),

      getFitnessClassById: build.query<FitnessClassRecord, { zelkClassId: string }>({
        query: ({ zelkClassId }) => ({
          ...request,
          url: path`/fitness/classes/${zelkClassId}/details`,
          schema: s.object<FitnessClassDetails>({
            brand: s.string,
            summaryDetails: summarySchema,
            location: placeSchema,
          }),
        }),
        transformResponse: (response: FitnessClassDetails, _meta, { zelkClassId }) =>
          transformClassDetails(response, zelkClassId),
        providesTags: ['Fitness'],
      }),

      getFitnessRegions: build.query<{ regions: FitnessRegion[] }, { brand: string; velloraClasses?: boolean }>({
        query: (params) => ({
          ...request,
          url: '/fitness/regions',
          params: { ...params },
          schema: s.object({ regions: s.withDefault(s.list(s.object<FitnessRegion>({ regionId: s.string })), []) }),
        }),
      }),

      getNearestFitnessRegion: build.query<{ nearestRegion?: { regionId: string } }, Position & { brand: string }>({
        query: (params) => ({ ...request, url: '/fitness/regions/nearest', params: { ...params } }),
      }),

      getFitnessLocations: build.query<LocationList, FitnessLocationsArgs>({
        query: (params) => ({
          ...request,
          url: '/fitness/locations',
          params: { ...params },
          schema: locationListSchema,
        }),
        providesTags: (_result, _error, { brand }) => [locationsTag(brand)],
      }),

      getNearestLocationsForBrand: build.query<LocationList, NearestLocationsArgs>({
        query: (params) => ({
          ...request,
          url: '/fitness/locations/nearest',
          params: { ...params },
          schema: locationListSchema,
        }),
        providesTags: (_result, _error, { brand }) => [locationsTag(brand)],
      }),

      getFitnessLocation: build.query<FitnessLocation, { zelkLocationId: string }>({
        query: ({ zelkLocationId }) => ({
          ...request,
          url: path`/fitness/locations/${zelkLocationId}`,
          schema: locationSchema,
        }),
        providesTags: ['FitnessLocations'],
      }),

      /** Screens that only need to know what is booked ask without arguments, so that they share one request. */
      getFitnessClassBookingsV2: build.query<FitnessBookingRecord[], FitnessBookingsArgs | undefined>({
        query: (params) => ({
          ...request,
          url: '/fitness/v2/bookings',
          params: { ...params },
          schema: s.list(bookingSchema),
        }),
        transformResponse: (bookings: FitnessBookingRecord[], _meta, args) =>
          args?.sortBy ? bookings : sortBookings(bookings),
        providesTags: ['FitnessBookings'],
      }),

      getSoulcycleClassBookings: build.query<SoulcycleClassBooking[], void>({
        query: () => ({
          ...request,
          url: '/fitness/soulcycle/bookings',
          schema: s.object({
            bookings: s.withDefault(s.list(s.object<SoulcycleClassBooking>({ classId: s.string })), []),
          }),
        }),
        transformResponse: ({ bookings }: { bookings: SoulcycleClassBooking[] }) => bookings,
        providesTags: ['FitnessBookings'],
      }),

      /** Takes an idempotency key in `headers`: send it through `useSubmission`. */
      bookFitnessClass: build.mutation<
        Partial<FitnessBookingRecord>,
        { booking: FitnessBookingRequest; headers: Record<string, string> }
      >({
        query: ({ booking, headers }) => ({
          ...request,
          method: 'post',
          url: '/fitness/v2/bookings',
          body: { ...booking },
          extraHeaders: headers,
          stepUpContext: 'payment',
          // Without its id, the confirmation finds it by its class.
          schema: s.receipt<FitnessBookingRecord>({ id: s.string }),
        }),
        ...afterBooking,
      }),

      changeFitnessSeat: build.mutation<
        unknown,
        { bookingId: string; seatId: string | number; headers: Record<string, string> }
      >({
        query: ({ bookingId, seatId, headers }) => ({
          ...request,
          method: 'put',
          url: path`/fitness/v2/bookings/${bookingId}/seat`,
          body: { seatId },
          extraHeaders: headers,
        }),
        ...afterBooking,
      }),

      cancelFitnessBooking: build.mutation<unknown, { bookingId: string; headers: Record<string, string> }>({
        query: ({ bookingId, headers }) => ({
          ...request,
          method: 'delete',
          url: path`/fitness/v2/bookings/${bookingId}`,
          extraHeaders: headers,
        }),
        ...afterBooking,
      }),

      /** The created session opens in the server-driven checkout. */
      createCheckoutSession: build.mutation<{ id: string }, FitnessCheckoutSessionRequest>({
        query: (session) => ({
          ...request,
          method: 'post',
          url: '/fitness/checkout-sessions',
          body: { ...session },
          schema: s.object<{ id: string }>({ id: s.string }),
        }),
      }),

      toggleFavoriteLocation: build.mutation<unknown, FavoriteChange>({
        queryFn: ({ locationId, isFavorite }, api, _options, send) =>
          sendFavorite(
            send,
            {
              ...request,
              method: 'put',
              url: path`/fitness/locations/${locationId}/favorite`,
              body: { isFavorite },
            },
            api,
          ),
        invalidatesTags: (_result, error, change) => (error ? [] : invalidationTagsForFavoriteToggle(change)),
        ...editAtOnce(showFavorite),
      }),

      /** `brandRegionId` isn't sent. */
      acceptMemberTerms: build.mutation<void, { brand: string; brandRegionId?: string; agreementId: string }>({
        query: ({ brand, agreementId }) => ({
          ...request,
          method: 'post',
          url: path`/fitness/brands/${brand}/legal/member-terms-and-conditions`,
          body: { termsAndConditionsVersionId: agreementId },
          ...retryOnce,
        }),
      }),
    }),
  });

/** After a change that was found out later: its own request had failed before the service was done. */
export const refreshAfterBooking = () => fitnessApi.util.invalidateTags([...BOOKING_TAGS]);

/** In the list on screen. */
function showFavorite(change: FavoriteChange): CacheEdit[] {
  const { params, isInOffers } = change;
  if (!params) return [];
  const { updateQueryData } = fitnessApi.util;
  const edit = (lists: Partial<ClassesByBrand & LocationList>) => applyFavorite(lists, change);
  const hasClasses = 'startDateTime' in params;
  const edits = [
    hasClasses && updateQueryData('getNearbyFitnessClasses', params, edit),
    'regionId' in params && (isInOffers || !hasClasses) && updateQueryData('getFitnessLocations', params, edit),
  ].filter((each) => each !== false);
  if (edits.length > 0 || isInOffers) return edits;
  return [updateQueryData('getNearestLocationsForBrand', params, edit)];
}

export const {
  useGetFitnessClassesQuery,
  useGetNearbyFitnessClassesQuery,
  useGetClassesByRegionQuery,
  useGetFitnessClassesByMerchantCatalogIdQuery,
  useGetFitnessClassByIdQuery,
  useGetFitnessRegionsQuery,
  useGetNearestFitnessRegionQuery,
  useGetFitnessLocationsQuery,
  useGetNearestLocationsForBrandQuery,
  useGetFitnessLocationQuery,
  useGetFitnessClassBookingsV2Query,
  useLazyGetFitnessClassBookingsV2Query,
  useGetSoulcycleClassBookingsQuery,
  useCreateCheckoutSessionMutation,
  useToggleFavoriteLocationMutation,
  useAcceptMemberTermsMutation,
} = fitnessApi;
