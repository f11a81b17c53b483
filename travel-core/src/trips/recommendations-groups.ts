/** Recommendations that compete for one place in a trip, and what the member decided about them. */
import type {
  ActivityRecommendation,
  FlightRecommendation,
  HotelRecommendation,
  TripChatMessage,
} from './recommendations';
import {
  ActivityType,
  ChatMessageType,
  type ItineraryItem,
  ItineraryItemStatus,
  ItineraryItemType,
  RecommendationReviewState,
  type Trip,
} from './types';

/**
 * The intersection turns a recommendation that an item may lack into one that is there. The type
 * guards in splitRecommendedItems produce these types, so the grouping below reads the
 * recommendation without checking again.
 */
export type HotelItem = ItineraryItem & { hotelRecommendation: HotelRecommendation };
export type FlightItem = ItineraryItem & { flightRecommendation: FlightRecommendation };
export type ActivityItem = ItineraryItem & { activityRecommendation: ActivityRecommendation };

/** One choice that the member has to make. */
export interface RecommendationGroup<Item extends ItineraryItem = ItineraryItem> {
  /** The option shown first. */
  mainItem: Item;
  /**
   * The other options in the order they were passed in, without `mainItem`. Empty when nothing
   * competes with it.
   */
  alternatives: Item[];
}

/**
 * This is the status of the entry in the itinerary, not the member's decision, which sits in the
 * recommendation's `state`. An accepted option still passes as long as its entry keeps this
 * status.
 */
export const isRecommended = ({ status }: ItineraryItem): boolean => status === ItineraryItemStatus.RECOMMENDED;

/** The recommended entries of a trip by kind. */
export function splitRecommendedItems(items: readonly ItineraryItem[] = []) {
  // Flights and hotels are told apart by the recommendation they carry, activities by their type
  // as well. An entry with the status but without a recommendation ends up in none of the lists.
  const recommended = items.filter(isRecommended);
  return {
    flights: recommended.filter((item): item is FlightItem => Boolean(item.flightRecommendation)),
    hotels: recommended.filter((item): item is HotelItem => Boolean(item.hotelRecommendation)),
    activities: recommended.filter(
      (item): item is ActivityItem => item.type === ItineraryItemType.ACTIVITY && Boolean(item.activityRecommendation),
    ),
  };
}

/**
 * The item's type decides which recommendation counts, not whichever field happens to be filled.
 * Entries that are no longer, or never were, recommended give undefined even if they still carry
 * one.
 */
export const getItemRecommendation = (item: ItineraryItem) => {
  const recommendations = {
    [ItineraryItemType.FLIGHT]: item.flightRecommendation,
    [ItineraryItemType.HOTEL]: item.hotelRecommendation,
    [ItineraryItemType.ACTIVITY]: item.activityRecommendation,
    [ItineraryItemType.BLADE]: undefined,
    [ItineraryItemType.BLACKLANE]: undefined,
  };
  // The fallback turns null into undefined, so callers have a single empty value to test for.
  return isRecommended(item) ? (recommendations[item.type] ?? undefined) : undefined;
};

/**
 * Undefined means that there is no recommendation or no state yet. Callers that test for "not
 * rejected" therefore count such an item as still available.
 */
export const getItineraryItemRecommendationState = (item: ItineraryItem): RecommendationReviewState | undefined =>
  getItemRecommendation(item)?.state;

/** Enters the member's decision wherever the trip lists the recommendation. */
export function recordReview(trip: Trip, reviewed: ItineraryItem, state: RecommendationReviewState) {
  // An item that isn't recommended has no id here, so no recommendation with an id of its own is
  // touched.
  const id = getItemRecommendation(reviewed)?.id;
  // The type picks the trip's list to search. Two of the types have no such list, and for them
  // just the itinerary is searched.
  const listed = {
    [ItineraryItemType.FLIGHT]: trip.flightRecommendations,
    [ItineraryItemType.HOTEL]: trip.hotelRecommendations,
    [ItineraryItemType.ACTIVITY]: trip.activityRecommendations,
    [ItineraryItemType.BLADE]: undefined,
    [ItineraryItemType.BLACKLANE]: undefined,
  }[reviewed.type];
  // Keeping to one type matters because ids are compared next: a hotel that shares its id with a
  // flight must not take over the flight's decision.
  const items = trip.itinerary?.items?.filter(({ type }) => type === reviewed.type) ?? [];
  // The trip's list and the itinerary can hold separate objects for one recommendation, so both
  // are updated; otherwise countOpenChoices, which reads the lists, and isChoiceMade, which reads
  // the items, would disagree. The objects are changed in place, so the caller has to pass a trip
  // that it may modify.
  for (const idea of [...(listed ?? []), ...items.map(getItemRecommendation)]) {
    if (idea && idea.id === id) idea.state = state;
  }
}

