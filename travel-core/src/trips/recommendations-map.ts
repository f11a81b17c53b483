/** An advisor's proposal on a map, and its items as something to ask the concierge about. */
import type { ConciergePickupRecord } from '@core/features/concierge/types';
import { getCostNumber } from '../amounts';
import { getAllOverallCabinClasses } from '../flights/cabins';
import type { FlightOffer, FlightPlace } from '../flights/types';
import { getNumberOfNights } from '../hotels/stays';
import { travelStrings } from '../texts/travel';
import type { ActivityRecommendation, FlightRecommendation, HotelRecommendation } from './recommendations';
import { formatPricePerNight } from './recommendations-details';
import { type ActivityType, type ItineraryItem, ItineraryItemType, type Trip, type TripActivity } from './types';

export interface HotelCardData {
  /**
   * A fixed value by which code that handles several kinds of cards can tell this one.
   */
  kind: 'hotel';
  imageUrl?: string;
  subLabel: string;
  roomName?: string;
  /**
   * Finished text including the currency, not a number to calculate with. Left out if the total or
   * the nightly price isn't known.
   */
  pricePerNight?: string;
}

/**
 * The `id` depends on the kind: a hotel has its recommendation's id, an activity its own, and a
 * flight marker the airport's code, with the segment's id appended if there is one. The sets given
 * to filterProposalMapMarkers have to hold ids of the same form.
 */
export interface ProposalMapMarker {
  id: string;
  lat: number;
  lng: number;
  label: string;
  type: 'hotel' | 'activity' | 'flight';
  /**
   * Set for markers that come from itinerary items with a segment. Markers from the trip's own
   * lists have none, so a filter by segment removes them.
   */
  segmentId?: string;
  flightDirection?: 'origin' | 'destination';
  activityType?: ActivityType | null;
  placeId?: string | null;
  card?: HotelCardData;
}

interface MapPosition {
  lat: number;
  lng: number;
}

/**
 * The direction is that of the first flight found between the two places; see getFlightLines.
 */
export interface FlightLine {
  origin: MapPosition;
  destination: MapPosition;
}

/** 0 is a position like any other. */
function toPosition(place?: { latitude?: number | null; longitude?: number | null } | null): MapPosition | undefined {
  // The loose comparison catches null and undefined but lets 0 through, which a plain truth test
  // would not. Half a position counts as none.
  const { latitude, longitude } = place ?? {};
  return latitude == null || longitude == null ? undefined : { lat: latitude, lng: longitude };
}

export function buildHotelCardData({ quoteDetails }: HotelRecommendation): HotelCardData {
  const { hotelDetails, stayDetails } = quoteDetails;
  // The first room and its first rate stand for the whole quote, for the name as well as the
  // price.
  const room = hotelDetails.rooms?.[0];
  // The total covers the whole stay, which is why it is divided over the nights below. A missing
  // total, or one of 0, leaves the card without a price.
  const total = room?.rates?.[0]?.priceDetails.usdAmounts.total;
  // Trimming makes a city of nothing but spaces empty, so the label falls back to the plain word
  // for a hotel instead of ending in a separator.
  const city = hotelDetails.address?.city?.trim();
  const nights = getNumberOfNights(stayDetails.checkInDate, stayDetails.checkOutDate);
  return {
    kind: 'hotel',
    imageUrl: hotelDetails.images?.[0]?.url,
    subLabel: city ? `${travelStrings.HOTEL} · ${city}` : travelStrings.HOTEL,
    roomName: room?.name || undefined,
    pricePerNight: (total && formatPricePerNight(total, nights)) || undefined,
  };
}

/** Adds a marker for each airport that isn't shown yet, once a segment. */
export function addFlightMarkers(
  offer: Partial<Pick<FlightOffer, 'slices'>> | null | undefined,
  shownIds: Set<string>,
  markers: ProposalMapMarker[],
  segmentId?: string | null,
): void {
  const add = (airport: FlightPlace | undefined, flightDirection: 'origin' | 'destination') => {
    const position = toPosition(airport);
    // An airport without a code can't be recognized again, and one without coordinates can't be
    // drawn, so both are skipped.
    if (!airport?.iataCode || !position) return;
    const { iataCode, name } = airport;
    // JFK in segment s1 becomes "JFK-s1", so each segment can have its own marker for the same
    // airport. Without a segment the id is "JFK".
    const id = segmentId ? `${iataCode}-${segmentId}` : iataCode;
    if (shownIds.has(id)) return;
    // The bare code is noted as well, so a later call without a segment doesn't draw the airport a
    // second time. A call for another segment still adds its own marker, because its full id is
    // new.
    shownIds.add(id).add(iataCode);
    const segment = segmentId ? { segmentId } : {};
    // An airport keeps the direction in which it was first met. For JFK to LHR and back, the
    // result is two markers: JFK as origin and LHR as destination.
    markers.push({ id, ...position, label: name || iataCode, type: 'flight', flightDirection, ...segment });
  };
  for (const { origin, destination } of offer?.slices ?? []) {
    add(origin, 'origin');
    add(destination, 'destination');
  }
}

