import { useAuth } from '@core/features/auth/selectors';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { zelkErrorCustomProperties } from '@core/services/errors/readers';
import { format } from '@core/services/errors/zelk-error';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { showToast } from '@kit/toasts/show-toast';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import type { AirportOrAreaItem } from '@travel/flights/airports';
import { type AwardPricesByClass, buildAwardPricingMap } from '@travel/flights/award-prices';
import { CabinClass } from '@travel/flights/enums';
import type { GroupedFlightOffer } from '@travel/flights/grouped-offers';
import type { FormattedFlightOffer } from '@travel/flights/offers';
import type { FlightOffer, FlightOwner } from '@travel/flights/types';
import { createContext, type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';
import { useGetAirportsQuery } from '../travel-search/requests';
import { useSearchFlightsQuery } from './requests';
import {
  AWARD_PRICING_DEFAULT_FILTERS,
  FLIGHT_DEFAULT_FILTERS,
  type FlightFilters,
  getAirlinesForResults,
} from './rules';
import { type FlightSearch, toAddressParams } from './search-params';

export type FlightTab = CabinClass | 'award';

interface FilterState {
  filters: FlightFilters;
  /** The cabin that the filters restrict to. */
  cabinClass?: CabinClass;
  selectedTab: FlightTab;
}

interface ResultsState {
  filterState: FilterState;
  /** How the member left the cash prices while they look at award prices, or the other way round. */
  otherFilterState?: FilterState;
  showAwardPrice: boolean;
  previewOffer: GroupedFlightOffer | null;
  selectedOutboundOffer: FormattedFlightOffer | null;
  returnCabinClass: CabinClass;
  /** Advancing it runs the search again. */
  refetchTrigger: number;
}

interface ViewContext extends ResultsState {
  showExpiredAlert: boolean;
  setFilters: (filters: FlightFilters) => void;
  selectTab: (tab: FlightTab) => void;
  setAwardCabinClass: (cabinClass: CabinClass) => void;
  setPreviewOffer: (offer: GroupedFlightOffer | null) => void;
  setSelectedOutboundOffer: (offer: FormattedFlightOffer | null) => void;
  /** Goes on to the return flight or to checkout; guests sign in first. */
  selectOffer: (offer: FormattedFlightOffer) => void;
  /** Asks for the offers again and forgets the expired ones. */
  searchAgain: () => void;
}

interface DataContext {
  search: FlightSearch;
  tripType: 'one-way' | 'round-trip';
  offers: FlightOffer[];
  /** Flights were found, but can't be paid in US dollars. */
  hasForeignFaresOnly: boolean;
  airlines: FlightOwner[];
  awardPricingMap: Map<string, AwardPricesByClass>;
  isLoading: boolean;
  error: unknown;
}

const FlightSearchViewContext = createContext<ViewContext | null>(null);
const FlightSearchDataContext = createContext<DataContext | null>(null);

const NO_OFFERS: FlightOffer[] = [];
export const EMPTY_AIRLINES: FlightOwner[] = [];

function startState({ showAwardPrice, awardPriceCabinClass }: FlightSearch, refetchTrigger: number): ResultsState {
  return {
    filterState: {
      filters: showAwardPrice ? AWARD_PRICING_DEFAULT_FILTERS : FLIGHT_DEFAULT_FILTERS,
      cabinClass: awardPriceCabinClass,
      selectedTab: showAwardPrice ? 'award' : (awardPriceCabinClass ?? CabinClass.ECONOMY),
    },
    showAwardPrice,
    previewOffer: null,
    selectedOutboundOffer: null,
    returnCabinClass: CabinClass.ECONOMY,
    refetchTrigger,
  };
}

/** The search as the member looks at it now: another date leads back to the same prices. */
const withShownPrices = (search: FlightSearch, { showAwardPrice, filterState }: ResultsState): FlightSearch => ({
  ...search,
  showAwardPrice,
  awardPriceCabinClass: filterState.selectedTab === 'award' ? filterState.cabinClass : filterState.selectedTab,
});

/** Tells the member and analytics of each new failure once. */
function useReportedError(error: unknown) {
  const report = useEffectEvent((failure: unknown) => {
    const title = getErrorMessage(failure, 'Something went wrong. Please try again later.');
    showToast({ animationType: 'BOTTOM', type: 'negative', title });
    const details = format(failure);
    void trackEvent(ZelkEventType.ERROR, {
      code: TravelTrackingEvents.FLIGHT_SEARCH_ERROR,
      metadata: {
        screen: TravelTrackingScreens.FLIGHT_SEARCH,
        errorCode: details.code,
        errorMessage: details.message,
        errorCustomProperties: zelkErrorCustomProperties(details),
      },
    });
  });
  useEffect(() => {
    if (error) report(error);
  }, [error]);
}

/** Whether the first of the offers has expired. By the clock, since a phone's timers stand still while it sleeps. */
function useHasExpired(offers: FlightOffer[]) {
  const expirationTime = offers.reduce((first, { expiresAt }) => Math.min(first, Date.parse(expiresAt)), Infinity);
  return useClock(() => expirationTime <= getCurrentTimestamp());
}

/** A link names an airport by its code alone. */
function useNamedAirport(airport: AirportOrAreaItem): AirportOrAreaItem {
  const { iataCode, name } = airport;
  const { data } = useGetAirportsQuery({ query: iataCode, limit: 1 }, { skip: name !== iataCode });
  return data?.airports?.find((found) => found.iataCode === iataCode) ?? airport;
}

interface Props {
  search: FlightSearch;
  children: ReactNode;
}

/** Runs a search and holds what the member chose in its results. Another search starts it anew. */
export function FlightSearchProvider({ search, children }: Props) {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const searchKey = JSON.stringify(toAddressParams(search));
  const [shownKey, setShownKey] = useState(searchKey);
  const [state, setState] = useState(() => startState(search, 0));
  if (searchKey !== shownKey) {
    setShownKey(searchKey);
    setState(startState(search, state.refetchTrigger + 1));
  }
  const update = (changes: Partial<ResultsState>) => setState((current) => ({ ...current, ...changes }));

  const { origin, destination, departureDate, returnDate, adults, children: childCount, infants, tripId } = search;
  const { currentData, isFetching, error } = useSearchFlightsQuery({
    origin: origin.iataCode,
    destination: destination.iataCode,
    departureDate,
    ...(returnDate && { returnDate }),
    adults,
    children: childCount,
    infants,
    isMember: isAuthenticated,
    attempt: state.refetchTrigger,
  });
  const shownSearch = withShownPrices(search, state);
  const namedSearch = { ...shownSearch, origin: useNamedAirport(origin), destination: useNamedAirport(destination) };
  const offers = currentData?.offers ?? NO_OFFERS;
  const tripType = returnDate ? 'round-trip' : 'one-way';
  useReportedError(error);
  const hasExpired = useHasExpired(offers);

  function selectTab(selectedTab: FlightTab) {
    const showAwardPrice = selectedTab === 'award';
    if (showAwardPrice === state.showAwardPrice) {
      const cabinClass = showAwardPrice ? state.filterState.cabinClass : undefined;
      return update({ filterState: { ...state.filterState, cabinClass, selectedTab } });
    }
    const { filterState, otherFilterState } = state;
    const { stopsFilter, airlines } = filterState.filters;
    const defaults = showAwardPrice ? AWARD_PRICING_DEFAULT_FILTERS : FLIGHT_DEFAULT_FILTERS;
    update({
      showAwardPrice,
      otherFilterState: filterState,
      filterState: {
        selectedTab,
        cabinClass: showAwardPrice ? (otherFilterState?.cabinClass ?? CabinClass.ECONOMY) : undefined,
        filters: { ...(otherFilterState?.filters ?? defaults), stopsFilter, airlines },
      },
    });
  }

  function selectOffer(offer: FormattedFlightOffer) {
    if (!isAuthenticated) return askToSignIn();
    if (tripType === 'one-way' || state.selectedOutboundOffer) {
      return navigateTo('FlightCheckout', { initialCheckoutOfferId: offer.id, tripId });
    }
    const cabinClass = offer.outboundSlice.segments[0]?.passengers?.[0]?.cabinClass;
    update({ selectedOutboundOffer: offer, ...(cabinClass && { returnCabinClass: cabinClass }) });
  }

  const view: ViewContext = {
    ...state,
    showExpiredAlert: !isFetching && hasExpired,
    setFilters: (filters) => update({ filterState: { ...state.filterState, filters } }),
    selectTab,
    setAwardCabinClass: (cabinClass) => update({ filterState: { ...state.filterState, cabinClass } }),
    setPreviewOffer: (previewOffer) => update({ previewOffer }),
    setSelectedOutboundOffer: (selectedOutboundOffer) => update({ selectedOutboundOffer }),
    selectOffer,
    searchAgain: () =>
      setState((current) => ({ ...current, previewOffer: null, refetchTrigger: current.refetchTrigger + 1 })),
  };
  const data: DataContext = {
    search: namedSearch,
    tripType,
    offers,
    hasForeignFaresOnly: offers.length === 0 && Boolean(currentData?.sentCount),
    airlines: offers.length > 0 ? getAirlinesForResults(offers) : EMPTY_AIRLINES,
    awardPricingMap: buildAwardPricingMap(currentData?.awardPricingResults),
    isLoading: isFetching,
    error,
  };
  return (
    <FlightSearchViewContext value={view}>
      <FlightSearchDataContext value={data}>{children}</FlightSearchDataContext>
    </FlightSearchViewContext>
  );
}

export function useFlightSearchViewContext(): ViewContext {
  const view = use(FlightSearchViewContext);
  if (!view) throw new Error('useFlightSearchViewContext must be used within a FlightSearchProvider');
  return view;
}

export function useFlightSearchDataContext(): DataContext {
  const data = use(FlightSearchDataContext);
  if (!data) throw new Error('useFlightSearchDataContext must be used within a FlightSearchProvider');
  return data;
}

export function useFlightSearchContext(): ViewContext & DataContext {
  const view = useFlightSearchViewContext();
  const data = useFlightSearchDataContext();
  return { ...view, ...data };
}