/**
 * Both dates have to match, so March 2 to 5 and March 2 to 6 are two choices. The separator keeps
 * the key from being empty, which means that groupBy drops no hotel.
 */
const getStayKey = ({ quoteDetails: { stayDetails } }: HotelRecommendation) =>
  `${stayDetails.checkInDate}|${stayDetails.checkOutDate}`;

/** The days of departure, as in "2027-03-02|2027-03-09". Empty if one is unknown. */
export function getFlightRecDateKey({ offerDetails }: FlightRecommendation): string {
  // The day is cut from the text as written, without converting time zones: "2027-03-02T08:15" and
  // "2027-03-02T21:40" both give "2027-03-02". Later segments of a slice don't count.
  const days = offerDetails.slices.map(({ segments }) => segments[0]?.departingAt?.split('T')[0]);
  // One unknown day empties the whole key, because a partial key could match flights that leave on
  // other days. An offer without slices gives an empty key too.
  return days.every(Boolean) ? days.join('|') : '';
}

/**
 * A Map keeps the order of insertion, so groups come in the order of their first member and
 * members in input order. That is why callers can take the first member as the main option. Values
 * with an empty key are left out, and a caller that needs them has to add them itself. For the
 * keys a, b, a and an empty one, the result is [[1st, 3rd], [2nd]].
 */
function groupBy<Value>(values: readonly Value[], getKey: (value: Value) => string): [Value, ...Value[]][] {
  const groups = new Map<string, [Value, ...Value[]]>();
  for (const value of values) {
    const key = getKey(value);
    const group = groups.get(key);
    // The array is already in the map, so pushing to it is enough. A new group starts with its
    // first value, which is what lets the return type promise at least one member.
    if (group) group.push(value);
    else if (key) groups.set(key, [value]);
  }
  return [...groups.values()];
}

/** Hotels for the same nights. */
export const getGroupedHotelItems = (items: readonly HotelItem[]): RecommendationGroup<HotelItem>[] =>
  groupBy(items, ({ hotelRecommendation }) => getStayKey(hotelRecommendation)).map(([mainItem, ...alternatives]) => ({
    mainItem,
    alternatives,
  }));

/** Flights on the same days. */
export const getGroupedFlightItems = (items: readonly FlightItem[]): RecommendationGroup<FlightItem>[] =>
  groupBy(items, ({ flightRecommendation }) => getFlightRecDateKey(flightRecommendation)).map(
    ([mainItem, ...alternatives]) => ({ mainItem, alternatives }),
  );

/** Activities of the same group, led by the one that the advisor prefers; single ones come last. */
export function getGroupedActivityItems(items: readonly ActivityItem[]): RecommendationGroup<ActivityItem>[] {
  // Null, undefined and an empty id all become the empty key that groupBy skips.
  const groupIdOf = ({ activityRecommendation }: ActivityItem) => activityRecommendation.activityGroupId || '';
  const groups = groupBy(items, groupIdOf).map((options) => {
    // With several preferred options the first one leads, and with none the first listed does. The
    // alternatives are then filtered by identity, so the rest keep their order.
    const mainItem = options.find(({ activityRecommendation }) => activityRecommendation.recommended) ?? options[0];
    return { mainItem, alternatives: options.filter((option) => option !== mainItem) };
  });
  // This is the exact counterpart of what groupBy skipped, so each activity lands in one group and
  // none is lost. Both have to use the same `groupIdOf`.
  const singles = items.filter((item) => !groupIdOf(item)).map((mainItem) => ({ mainItem, alternatives: [] }));
  return [...groups, ...singles];
}

/**
 * Groups bare recommendations, as getGroupedHotelItems does for itinerary entries, and by the same
 * key, so both views show the same choices.
 */
export const getGroupedHotelRecs = (recommendations: readonly HotelRecommendation[]) =>
  groupBy(recommendations, getStayKey).map(([mainHotel, ...alternatives]) => ({ mainHotel, alternatives }));

/**
 * A flight with an unknown day of departure is in none of these groups, because its key is empty.
 */
