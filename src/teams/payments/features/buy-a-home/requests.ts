/*
 * Defines the calls to the listing service and the cache rules that keep prices, saved homes, the
 * buying profile and the agent match in step. Responses pass through schemas, many with fallbacks,
 * before they reach the cache. Mutations name the tags they make stale, and queries providing
 * those tags are fetched again. Favorites are also shown at once, and profile edits right after
 * they succeed, by editing cached records directly. The page content at the end is a separate
 * GraphQL query.
 */
import { graphql } from '@core/services/content/graphql';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { editAtOnce } from '@core/services-query/edit-at-once';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { createSendInTurn } from '@core/services-query/send-in-turn';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import {
  LOWEST_DOWN_PAYMENT_PERCENT,
  LowestDownPayment,
  LowestRate,
  type MortgageOptimization,
  STANDARD_DOWN_PAYMENT_PERCENT,
} from './constants';
import { appendStandardStatusFilter } from './search';
import type {
  AgentMatch,
  AgentRequest,
  BuyingPowerProfile,
  HomeListing,
  HomePhoto,
  PrescreeningSubmission,
  PropertyDetails,
  PropertyPricing,
  PropertySearchParams,
  PropertyTourRequest,
} from './types';

/**
 * Shared by the list schemas and the details schema. `listingId` has no fallback, because the
 * saved homes are keyed by it.
 */
const listingFields = {
  listingId: s.string,
  street: s.withDefault(s.string, 'Home for sale'),
  city: s.withDefault(s.string, ''),
  listPrice: s.optional(s.number),
  monthlyMortgage: s.nullable(s.number),
};
const homesSchema = s.object({ homes: s.withDefault(s.list(s.object(listingFields)), []) });
/** Searches ask for active listings only. */
const foundHomesSchema = s.object({
  homes: s.withDefault(s.list(s.object({ ...listingFields, listingActive: s.withDefault(s.boolean, true) })), []),
});
const photosSchema = s.withDefault(s.list(s.object({ url: s.string, label: s.withDefault(s.string, 'Photo') })), []);
const agentRequestSchema = s.object<AgentMatch['requests'][number]>({
  subject: s.string,
  label: s.withDefault(s.string, 'Home for sale'),
  tourAt: s.dispensable(s.dateString),
  timeZone: s.dispensable(s.timeZone),
});
const pricingSchema = s.object<PropertyPricing>({
  monthlyPayment: s.number,
  principalAndInterest: s.optional(s.number),
  interestRate: s.optional(s.number),
  downPayment: s.optional(s.number),
  closingCosts: s.optional(s.number),
  pointsSavings: s.optional(s.number),
});

const listing = { auth: true, svc: Svc.Listing };
const get = (url: string) => ({ ...listing, method: 'get' as const, url });
/**
 * Unlike `get`, adds `retryOnce`. The body is copied into a new object, so the caller's own isn't
 * the one sent.
 */
const post = (url: string, body: object) => ({
  ...listing,
  ...retryOnce,
  method: 'post' as const,
  url,
  body: { ...body },
});

/**
 * Created once for the module so that saving and unsaving go through the same sender. With one for
 * each, a quick press on and off could not be kept in order.
 */
const sendFavorite = createSendInTurn();

interface SavedHomes {
  homes: HomeListing[];
  /** By listing id. Changes at once on a press, while `homes` waits for the service. */
  favorited: Record<string, boolean>;
}