/**
 * Planned and proposed activities both pass through here, so they look the same on the map. A
 * missing title becomes an empty label.
 */
const toActivityMarker = (
  id: string,
  position: MapPosition,
  { title, activityType, placeId }: Pick<TripActivity, 'activityType'> & { title?: string; placeId?: string | null },
): ProposalMapMarker => ({ id, ...position, label: title ?? '', type: 'activity', activityType, placeId });

/** In drawing order. Without `items`, the trip's own lists of recommendations count too. */
export function getProposalMapMarkers(trip: Trip, items?: readonly ItineraryItem[]): ProposalMapMarker[] {
  const markers: ProposalMapMarker[] = [];
  // Shared by `addOnce` and addFlightMarkers through all the passes below, so whichever source
  // comes first decides how a marker looks.
  const shownIds = new Set<string>();
  const addOnce = (marker: ProposalMapMarker | undefined, segmentId?: string | null) => {
    // Recommendations without a position arrive as undefined, so callers needn't check.
    if (!marker || shownIds.has(marker.id)) return;
    shownIds.add(marker.id);
    // The marker is copied to add the segment, and the field stays absent when there is none.
    markers.push(segmentId ? { ...marker, segmentId } : marker);
  };
  const toHotelMarker = (recommendation: HotelRecommendation): ProposalMapMarker | undefined => {
    const { name, geolocation } = recommendation.quoteDetails.hotelDetails;
    const position = toPosition(geolocation);
    return (
      position && {
        id: recommendation.id,
        ...position,
        label: name,
        type: 'hotel',
        card: buildHotelCardData(recommendation),
      }
    );
  };
  // The activity's own id comes before the recommendation's, because itinerary activities are
  // marked by that id. An activity already drawn from the itinerary is thus recognized and not
  // added again.
  const toRecommendedActivityMarker = ({ id, activityDetails }: ActivityRecommendation) => {
    const position = toPosition(activityDetails);
    return position && toActivityMarker(activityDetails.id || id, position, activityDetails);
  };

  // An empty `items` is still a given list and isn't replaced by the trip's; that happens just for
  // null or undefined.
  for (const item of items ?? trip.itinerary?.items ?? []) {
    const { type, segmentId, activity, flightRecommendation, hotelRecommendation } = item;
    const position = toPosition(activity?.location);
    // An activity without a position fails this test and matches neither branch below, so it gets
    // no marker.
    if (type === ItineraryItemType.ACTIVITY && activity && position) {
      const { id, title, activityType, location } = activity;
      addOnce(toActivityMarker(id, position, { title, activityType, placeId: location?.placeId }), segmentId);
    } else if (type === ItineraryItemType.FLIGHT) {
      // A flight without a recommendation needs no check of its own, since a missing offer adds
      // nothing.
      addFlightMarkers(flightRecommendation?.offerDetails, shownIds, markers, segmentId);
    } else if (type === ItineraryItemType.HOTEL && hotelRecommendation) {
      addOnce(toHotelMarker(hotelRecommendation), segmentId);
    }
  }
  // Has to follow the itinerary: airports drawn there carry their segment and have left their bare
  // code in `shownIds`, so this pass adds just the airports that are still missing.
  for (const { offerDetails } of trip.flightRecommendations ?? []) addFlightMarkers(offerDetails, shownIds, markers);
  if (items) return markers;
  // These come last for the same reason: an entry from the itinerary knows its segment, and the
  // one from the list doesn't.
  for (const recommendation of trip.hotelRecommendations ?? []) addOnce(toHotelMarker(recommendation));
  for (const recommendation of trip.activityRecommendations ?? []) addOnce(toRecommendedActivityMarker(recommendation));
  return markers;
}

/** One line for each pair of airports, whichever way it is flown. */
export function getFlightLines(items: readonly ItineraryItem[]): FlightLine[] {
  const lines = new Map<string, FlightLine>();
  // Items without a flight contribute no slices, so a mixed list can be passed.
  for (const slice of items.flatMap(({ flightRecommendation }) => flightRecommendation?.offerDetails?.slices ?? [])) {
    const [origin, destination] = [toPosition(slice.origin), toPosition(slice.destination)];
    // A line needs both ends, so a slice with one unknown position is left out.
    if (!origin || !destination) continue;
    // Sorting the two ends makes the key independent of direction: from 40,-73 to 51,0 and back
    // both give "40,-73-51,0".
    const key = [origin, destination]
      .map(({ lat, lng }) => `${lat},${lng}`)
      .sort()
      .join('-');
    // The first flight on a route sets the direction of its line, and the return flight changes
    // nothing.
    if (!lines.has(key)) lines.set(key, { origin, destination });
  }
  return [...lines.values()];
}