export const getGroupedFlightRecs = (recommendations: readonly FlightRecommendation[]) =>
  groupBy(recommendations, getFlightRecDateKey).map(([mainFlight, ...alternatives]) => ({ mainFlight, alternatives }));

/**
 * Looks up the given option, takes its key and returns whatever shares that key, in input order.
 * The result is empty if the id isn't in the list.
 */
function getOptions<Recommendation extends { id: string }>(
  recommendations: readonly Recommendation[],
  id: string,
  getKey: (recommendation: Recommendation) => string,
): Recommendation[] {
  const shown = recommendations.find((recommendation) => recommendation.id === id);
  const key = shown && getKey(shown);
  // An empty key must not be compared: two flights whose days are unknown would otherwise pass for
  // alternatives to each other.
  return key ? recommendations.filter((recommendation) => getKey(recommendation) === key) : [];
}

/** The options for the same nights, the given one among them. */
export const getHotelRecAlternatives = (recommendations: readonly HotelRecommendation[], id: string) =>
  getOptions(recommendations, id, getStayKey);

/** The options for the same days, the given one among them. */
export const getFlightRecAlternatives = (recommendations: readonly FlightRecommendation[], id: string) =>
  getOptions(recommendations, id, getFlightRecDateKey);

/** Leaves one entry for each choice. */
export function deduplicateAlternativeItems(items: readonly ItineraryItem[]): ItineraryItem[] {
  // Entries that aren't recommended compete with nothing, so they take no part in the grouping and
  // stay in the result.
  const { flights, hotels, activities } = splitRecommendedItems(items);
  const alternativesOf = (groups: RecommendationGroup[]) =>
    groups.flatMap(({ alternatives }) =>
      alternatives.flatMap((item) => {
        // The type in front keeps a flight and a hotel with the same id apart. An alternative
        // without an id can't be named and so isn't hidden.
        const id = getItemRecommendation(item)?.id;
        return id ? `${item.type}:${id}` : [];
      }),
    );
  // Collects what to hide rather than what to keep. Flights without a date key are in no group and
  // therefore remain visible, as do planned entries.
  const hidden = new Set([
    ...alternativesOf(getGroupedFlightItems(flights)),
    ...alternativesOf(getGroupedHotelItems(hotels)),
    ...alternativesOf(getGroupedActivityItems(activities)),
  ]);
  // Filtering the original list keeps its order, with each choice standing where its main item
  // was.
  return items.filter((item) => !hidden.has(`${item.type}:${getItemRecommendation(item)?.id}`));
}

/**
 * An option without a state counts as live, and so does an accepted one that isn't the one shown.
 */
const isLive = ({ id, state }: { id: string; state?: string }, shownId: string) =>
  id !== shownId && state !== RecommendationReviewState.USER_REJECTED;

/** Pictures of the options that are neither shown nor declined. */
export const getHotelAlternativeThumbnails = (
  { mainItem, alternatives }: RecommendationGroup<HotelItem>,
  shownId: string,
): string[] =>
  [mainItem, ...alternatives]
    .filter(({ hotelRecommendation }) => isLive(hotelRecommendation, shownId))
    .flatMap(({ hotelRecommendation }) => hotelRecommendation.quoteDetails.hotelDetails.images?.[0]?.url || []);

/** Logos of the options that are neither shown nor declined. */
export const getFlightAlternativeThumbnails = (
  { mainItem, alternatives }: RecommendationGroup<FlightItem>,
  shownId: string,
): string[] =>
  [mainItem, ...alternatives]
    .filter(({ flightRecommendation }) => isLive(flightRecommendation, shownId))
    .flatMap(({ flightRecommendation }) => flightRecommendation.offerDetails.owner?.logoSymbolUrl || []);

/** True for a choice with an accepted option. */
export const isChoiceMade = ({ mainItem, alternatives }: RecommendationGroup): boolean =>
  [mainItem, ...alternatives].some(
    (item) => getItineraryItemRecommendationState(item) === RecommendationReviewState.USER_ACCEPTED,
  );

