import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type {
  CancellationDeadline,
  Hotel,
  HotelAmounts,
  HotelAvailability,
  HotelPriceDetails,
  HotelRate,
  HotelRoom,
  LocationSearchResult,
} from '@travel/hotels/types';
import type { GeoPoint } from '@travel/search/coordinates';
import type { HotelFilterParams } from './filters';

export interface HotelStay {
  checkInDate: string;
  checkOutDate: string;
  numGuestAdults: number;
  childrenAges: number[];
  numRooms: number;
}

interface LocationsRequest {
  query: string;
  isAuthenticated: boolean;
}

export interface HotelSearchRequest extends HotelStay, HotelFilterParams {
  /** The place; a search by map has a position in its place. */
  searchId?: string;
  latitude?: number;
  longitude?: number;
  /** Kilometers. */
  radius?: number;
}

export interface HotelSearchResponse {
  /** Without prices, which `getHotelAvailability` brings. */
  hotels: { hotel: Hotel }[];
  searchLocation?: { name?: string; geolocation?: GeoPoint };
  /** Codes to filter by. */
  availableAmenities: string[];
  isPaginated?: boolean;
}

interface AvailabilityRequest extends HotelStay {
  hotelIds: string[];
  isAuthenticated: boolean;
}

interface HotelDetailsRequest extends HotelStay {
  hotelId: string;
  /** Members have rates of their own. */
  isAuthenticated: boolean;
}

const amountsSchema = s.object<HotelAmounts>({
  total: s.number as s.Schema<HotelAmounts['total']>,
  taxes: s.optional(s.number),
  fees: s.optional(s.number),
});
const priceSchema = s.object<HotelPriceDetails>({ usdAmounts: amountsSchema, points: s.optional(s.number) });
export const hotelSchema = s.object<Hotel>({ id: s.string, name: s.string });
/** With one of the deadlines missing, the others would promise another refund. */
export const deadlinesSchema = s.array(
  s.object<CancellationDeadline>({ before: s.dateString, refundAmount: s.number as never }),
);
const rateSchema = s.object<HotelRate>({
  id: s.string,
  priceDetails: priceSchema,
  cancellationTimeline: s.optional(deadlinesSchema),
  expiresAt: s.optional(s.dateString),
});
const lowestRateSchema: s.Schema<HotelPriceDetails | null | undefined> = (value, path) =>
  value === null ? null : s.orElse(priceSchema, undefined)(value, path);

/** An empty list means that all is sold; one of which nothing can be read means nothing. */
const listWithEntries =
  <T>(item: s.Schema<T>): s.Schema<T[]> =>
  (value, path) => {
    const entries = s.list(item)(value, path);
    if (entries.length === 0 && (value as unknown[]).length > 0) throw new s.SchemaError('a known entry', value, path);
    return entries;
  };
const roomSchema = s.object<HotelRoom>({
  name: s.string,
  rates: listWithEntries(rateSchema),
  bedTypes: s.dispensable(s.list(s.object({ type: s.string, count: s.number }))),
});

const search = { svc: Svc.Travel } as const;

/** With a prefix: the cache can't hold a bare id from a link that is also a property of every object. */
const hotelTag = (hotelId: string) => ({ type: ZelkApiSliceTags.LOYALTY_HOTELS, id: `hotel:${hotelId}` });

export const hotelsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getLocationsAutocomplete: build.query<{ searchResults?: LocationSearchResult[] }, LocationsRequest>({
      query: ({ query, isAuthenticated }) => ({
        ...search,
        auth: isAuthenticated,
        method: 'get',
        url: path`/travel/hotels/locations`,
        params: { query },
        operationId: 'getLocationsAutocomplete',
      }),
    }),
    searchHotels: build.query<HotelSearchResponse, HotelSearchRequest & { isAuthenticated: boolean }>({
      query: ({ isAuthenticated, ...body }) => ({
        ...search,
        auth: isAuthenticated,
        method: 'post',
        url: path`/travel/hotels/search`,
        body,
        operationId: 'searchHotels',
        schema: s.counted(
          'hotels',
          s.object<HotelSearchResponse>({
            hotels: s.withDefault(s.list(s.object<{ hotel: Hotel }>({ hotel: hotelSchema })), []),
            availableAmenities: s.withDefault(s.list(s.string), []),
          }),
        ),
      }),
      keepUnusedDataFor: 0,
    }),
    getHotelAvailability: build.query<HotelAvailability[], AvailabilityRequest>({
      query: ({ isAuthenticated, ...body }) => ({
        ...search,
        auth: isAuthenticated,
        method: 'post',
        url: path`/travel/hotels/availability`,
        body,
        operationId: 'getHotelAvailability',
        // A price that is missing or can't be read is unknown, while null means that there are no rooms.
        keepsNulls: true,
        schema: s.object<{ hotelAvailability: HotelAvailability[] }>({
          hotelAvailability: s.list(
            s.object<HotelAvailability>({
              hotelId: s.string,
              lowestRate: lowestRateSchema,
            }),
          ),
        }),
      }),
      transformResponse: ({ hotelAvailability }: { hotelAvailability: HotelAvailability[] }) => hotelAvailability,
      // The search's own table holds the prices.
      keepUnusedDataFor: 0,
    }),
    /** The hotel with its rooms, whose rates can be booked for a while. */
    getHotelDetails: build.query<Hotel, HotelDetailsRequest>({
      query: ({ hotelId, isAuthenticated, ...body }) => ({
        ...search,
        auth: isAuthenticated,
        method: 'post',
        url: path`/travel/hotels/${hotelId}/details`,
        body,
        operationId: 'getHotelDetails',
        schema: s.object<Hotel>({ id: s.string, name: s.string, rooms: s.dispensable(listWithEntries(roomSchema)) }),
      }),
      providesTags: (_result, _error, { hotelId }) => [hotelTag(hotelId)],
      keepUnusedDataFor: 0,
    }),
  }),
});

export const { useGetLocationsAutocompleteQuery, useSearchHotelsQuery, useGetHotelDetailsQuery } = hotelsApi;

/** Loads a hotel's rooms and rates again; without an id, those of every hotel that is open. */
export const refreshHotel = (hotelId?: string) =>
  hotelsApi.util.invalidateTags([hotelId ? hotelTag(hotelId) : ZelkApiSliceTags.LOYALTY_HOTELS]);
