import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { isInDollars } from '@travel/amounts';
import type { AirlineCredit } from '@travel/flights/airline-credits';
import type { AwardPricingResult } from '@travel/flights/award-prices';
import type { AwardPricing, AwardSuggestion, AwardSuggestions } from '@travel/flights/award-pricing';
import type { CabinClass } from '@travel/flights/enums';
import { amountSchema, extrasSchema, slicesSchema } from '@travel/flights/schemas';
import type { FlightOffer, FlightOwner, OfferedService, OfferPassenger } from '@travel/flights/types';

export interface FlightSearchRequest {
  /** Codes of airports or metro areas. */
  origin: string;
  destination: string;
  departureDate: string;
  returnDate?: string;
  adults: number;
  children: number;
  infants: number;
}

interface FlightSearchQuery extends FlightSearchRequest {
  /** Guests can search too; a member's offers also say which of their airline credits apply. */
  isMember: boolean;
  /** Another number asks again for the same search. */
  attempt?: number;
}

export interface FlightSearchResponse {
  /** Those in US dollars, because nothing else can be paid here. */
  offers: FlightOffer[];
  /** How many there are in any currency. */
  sentCount: number;
  awardPricingResults: AwardPricingResult[];
}

interface SuggestionsRequest {
  /** A member's own bonus decides which airline is the cheapest. */
  isMember: boolean;
  origin: string;
  departureDate: string;
  cabinClass: CabinClass;
}

const offerSchema = s.object<FlightOffer>({
  id: s.string,
  slices: slicesSchema as s.Schema<FlightOffer['slices']>,
  passengers: s.array(s.object<OfferPassenger>({ id: s.string, type: s.string })),
  owner: s.object<FlightOwner>({ name: s.string }),
  totalAmount: amountSchema,
  totalCurrency: s.withDefault(s.string, 'USD'),
  totalPointsRequired: s.withDefault(s.number, 0),
  expiresAt: s.dateString,
  availableServices: extrasSchema<OfferedService>(),
});

const airport = s.object<AwardSuggestion['origin']>({ iataCode: s.string, city: s.string });

const search = { svc: Svc.Travel } as const;

/** A transfer can use up the member's own bonus, an upgrade raises it, and so does a higher status, which points bring. */
const BONUS_TAGS = ['TransferBonus', ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS] as const;

export const flightSearchApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['LOYALTY_AIRLINE_CREDITS', 'FlightOffers', 'TransferBonus'] })
  .injectEndpoints({
    endpoints: (build) => ({
      searchFlights: build.query<FlightSearchResponse, FlightSearchQuery>({
        query: ({ attempt: _, isMember, ...body }) => ({
          ...search,
          method: 'post',
          url: path`/travel/flights/search`,
          auth: isMember,
          body,
          schema: s.counted(
            'offers',
            s.object<FlightSearchResponse>({
              offers: s.withDefault(s.list(offerSchema), []),
              awardPricingResults: s.withDefault(s.list(s.object<AwardPricingResult>({ cabinClass: s.string })), []),
            }),
          ),
        }),
        transformResponse: ({ offers, ...results }: FlightSearchResponse) => ({
          ...results,
          offers: offers.filter(({ totalCurrency }) => isInDollars(totalCurrency)),
        }),
        providesTags: ['FlightOffers'],
        // Offers expire, so leaving the results forgets them.
        keepUnusedDataFor: 0,
      }),
      /** The offer as it can be booked now, or why it can't. */
      getFlightOffer: build.query<FlightOffer, string>({
        query: (offerId) => ({
          ...search,
          method: 'get',
          url: path`/travel/flights/offers/${offerId}`,
          auth: true,
          schema: offerSchema,
        }),
        keepUnusedDataFor: 0,
      }),
      getAirlineCredits: build.query<AirlineCredit[], void>({
        query: () => ({
          ...search,
          method: 'get',
          url: path`/travel/flights/airline-credits`,
          auth: true,
          schema: s.list(s.object<AirlineCredit>({ creditId: s.string, status: s.string, amount: amountSchema })),
        }),
        providesTags: ['LOYALTY_AIRLINE_CREDITS'],
      }),
      getAwardPricing: build.query<AwardPricing, 'member' | 'guest'>({
        query: (caller) => ({
          ...search,
          method: 'get',
          url: path`/travel/flights/award-pricing`,
          auth: caller === 'member',
        }),
        providesTags: [...BONUS_TAGS],
      }),
      getAwardPricingSuggestions: build.query<AwardSuggestions, SuggestionsRequest>({
        query: ({ isMember, ...params }) => ({
          ...search,
          method: 'get',
          url: path`/travel/flights/award-pricing/suggestions`,
          auth: isMember,
          params: { ...params },
          schema: s.object<AwardSuggestions>({
            origins: s.withDefault(s.list(s.object<AwardSuggestions['origins'][number]>({ origin: s.object({}) })), []),
            suggestions: s.withDefault(
              s.list(s.object<AwardSuggestion>({ id: s.string, origin: airport, destination: airport })),
              [],
            ),
          }),
        }),
        // Each is the airline that costs the member the fewest points with their bonus.
        providesTags: [...BONUS_TAGS],
      }),
    }),
  });

/** Repeats the search whose results are open. */
export const refreshFlightOffers = () => flightSearchApi.util.invalidateTags(['FlightOffers']);

export const {
  useSearchFlightsQuery,
  useGetFlightOfferQuery,
  useGetAirlineCreditsQuery,
  useLazyGetAirlineCreditsQuery,
  useGetAwardPricingQuery,
  useGetAwardPricingSuggestionsQuery,
} = flightSearchApi;