/** The choices that the member has yet to make. Once an option is accepted, the others no longer wait. */
export function countOpenChoices(trip: Trip): number {
  // This counts from the trip's lists, not from the itinerary. An ungrouped activity uses its own
  // id as the key, which makes it a choice by itself instead of being skipped by groupBy.
  const choices: { state?: string }[][] = [
    ...groupBy(trip.flightRecommendations ?? [], getFlightRecDateKey),
    ...groupBy(trip.hotelRecommendations ?? [], getStayKey),
    ...groupBy(trip.activityRecommendations ?? [], ({ activityGroupId, id }) => activityGroupId || id),
  ];
  const { USER_ACCEPTED, USER_REJECTED } = RecommendationReviewState;
  // States of rejected and undecided leave a choice open. Two rejected ones close it, since
  // nothing is left to choose, and so does a single accepted one.
  const isOpen = (options: { state?: string }[]) =>
    options.some(({ state }) => state !== USER_REJECTED) && options.every(({ state }) => state !== USER_ACCEPTED);
  return choices.filter(isOpen).length;
}

/** The accepted option of a choice, else the first that the member hasn't declined. */
export function chooseShownItem<Item extends ItineraryItem>({
  mainItem,
  alternatives,
}: RecommendationGroup<Item>): Item {
  // The main item goes first, so it wins each of the searches below in which it qualifies.
  const options = [mainItem, ...alternatives];
  const { USER_ACCEPTED, USER_REJECTED } = RecommendationReviewState;
  // For rejected, undecided, accepted the third option is shown; for rejected, undecided the
  // second. If everything is declined, the main item still gives the caller something to show.
  return (
    options.find((item) => getItineraryItemRecommendationState(item) === USER_ACCEPTED) ??
    options.find((item) => getItineraryItemRecommendationState(item) !== USER_REJECTED) ??
    mainItem
  );
}

/** The options of a choice that are neither shown nor declined. */
export const getOtherOptions = ({ mainItem, alternatives }: RecommendationGroup, shown: ItineraryItem) =>
  [mainItem, ...alternatives].filter(
    (item) => item !== shown && getItineraryItemRecommendationState(item) !== RecommendationReviewState.USER_REJECTED,
  );

export const isRestaurantItem = ({ activity }: ItineraryItem): boolean =>
  activity?.activityType === ActivityType.RESTAURANT;

/**
 * A gap anywhere on the way gives undefined instead of an error.
 */
const getFirstSegment = (offer: FlightRecommendation['offerDetails'] | undefined) => offer?.slices?.[0]?.segments?.[0];

/** The recommended entry that a chat message proposed, while it is on the trip. */
export function findRecommendedItem(
  message: TripChatMessage,
  items: readonly ItineraryItem[] = [],
): HotelItem | FlightItem | undefined {
  const { hotels, flights } = splitRecommendedItems(items);
  if (message.messageType === ChatMessageType.HOTEL_RECOMMENDATION) {
    const { quoteId } = message.message.quoteDetails;
    // A hotel is recognized by its quote, so another quote for the same hotel is not a match.
    return hotels.find(({ hotelRecommendation }) => hotelRecommendation.quoteDetails?.quoteId === quoteId);
  }
  if (message.messageType !== ChatMessageType.FLIGHT_RECOMMENDATION) return undefined;
  // A flight is recognized by its first segment: where it starts, where it lands and when it
  // departs. Offers that differ just in later segments or price match alike, and the first in the
  // list is returned.
  const proposed = getFirstSegment(message.message.offerDetails);
  // Without a segment there is nothing to compare, and the reads of `proposed` below would fail.
  if (!proposed) return undefined;
  return flights.find(({ flightRecommendation }) => {
    const first = getFirstSegment(flightRecommendation.offerDetails);
    // The optional access is needed once: when `first` is missing, the comparison with a known
    // code fails and the next two lines aren't reached.
    return (
      first?.origin.iataCode === proposed.origin.iataCode &&
      first.destination.iataCode === proposed.destination.iataCode &&
      first.departingAt === proposed.departingAt
    );
  });
}

/** The activity that the advisor's note is about, proposed or planned. */
export function findNotedActivity(
  message: TripChatMessage,
  items: readonly ItineraryItem[] = [],
): ItineraryItem | undefined {
  if (message.messageType !== ChatMessageType.ITEM_NOTE) return undefined;
  const { itemId } = message.message;
  // Status plays no part, which is what lets planned activities match too. The id compared is the
  // activity's, not that of a recommendation.
  return items.find(({ type, activity }) => type === ItineraryItemType.ACTIVITY && activity?.id === itemId);
}

/**
 * The two lookups answer to different message types, so at most one of them can find something.
 * Other messages give false.
 */
export const isRecommendationOnTrip = (message: TripChatMessage, items: readonly ItineraryItem[] = []): boolean =>
  (findRecommendedItem(message, items) ?? findNotedActivity(message, items)) !== undefined;
