/** An advisor's proposal: its tabs, what the member has decided and what is still open. */
import { CurrencyCode, formatCurrencyByCurrencyCode } from '@core/services/format/money';
import { pluralizeUnit } from '@core/services/text/words';
import { parseInTimezone } from '@core/services/time/date-time';
import { getTravelDatesString } from '../dates';
import { travelStrings } from '../texts/travel';
import type { FlightRecommendation, HotelRecommendation } from './recommendations';
import { getOfferTotalInUsd } from './recommendations-details';
import {
  type ActivityItem,
  deduplicateAlternativeItems,
  type FlightItem,
  getGroupedActivityItems,
  getGroupedFlightItems,
  getGroupedHotelItems,
  getItineraryItemRecommendationState,
  type HotelItem,
  isChoiceMade,
  isRestaurantItem,
  splitRecommendedItems,
} from './recommendations-groups';
import { type ItineraryItem, ItineraryItemType, RecommendationReviewState, type Trip } from './types';

/**
 * Unlike a missing state, USER_REVIEW says outright that the member is being asked. Some counts
 * below depend on that difference.
 */
const { USER_ACCEPTED, USER_REJECTED, USER_REVIEW } = RecommendationReviewState;

/**
 * A verdict on a whole tab: nothing chosen, partly chosen or settled. It counts choices, not
 * single options.
 */
export interface TabApprovalState {
  state: 'success' | 'warning-partial' | 'warning';
  statusText: string;
}

export interface ProposalTabInfo {
  /** "flights", a segment's id, or empty for the only tab of a trip without segments. */
  id: string;
  /**
   * Tells a view which kind of content to expect. The items themselves come from getTabItems by
   * the tab's `id`.
   */
  type: 'flights' | 'segment';
  label: string;
  subtitle?: string;
  /**
   * The first two values follow from the tab's position, the others from the decisions made in it.
   */
  state: 'default' | 'active' | TabApprovalState['state'];
  /**
   * Set together with an approval state, and absent while the tab is "default" or "active".
   */
  statusText?: string;
}

/**
 * Serves as a tab's id next to the ids of segments. A segment must not have this id, since
 * getTabItems would answer it with the flights.
 */
const FLIGHTS_TAB = 'flights';
const itemsOf = (trip: Trip | undefined): readonly ItineraryItem[] => trip?.itinerary?.items ?? [];
/**
 * Counts choices with an accepted option: three hotels for the same nights, one of them accepted,
 * count as 1.
 */
const countMade = (groups: Parameters<typeof isChoiceMade>[0][]) => groups.filter(isChoiceMade).length;

export function computeFlightsTabApprovalState(flightItems: readonly FlightItem[]): TabApprovalState {
  const groups = getGroupedFlightItems(flightItems);
  const made = countMade(groups);
  // Testing for 0 first also covers the case without any groups, which would otherwise reach the
  // last line and read as success.
  if (made === 0) return { state: 'warning', statusText: travelStrings.PROPOSAL_TAB_NONE };
  // With two travel days and one accepted flight, 1 is less than 2 and the tab is partly done.
  if (made < groups.length) return { state: 'warning-partial', statusText: travelStrings.PROPOSAL_TAB_PARTIALLY };
  return { state: 'success', statusText: travelStrings.PROPOSAL_TAB_ADDED };
}

/** The hotels decide; activities may stay open. */
export function computeSegmentTabApprovalState(
  hotelItems: readonly HotelItem[],
  restaurantItems: readonly ActivityItem[],
  otherActivityItems: readonly ActivityItem[],
): TabApprovalState {
  const hotels = getGroupedHotelItems(hotelItems);
  const hotelsMade = countMade(hotels);
  // Restaurants and other activities are grouped separately and then added up with the hotels. The
  // sum matters just after the hotel choices are settled.
  const total =
    hotelsMade +
    countMade(getGroupedActivityItems(restaurantItems)) +
    countMade(getGroupedActivityItems(otherActivityItems));
  // Requires a hotel choice to exist, so a segment without hotels isn't blamed for lacking one.
  if (hotels.length > 0 && hotelsMade === 0) {
    return { state: 'warning', statusText: travelStrings.PROPOSAL_TAB_NO_HOTEL };
  }
  // With one of two stays chosen, the text gets 1 and 2. Accepted activities don't change that.
  if (hotelsMade < hotels.length) {
    return {
      state: 'warning-partial',
      statusText: travelStrings.PROPOSAL_TAB_HOTEL_RATIO(hotelsMade, hotels.length),
    };
  }
  // From here on each hotel choice is made or there is none. A total of 0 therefore means a
  // segment without hotels in which no activity was accepted. Two stays and one restaurant would
  // give 3.
  if (total === 0) return { state: 'warning', statusText: travelStrings.PROPOSAL_TAB_NONE };
  return { state: 'success', statusText: travelStrings.PROPOSAL_TAB_COUNT_ADDED(total) };
}