/** Shows the change in every cached record of the home. */
const showFavorited = (favorited: boolean) =>
  editAtOnce((propertyId: string): CacheEdit[] => {
    // Read inside the callback, not at module level: `showFavorited` is called while `propertyApi`
    // is still being built, and touching the constant then would throw.
    const { updateQueryData } = propertyApi.util;
    // Changes the draft in place and returns nothing, as Immer expects of a recipe that mutates.
    const mark = (record: { favorited: boolean }) => {
      record.favorited = favorited;
    };
    // Cache entries are found by their exact arguments, so every variant a screen may have loaded
    // is listed: two down payments, two mortgage types and the saved list. Entries that aren't
    // cached are skipped. A screen that queries with another percentage would keep showing the old
    // state until its next fetch.
    return [
      ...[LOWEST_DOWN_PAYMENT_PERCENT, STANDARD_DOWN_PAYMENT_PERCENT].map((downPaymentPercent) =>
        updateQueryData('getPropertyPricing', { propertyId, downPaymentPercent }, mark),
      ),
      ...([LowestDownPayment, LowestRate] as const).map((mortgageOptimization) =>
        updateQueryData('getPropertyDetails', { propertyId, mortgageOptimization }, mark),
      ),
      updateQueryData('getSavedHomes', undefined, (saved) => {
        // Unsaving writes `false` and keeps the key. The next fetch builds the record anew from
        // `homes`, where each entry is `true`.
        saved.favorited[propertyId] = favorited;
      }),
    ];
  });

/**
 * "HomePrices" marks what is priced for the member, namely pricing, details and saved homes, so a
 * profile change refreshes them all. "SavedHomes" marks the favorites list alone.
 */
export const propertyApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['BuyingPower', 'HomePrices', 'SavedHomes', 'AgentMatch'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getBuyingPowerProfile: build.query<BuyingPowerProfile, void>({
        query: () => ({ ...get('/listing/buying-power'), schema: s.object({}) }),
        providesTags: ['BuyingPower'],
      }),
      updateBuyingPowerProfile: build.mutation<
        unknown,
        Pick<BuyingPowerProfile, 'annualIncome' | 'liabilitiesSum' | 'manualFicoScore'>
      >({
        // The accepted changes are merged into the cached profile through `showProfile`, so the
        // new income shows without waiting for the refetch that the tags set off.
        query: (body) => ({ ...listing, ...retryOnce, method: 'patch', url: '/listing/buying-power', body }),
        invalidatesTags: ['BuyingPower', 'HomePrices'],
        ...editOnSuccess(showProfile),
      }),
      searchProperties: build.mutation<{ homes: HomeListing[] }, PropertySearchParams>({
        // A mutation although it reads, so a search runs when it is triggered and not whenever a
        // component mounts or a tag goes stale.
        query: (params) => ({
          ...post('/listing/search', appendStandardStatusFilter(params)),
          schema: foundHomesSchema,
        }),
        // A plain search makes nothing stale. One sent with `updateProfile` refreshes the profile
        // and the saved homes.
        invalidatesTags: (_, __, { updateProfile }) => (updateProfile ? ['BuyingPower', 'SavedHomes'] : []),
      }),
      getPropertyPricing: build.query<PropertyPricing, { propertyId: string; downPaymentPercent: number }>({
        // The id goes into the path and the rest into the query parameters: `{ propertyId: 'a1',
        // downPaymentPercent: 20 }` asks for `/listing/properties/a1/pricing` with
        // `downPaymentPercent` 20. Each percentage has its own cache entry.
        query: ({ propertyId, ...params }) => ({
          ...get(path`/listing/properties/${propertyId}/pricing`),
          params,
          schema: pricingSchema,
        }),
        // It says what the member's points would save.
        providesTags: ['HomePrices', ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS],
      }),
      getPropertyDetails: build.query<
        PropertyDetails,
        { propertyId: string; mortgageOptimization: MortgageOptimization }
      >({
        query: ({ propertyId, ...params }) => ({
          ...get(path`/listing/properties/${propertyId}`),
          params,
          schema: s.object({
            ...listingFields,
            timeZone: s.dispensable(s.timeZone),
            photos: photosSchema,
            schools: s.withDefault(s.array(s.nullable(s.object({}))), []),
          }),
        }),
        providesTags: ['HomePrices'],
      }),
      getPropertyPhotos: build.query<{ photos: HomePhoto[] }, string>({
        // Provides no tags, so no mutation here makes the photos load again.
        query: (propertyId) => ({
          ...get(path`/listing/properties/${propertyId}/photos`),
          schema: s.object({ photos: photosSchema }),
        }),
      }),
      getSavedHomes: build.query<SavedHomes, void>({
        query: () => ({ ...get('/listing/favorites'), schema: homesSchema }),
        // Homes with the ids "a" and "b" give `{ a: true, b: true }`. The schema's fallback for
        // `homes` keeps this working when the list is absent.
        transformResponse: ({ homes }: { homes: HomeListing[] }) => ({
          homes,
          favorited: Object.fromEntries(homes.map(({ listingId }) => [listingId, true])),
        }),
        providesTags: ['SavedHomes', 'HomePrices'],
      }),
      favoriteProperty: build.mutation<unknown, string>({
        // Uses `queryFn` instead of `query` so that the request can pass through `sendFavorite`,
        // which receives the base query as `send`.
        queryFn: (propertyId, api, _options, send) =>
          sendFavorite(send, { ...listing, method: 'put', url: path`/listing/favorites/${propertyId}` }, api),
        ...showFavorited(true),
        invalidatesTags: ['SavedHomes'],
      }),
      unfavoriteProperty: build.mutation<unknown, string>({
        queryFn: (propertyId, api, _options, send) =>
          sendFavorite(send, { ...listing, method: 'delete', url: path`/listing/favorites/${propertyId}` }, api),
        ...showFavorited(false),
        invalidatesTags: ['SavedHomes'],
      }),
      requestPropertyTour: build.mutation<unknown, PropertyTourRequest>({
        // A tour request can change what `getAgentMatch` returns, including its list of requests,
        // so that query is fetched again.
        query: (body) => post('/listing/tours', body),
        invalidatesTags: ['AgentMatch'],
      }),
      requestAgent: build.mutation<unknown, AgentRequest>({
        query: (body) => post('/listing/agent', body),
        invalidatesTags: ['AgentMatch'],
      }),
      getAgentMatch: build.query<AgentMatch, void>({
        query: () => ({
          ...get('/listing/agent'),
          schema: s.object({
            status: s.openEnum('NONE', 'PENDING', 'MATCHED'),
            requests: s.withDefault(s.list(agentRequestSchema), []),
            agent: s.optional(s.object({ name: s.withDefault(s.string, 'Your agent') })),
          }),
        }),
        providesTags: ['AgentMatch'],
      }),
      submitPrescreeningQuestionnaire: build.mutation<unknown, PrescreeningSubmission>({
        query: (body) => post('/listing/prescreening', body),
      }),
    }),
  });

