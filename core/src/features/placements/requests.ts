import { useAuth } from '@core/features/auth/selectors';
import type { Point } from '@core/features/location/distance';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { OfferBlockVariant } from './display-types';
import { transformOffers } from './offer-transforms';
import type { ScreenPlacements } from './records';
import type { PlxOffer, RecommendationModel } from './types';

export type OfferFilters = Record<string, unknown>;

export interface RankedOffersArgs {
  recommendationModel: RecommendationModel;
  /** Without them, the service ranks for the member's home. */
  coordinates?: Point;
  /** Merchant ids or catalog ids. */
  merchantIds?: string[];
  campaignIds?: string[];
  /** `MERCHANT`, the default, gives one offer per merchant, with its other offers stacked on it. */
  entityType?: OfferBlockVariant;
  filters?: OfferFilters;
  limit?: number;
}

/** The fields of a listing's filters stand beside these. */
export interface CompositeDisplayArgs extends OfferFilters {
  recommendationModel: RecommendationModel;
  coordinates?: Point;
  zelkMerchantIds?: string[];
  campaignIds?: string[];
  entityType?: OfferBlockVariant;
}

/** "PENDING" while the service is still computing the result. */
export type CompositeResult = PlxOffer & { serviceDataStatus?: string };

/** A filter that the service offers with its results, and that the app applies itself. */
export interface ResultDrivenFilter {
  key: string;
  label?: string;
  /** "brand" keeps only `merchantIds`. */
  type?: string;
  merchantIds?: string[];
}

export interface CompositeDisplay {
  results: CompositeResult[];
  /** How many results the service sent, with those that can't be drawn. */
  sentCount: number;
  resultDrivenFilters?: ResultDrivenFilter[];
}

/** Entries are checked one by one as they are drawn, so that a bad one costs only itself. */
const anyList = s.withDefault(s.custom<unknown[]>('an array', Array.isArray), []);

const isTitle = (field: string) => /title$/i.test(field) && field !== 'badgeTitle';

/** Whether any kind of card would find a heading. */
function hasName({ merchant, item, displayConfig = {}, categoryDetails, _serviceSearch }: PlxOffer): boolean {
  const titles = Object.entries(displayConfig).flatMap(([field, text]) => (isTitle(field) ? [text] : []));
  const { fitness } = categoryDetails ?? {};
  const fitnessClass = Array.isArray(fitness) ? fitness[0] : fitness;
  const names = [merchant?.zelkMerchantName, merchant?.groupName, item?.name, _serviceSearch?.displayName];
  return [...names, fitnessClass?.className, ...titles].some(Boolean);
}

/** Most merchants and searches have no offers of some kind, and the service may send no list then. */
const offerList = s.withDefault(
  s.list(s.custom<PlxOffer>('an offer with a name', (offer) => Boolean(offer && hasName(offer as PlxOffer)))),
  [],
);

const filterList = s.list(s.object<ResultDrivenFilter>({ key: s.string }));

const tagClassOffers = (offers: PlxOffer[] = []) =>
  offers.some(({ categoryDetails }) => categoryDetails?.fitness) ? [ZelkApiSliceTags.CLASS_OFFERS] : [];

const request = { auth: true, svc: Svc.MemberMarketplace };

export const placementsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getScreenPlacements: build.query<ScreenPlacements, { screenId: string }>({
      query: ({ screenId }) => ({
        ...request,
        method: 'get',
        url: path`/marketplace/screens/${screenId}/placements`,
        schema: s.object({ placements: anyList }),
      }),
      transformResponse: ({ placements }: ScreenPlacements) => ({ placements: placements.filter(Boolean) }),
      providesTags: [ZelkApiSliceTags.SCREEN_PLACEMENTS],
    }),

    /** The offers come ready to draw. */
    getRankedOffers: build.query<PlxOffer[], RankedOffersArgs>({
      query: (args) => ({
        ...request,
        method: 'post',
        url: '/marketplace/offers/ranked',
        body: { ...args },
        schema: s.object({ offers: offerList }),
      }),
      transformResponse: ({ offers }: { offers: PlxOffer[] }) => transformOffers(undefined, offers),
      providesTags: tagClassOffers,
    }),

    getCompositeDisplay: build.query<CompositeDisplay, CompositeDisplayArgs>({
      query: ({ zelkMerchantIds, campaignIds, ...args }) => ({
        ...request,
        method: 'post',
        url: '/marketplace/composite-display',
        body: {
          ...args,
          ...(zelkMerchantIds?.length ? { zelkMerchantIds } : {}),
          ...(campaignIds?.length ? { campaignIds } : {}),
        },
        schema: s.counted<Record<string, unknown>>(
          'results',
          s.object({ results: offerList, resultDrivenFilters: s.optional(filterList) }),
        ),
      }),
      transformResponse: ({ results, ...rest }: CompositeDisplay) => ({
        ...rest,
        results: transformOffers(undefined, results),
      }),
      providesTags: (display) => tagClassOffers(display?.results),
    }),
  }),
});

export const { useGetScreenPlacementsQuery, useGetRankedOffersQuery, useGetCompositeDisplayQuery } = placementsApi;

/**
 * Asks for nothing without a screen id or while signed out. The home tabs stay open for days, and a screen's placements
 * change with the member day.
 */
export function usePLXScreenPlacements(screenId?: string) {
  const { isAuthenticated } = useAuth();
  const query = useGetScreenPlacementsQuery(
    { screenId: screenId ?? '' },
    { skip: !screenId || !isAuthenticated, refetchOnFocus: true },
  );
  // Not the previous screen's placements while another screen's load.
  return { ...query, data: query.currentData, isLoading: query.isFetching && !query.currentData };
}

interface OffersOptions extends Omit<RankedOffersArgs, 'merchantIds'> {
  merchantIdFilter?: string[];
  skip?: boolean;
}

export function useOffers({ merchantIdFilter, skip, ...args }: OffersOptions) {
  const query = useGetRankedOffersQuery({ ...args, merchantIds: merchantIdFilter }, { skip });
  return { ...query, offers: query.currentData };
}