/** The day in UTC; undefined for an unreadable time. */
function toUtcDay(time: string | null | undefined): string | undefined {
  // Reading and writing the time in UTC keeps the day from shifting with the time zone of the
  // device. A missing time isn't parsed at all.
  const instant = time ? parseInTimezone(time, 'UTC').getTime() : Number.NaN;
  // The check has to come first, because toISOString throws for an invalid date. The first ten
  // characters are the day, as in "2027-03-02".
  return Number.isNaN(instant) ? undefined : new Date(instant).toISOString().slice(0, 10);
}

/** "Mar 2", "Mar 2 - 5" or "Mar 28 - Apr 2"; empty without both ends. */
export function formatSegmentChipDateRange(startTime?: string | null, endTime?: string | null): string {
  const [start, end] = [toUtcDay(startTime), toUtcDay(endTime)];
  // One readable end isn't enough for a range, so the chip then has no dates.
  return start && end ? getTravelDatesString(start, end) : '';
}

/** The items of a tab, by kind. */
export function getTabItems(trip: Trip, tabId: string) {
  const { flights, hotels, activities } = splitRecommendedItems(itemsOf(trip));
  // Flights have a tab of their own whatever their segment, so the other tabs return none.
  if (tabId === FLIGHTS_TAB) return { flights, hotels: [], restaurants: [], activities: [] };
  // The empty id belongs to the single tab of a trip without segments and takes in each item, even
  // one that carries a segment's id.
  const isOfTab = ({ segmentId }: ItineraryItem) => tabId === '' || segmentId === tabId;
  const ofTab = activities.filter(isOfTab);
  // Restaurants are activities by type, so they are split off by the same test used both ways.
  // Each activity of the tab is in exactly one of the two lists.
  return {
    flights: [],
    hotels: hotels.filter(isOfTab),
    restaurants: ofTab.filter(isRestaurantItem),
    activities: ofTab.filter((item) => !isRestaurantItem(item)),
  };
}

/**
 * Judges a tab by the same items that getTabItems gives for display, so the verdict can't drift
 * from what the tab contains.
 */
function getApprovalState(trip: Trip, tabId: string): TabApprovalState {
  const { flights, hotels, restaurants, activities } = getTabItems(trip, tabId);
  return tabId === FLIGHTS_TAB
    ? computeFlightsTabApprovalState(flights)
    : computeSegmentTabApprovalState(hotels, restaurants, activities);
}

/**
 * Also fixes the order of the tabs, on which computeProposalTabInfos relies to tell which ones
 * come before the open one.
 */
function listTabs({ segments, destination, itinerary }: Trip): Omit<ProposalTabInfo, 'state'>[] {
  const { flights } = splitRecommendedItems(itinerary?.items ?? []);
  // Copied first, because sorting works in place and would reorder the trip's own segments.
  const segmentTabs = [...(segments ?? [])]
    .sort((a, b) => a.sortOrder - b.sortOrder)
    .map(({ id, title, startTime, endTime }) => {
      const subtitle = formatSegmentChipDateRange(startTime, endTime);
      // Spreading an empty text adds nothing, so a segment without dates has no `subtitle` field.
      return { id, type: 'segment' as const, label: title, ...(subtitle && { subtitle }) };
    });
  // The flights tab depends on the groups, not on the items: flights whose days are unknown form
  // no group and don't bring it up by themselves. At least one segment tab is always present, if
  // need be with the empty id.
  return [
    ...(getGroupedFlightItems(flights).length > 0
      ? [{ id: FLIGHTS_TAB, type: 'flights' as const, label: travelStrings.ALL_FLIGHTS }]
      : []),
    ...(segmentTabs.length > 0
      ? segmentTabs
      : [{ id: '', type: 'segment' as const, label: destination?.name || travelStrings.ALL }]),
  ];
}

/** Tabs before the open one, and those in `reviewedTabIds`, show what was decided in them. */
export function computeProposalTabInfos(
  trip: Trip,
  activeTabId: string | undefined,
  reviewedTabIds: ReadonlySet<string> = new Set(),
): ProposalTabInfo[] {
  const tabs = listTabs(trip);
  // Gives -1 without an open tab or for an unknown id. The tabs that aren't reviewed then stay
  // "default".
  const active = tabs.findIndex(({ id }) => id === activeTabId);
  return tabs.map((tab, index) => {
    // A reviewed tab skips both tests and shows its decisions even while it is open or further on.
    // With tabs flights, a and b, and a open, flights shows its result, a is "active" and b
    // "default"; once b is reviewed, it shows its result too.
    if (!reviewedTabIds.has(tab.id)) {
      if (index === active) return { ...tab, state: 'active' };
      if (active === -1 || index > active) return { ...tab, state: 'default' };
    }
    return { ...tab, ...getApprovalState(trip, tab.id) };
  });
}