/**
 * A function declaration, so the endpoints above can refer to it before this line runs. Only the
 * fields in `changes` are replaced: saving `{ annualIncome: 90000 }` leaves the debts and the
 * credit score as they were.
 */
function showProfile(changes: Partial<BuyingPowerProfile>): CacheEdit {
  return propertyApi.util.updateQueryData('getBuyingPowerProfile', undefined, (profile) => ({
    ...profile,
    ...changes,
  }));
}

export const {
  useGetBuyingPowerProfileQuery,
  useUpdateBuyingPowerProfileMutation,
  useSearchPropertiesMutation,
  useGetPropertyPricingQuery,
  useGetPropertyDetailsQuery,
  useGetPropertyPhotosQuery,
  useGetSavedHomesQuery,
  useFavoritePropertyMutation,
  useUnfavoritePropertyMutation,
  useRequestPropertyTourMutation,
  useRequestAgentMutation,
  useGetAgentMatchQuery,
  useSubmitPrescreeningQuestionnaireMutation,
} = propertyApi;

/**
 * Any query that spreads `...GooglePlace` must also include this text, as the one below does, or
 * the fragment is undefined for the server.
 */
export const GOOGLE_PLACE_FRAGMENT = `
  fragment GooglePlace on GooglePlaceRecord {
    description
    placeId
    structuredFormatting
  }
`;

/**
 * The page may be null, so callers have to handle that before reading `defaultCities`.
 */
export const BUY_HOME_PAGE_QUERY = graphql<{
  buyAHomePage: { defaultCities: { description: string; placeId: string }[] } | null;
}>(`
  query BuyHomePage {
    buyAHomePage {
      defaultCities {
        ...GooglePlace
      }
    }
  }
  ${GOOGLE_PLACE_FRAGMENT}
`);