/** The hotels and activities to show. Airports only give the map its lines. */
export function filterProposalMapMarkers(
  markers: readonly ProposalMapMarker[],
  shownHotelIds: ReadonlySet<string>,
  segmentId?: string | null,
  decisions?: ReadonlyMap<string, string> | null,
  primaryActivityIds?: ReadonlySet<string> | null,
): ProposalMapMarker[] {
  return markers.filter(({ id, type, segmentId: ownSegmentId }) => {
    // With decisions given, an id that isn't among them counts as not approved. Null or undefined
    // turns this test off.
    if (decisions && decisions.get(id) !== 'APPROVED') return false;
    // A marker without a segment is dropped as soon as one is asked for. An empty `segmentId` sets
    // no limit.
    if (type === 'flight' || (segmentId && ownSegmentId !== segmentId)) return false;
    // Hotels have to be in their set, so an empty one hides them. Activities are limited just when
    // a set of primary ids is given.
    return type === 'hotel' ? shownHotelIds.has(id) : !primaryActivityIds || primaryActivityIds.has(id);
  });
}

/**
 * Leaving out the two picture fields lets them be declared anew, with null for "no picture",
 * whatever type the record gives them.
 */
export interface TravelPickup extends Omit<ConciergePickupRecord, 'imageUrl' | 'thumbnailUrl'> {
  imageUrl: string | null;
  thumbnailUrl: string | null;
}

/**
 * The `category` set here has to be a key of PROMPTS, or no questions are found for the hotel.
 */
export function buildHotelPickup({ id, quoteDetails }: HotelRecommendation): TravelPickup {
  const { hotelDetails, stayDetails } = quoteDetails;
  // A single picture serves both as image and as thumbnail, and both are null without one.
  const imageUrl = hotelDetails.images?.[0]?.url ?? null;
  return {
    type: 'MERCHANT',
    id,
    title: hotelDetails.name,
    subtitle: hotelDetails.address?.city?.trim() ?? '',
    imageUrl,
    thumbnailUrl: imageUrl,
    category: 'travel_hotel',
    metafields: { checkIn: stayDetails.checkInDate, checkOut: stayDetails.checkOutDate },
  };
}

export function buildFlightPickup({ id, offerDetails }: FlightRecommendation): TravelPickup {
  const { owner, slices, totalAmount } = offerDetails;
  // An empty city name falls through to the airport's code, and a missing place gives an empty
  // text rather than "undefined".
  const nameOf = (place: FlightPlace | undefined) => place?.cityName || place?.iataCode || '';
  const isRoundTrip = slices.length > 1;
  // The first cabin class stands for the offer. If there is none, the subtitle drops it together
  // with the separator.
  const [cabin] = getAllOverallCabinClasses(slices);
  const imageUrl = owner?.logoSymbolUrl ?? null;
  // The title names the first slice, so a round trip reads as its outbound flight. Trimming
  // removes the space in front when the airline's name is unknown.
  return {
    type: 'MERCHANT',
    id,
    title: `${owner?.name ?? ''} ${nameOf(slices[0]?.origin)} → ${nameOf(slices[0]?.destination)}`.trim(),
    subtitle: [isRoundTrip ? travelStrings.ROUND_TRIP : travelStrings.ONE_WAY, cabin].filter(Boolean).join(' · '),
    imageUrl,
    thumbnailUrl: imageUrl,
    category: 'travel_flight',
    metafields: { costCash: getCostNumber(totalAmount), isRoundTrip },
  };
}

/**
 * The keys are the `category` values of the pickups and have to be spelled the same in
 * buildHotelPickup and buildFlightPickup. The lists are handed out without copying, so a caller
 * that sorts or extends one changes it for everybody.
 */
const PROMPTS = new Map([
  [
    'travel_hotel',
    [
      travelStrings.ASK_CONCIERGE_PROMPT_HOTEL_DETAILS,
      travelStrings.ASK_CONCIERGE_PROMPT_HOTEL_AMENITIES,
      travelStrings.ASK_CONCIERGE_PROMPT_HOTEL_ROOM,
    ],
  ],
  [
    'travel_flight',
    [
      travelStrings.ASK_CONCIERGE_PROMPT_FLIGHT_DETAILS,
      travelStrings.ASK_CONCIERGE_PROMPT_FLIGHT_ALTERNATIVES,
      travelStrings.ASK_CONCIERGE_PROMPT_FLIGHT_SEAT,
    ],
  ],
  [
    'travel_activity',
    [
      travelStrings.ASK_CONCIERGE_PROMPT_ACTIVITY_DETAILS,
      travelStrings.ASK_CONCIERGE_PROMPT_ACTIVITY_ALTERNATIVES,
      travelStrings.ASK_CONCIERGE_PROMPT_ACTIVITY_TIPS,
    ],
  ],
  [
    'travel_dining',
    [
      travelStrings.ASK_CONCIERGE_PROMPT_RESTAURANT_DETAILS,
      travelStrings.ASK_CONCIERGE_PROMPT_RESTAURANT_BOOK,
      travelStrings.ASK_CONCIERGE_PROMPT_RESTAURANT_MENU,
    ],
  ],
]);

/** Three questions to suggest about a kind of item. */
export const getTravelPickupPrompts = (category: string): string[] | undefined => PROMPTS.get(category);