/** A saved flight or hotel with its current price. */
export interface RefreshedPrice {
  /**
   * Null or absent leaves the saved recommendation as it is.
   */
  flightRecommendation?: FlightRecommendation | null;
  hotelRecommendation?: HotelRecommendation | null;
}

/** The decision stays: it may have changed since the price was asked for. */
const renew = <Saved extends { id: string; state?: RecommendationReviewState }>(
  saved: Saved,
  fresh: Saved | null | undefined,
): Saved => (fresh?.id === saved.id ? { ...fresh, state: saved.state } : saved);

/**
 * Returns a copy and leaves the item alone. Only recommendations that the item already has are
 * renewed, and only by one with the same id, so a price can't add an option or swap it for
 * another.
 */
export function withRefreshedPrice(item: ItineraryItem, price: RefreshedPrice): ItineraryItem {
  const { flightRecommendation: flight, hotelRecommendation: hotel } = item;
  return {
    ...item,
    ...(flight && { flightRecommendation: renew(flight, price.flightRecommendation) }),
    ...(hotel && { hotelRecommendation: renew(hotel, price.hotelRecommendation) }),
  };
}

/** The trip with the prices that were asked for since it was loaded, by the recommendation's id. */
export const withRefreshedPrices = (trip: Trip, prices: ReadonlyMap<string, RefreshedPrice>): Trip => ({
  ...trip,
  flightRecommendations: trip.flightRecommendations?.map((one) => renew(one, prices.get(one.id)?.flightRecommendation)),
  hotelRecommendations: trip.hotelRecommendations?.map((one) => renew(one, prices.get(one.id)?.hotelRecommendation)),
  itinerary: trip.itinerary && {
    ...trip.itinerary,
    items: trip.itinerary.items?.map((item) => {
      // An item is looked up by its flight first, then by its hotel. Without a new price the same
      // object is returned.
      const price = prices.get((item.flightRecommendation ?? item.hotelRecommendation)?.id ?? '');
      return price ? withRefreshedPrice(item, price) : item;
    }),
  },
});

export interface RecommendationsSummary {
  /** What the accepted flights and hotels cost, in US dollars. */
  formattedBalanceDue: string;
  /** Accepted flights and hotels that the balance leaves out, because their price in US dollars isn't known. */
  unpricedCount: number;
  /**
   * Single recommendations of the three kinds, activities included, although these are not part of
   * the balance.
   */
  approvedCount: number;
  /**
   * Flights and hotels count while their state is USER_REVIEW, activities as long as they are
   * neither accepted nor rejected, so also without a state.
   */
  suggestionsCount: number;
}

/** "Plus 1 price to be confirmed" */
export const describeUnpriced = (count: number) =>
  `Plus ${pluralizeUnit({ count, singularUnitName: 'price', showCount: true })} to be confirmed`;

export function getRecommendationsSummary(trip: Trip | undefined): RecommendationsSummary {
  const { hotelRecommendations, flightRecommendations, activityRecommendations } = trip ?? {};
  // A missing trip or list becomes empty, which leads to a balance of zero and counts of 0.
  const [hotels, flights, activities] = [
    hotelRecommendations ?? [],
    flightRecommendations ?? [],
    activityRecommendations ?? [],
  ];
  const isAccepted = ({ state }: { state?: string }) => state === USER_ACCEPTED;
  const isWaiting = ({ state }: { state?: string }) => state === USER_REVIEW;
  // Unknown prices stay in this list for now, so that its length is the number of accepted flights
  // and hotels. A hotel's price is that of the first rate of its first room, as on its map card.
  const prices = [
    ...hotels
      .filter(isAccepted)
      .map(({ quoteDetails }) => quoteDetails.hotelDetails.rooms?.[0]?.rates[0]?.priceDetails.usdAmounts.total),
    ...flights.filter(isAccepted).map(({ offerDetails }) => getOfferTotalInUsd(offerDetails)),
  ];
  // Testing the type keeps a price of 0, which a truth test would count as unknown.
  const known = prices.filter((price) => typeof price === 'number');
  // Prices of 800, unknown and 450 give a balance of 1250 and an `unpricedCount` of 1.
  return {
    formattedBalanceDue: formatCurrencyByCurrencyCode(CurrencyCode.USD, true).format(
      known.reduce((sum, price) => sum + price, 0),
    ),
    unpricedCount: prices.length - known.length,
    approvedCount: [...hotels, ...flights, ...activities].filter(isAccepted).length,
    suggestionsCount:
      [...hotels, ...flights].filter(isWaiting).length +
      activities.filter(({ state }) => state !== USER_ACCEPTED && state !== USER_REJECTED).length,
  };
}

const THUMBNAILS = 2;

/** Up to two pictures of what still waits for the member. */
export function getSuggestionThumbnails(trip: Trip | undefined): string[] {
  // Hotels come first, so two waiting hotels with pictures leave no room for an airline's logo.
  // The list is cut at the very end, so an option without a picture takes up no place.
  const isWaiting = ({ state }: { state?: string }) => state === USER_REVIEW;
  return [
    ...(trip?.hotelRecommendations ?? [])
      .filter(isWaiting)
      .flatMap(({ quoteDetails }) => quoteDetails.hotelDetails.images?.[0]?.url || []),
    ...(trip?.flightRecommendations ?? [])
      .filter(isWaiting)
      .flatMap(({ offerDetails }) => offerDetails.owner?.logoSymbolUrl || []),
  ].slice(0, THUMBNAILS);
}

/** True for a proposal of which the member has accepted nothing yet. */
export function hasNoAcceptedRecommendations(trip: Trip | undefined): boolean {
  // Read from the trip's lists, so the status of the itinerary's entries has no influence.
  const all = [
    ...(trip?.hotelRecommendations ?? []),
    ...(trip?.flightRecommendations ?? []),
    ...(trip?.activityRecommendations ?? []),
  ];
  // The length has to be tested because `every` is true for an empty list, and a trip without
  // recommendations is no proposal. Rejected options count as not accepted.
  return all.length > 0 && all.every(({ state }) => state !== USER_ACCEPTED);
}

/**
 * Applied after the two kinds are mixed, so both can appear among the pictures.
 */
const SPLASH_PICTURES = 5;

/** Pictures of the proposed hotels and activities, in turn. */
export function getSplashScreenImages(trip: Trip | undefined): string[] {
  const hotels = (trip?.hotelRecommendations ?? []).flatMap(
    ({ quoteDetails }) => quoteDetails.hotelDetails.images?.[0]?.url || [],
  );
  const activities = (trip?.activityRecommendations ?? []).flatMap(
    ({ activityDetails }) => activityDetails.imageUrl || [],
  );
  // Takes one of each per round: hotels h1, h2, h3 and activity a1 give h1, a1, h2, h3. The longer
  // list sets the number of rounds, and the gaps of the shorter one are filtered out. Array.from
  // fills its places with undefined; flatMap would skip the holes of a bare `new Array(n)`.
  return Array.from({ length: Math.max(hotels.length, activities.length) })
    .flatMap((_, index) => [hotels[index], activities[index]])
    .filter((url): url is string => url !== undefined)
    .slice(0, SPLASH_PICTURES);
}

/** One entry for each choice. */
export const buildNonEditPreviewEntries = (items: readonly ItineraryItem[]) =>
  deduplicateAlternativeItems(items).map((item) => ({ kind: 'item' as const, item }));

/** The accepted items: flights and hotels are booked in the app, activities aren't. */
export function getBookableItemGroups(trip: Trip) {
  // The state is read through getItemRecommendation, so an entry must still have the recommended
  // status. Once it moves on to another status, it is in neither list.
  const accepted = itemsOf(trip).filter((item) => getItineraryItemRecommendationState(item) === USER_ACCEPTED);
  // No other types slip into `bookableItems`, because only flights, hotels and activities can have
  // a recommendation and thus a state.
  return {
    bookableItems: accepted.filter(({ type }) => type !== ItineraryItemType.ACTIVITY),
    offlineItems: accepted.filter(({ type }) => type === ItineraryItemType.ACTIVITY),
  };
}

/** The option of each activity choice that lists and the map show. */
export function getPrimaryActivityIds(trip: Trip | undefined, items = itemsOf(trip)): Set<string> {
  // The main item is the one the advisor prefers, or else the first of its group. The member's
  // decision isn't looked at.
  const groups = getGroupedActivityItems(splitRecommendedItems(items).activities);
  // The ids fall back in the same order as those of the markers for proposed activities, so the
  // set fits filterProposalMapMarkers as `primaryActivityIds`.
  return new Set(
    groups.flatMap(
      ({ mainItem: { activityRecommendation } }) =>
        activityRecommendation.activityDetails.id || activityRecommendation.id || [],
    ),
  );
}
