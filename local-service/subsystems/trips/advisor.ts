/** Plays the travel advisor: proposes flights, hotels and activities for a trip, and answers in its chat. */

import { randomUUID } from 'node:crypto';
import type { CalendarDate } from '@core/services/time/calendar-date';
import type {
  ActivityRecommendation,
  FlightRecommendation,
  HotelRecommendation,
  TripChatMessage,
} from '@travel/trips/recommendations';
import type { ItineraryItem, RecommendationReviewState, Trip, TripActivity } from '@travel/trips/types';
import { refuse } from '../../kit/answer.ts';
import { addDays, SECOND_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { bookingsOf as flightBookingsOf } from '../flights/bookings/bookings.ts';
import { hotelBookingsOf } from '../hotels/stays.ts';
import { motifUrl } from '../pictures/catalog.ts';
import { members } from '../start/members.ts';
import { clockToInstant } from '../town/open-days.ts';
import { noise, pick } from '../town/random.ts';
import { planActivity } from './activities.ts';
import {
  arrivalDayOf,
  CHEAPER_WORDS,
  cityOf,
  type FlightChoice,
  findFlightLike,
  findFlights,
  findHotelLike,
  findHotels,
  findKnownFlight,
  flightSearchFor,
  type HotelChoice,
  nameArea,
  refreshFlight,
  refreshHotel,
  stayFor,
} from './advisor-options.ts';
import { type Tip, tipsFor } from './advisor-places.ts';
import { findTrip, type StoredTrip, trips } from './trips.ts';

/**
 * Common to the three kinds of saved items. The id comes from the counter in Advice and is the one
 * that reviews and refreshes refer to.
 */
interface SavedBase {
  id: string;
  /** The member sees it from this instant on. */
  at: number;
  /**
   * Starts as USER_REVIEW. A declined item keeps its place in the list, so that it can be shown as
   * declined and is known when another option is looked for.
   */
  state: RecommendationReviewState;
  userNote?: string;
}

type SavedFlight = SavedBase & { kind: 'flight'; choice: FlightChoice };
type SavedHotel = SavedBase & { kind: 'hotel'; choice: HotelChoice };
/**
 * `day` is the calendar day that the tip's offset led to. Activities with the same groupId are
 * alternatives, of which one can be accepted at a time.
 */
type SavedActivity = SavedBase & { kind: 'activity'; tip: Tip; day: string; groupId?: string; recommended: boolean };
type Saved = SavedFlight | SavedHotel | SavedActivity;

/** What an advisor did for one trip. Messages and saved items that lie in the future aren't there yet for the member. */
interface Advice {
  /**
   * Stays the id of the trip that the advice was started for, even after that trip has been merged
   * into another one. findTrip leads from it to the trip that it belongs to now.
   */
  tripId: string;
  memberId: string;
  advisorName: string;
  /** An airport's code. */
  origin: string;
  /** The plan that the ideas are for. */
  plan: string;
  /**
   * In the order in which they were added, which needn't be the order of their times: an answer
   * can be due before a proposal that was written earlier. readChat sorts them.
   */
  messages: TripChatMessage[];
  /**
   * The first item of a kind is the one that gets presented, so the order counts. Booked options
   * stay in here and are filtered out on reading, whereas reserved activities are removed.
   */
  saved: Saved[];
  /**
   * Goes on counting when the ideas are replaced, so an id of a former plan can't point to a new
   * idea.
   */
  lastSavedId: number;
  /** When the member last read the chat. */
  readAt: number;
}

/**
 * One list per world, shared by all functions below. They change its entries in place.
 */
const files = piece('trip-advisors', () => [] as Advice[]);

const ADVISORS = ['Maya Lindgren', 'Theo Okafor', 'Elena Ruiz', 'Sam Whitaker'];
const HOME_AIRPORT = 'JFK';

/**
 * Without a known first name the greeting reads “Hi there”.
 */
const firstNameOf = (world: World, memberId: string) =>
  members(world).find(({ id }) => id === memberId)?.firstName ?? 'there';
/**
 * A plain date such as 2027-03-02 is parsed as midnight in UTC. Formatted in a zone west of it, it
 * would come out as Mar 1.
 */
const dayText = new Intl.DateTimeFormat('en-US', { month: 'short', day: 'numeric', timeZone: 'UTC' });
const datesOf = ({ startDate, endDate }: StoredTrip) =>
  [startDate, endDate].map((day) => dayText.format(new Date(day))).join(' to ');

type Content = Pick<TripChatMessage, 'messageType' | 'message'>;

/**
 * Nothing is scheduled: a message is stored at once with the time at which it is due, and readers
 * leave it out until the world's clock has reached that time.
 */
function say(advice: Advice, at: number, content: Content, source: TripChatMessage['messageSource'] = 'FROM_ADVISOR') {
  const message = { messageId: randomUUID(), messageSource: source, sendTime: new Date(at).toISOString(), ...content };
  advice.messages.push(message as TripChatMessage);
}

const sayText = (advice: Advice, at: number, text: string) =>
  say(advice, at, { messageType: 'TEXT', message: { text } });

/**
 * Omit is applied to each kind by itself. Applied to the union, it would keep just the properties
 * that all kinds share and lose `choice` and `tip`.
 */
type NewItem =
  | Omit<SavedFlight, 'id' | 'at' | 'state'>
  | Omit<SavedHotel, 'id' | 'at' | 'state'>
  | Omit<SavedActivity, 'id' | 'at' | 'state'>;

/**
 * Returns the very object that is in the list, so later changes to its state or choice show up in
 * the proposal.
 */
function save(advice: Advice, at: number, item: NewItem): Saved {
  advice.lastSavedId += 1;
  const saved = { id: String(advice.lastSavedId), at, state: 'USER_REVIEW', ...item } as Saved;
  advice.saved.push(saved);
  return saved;
}

/**
 * The trip's id is part of it because the counters of two trips may reach the same number.
 */
const idOf = ({ tripId }: Advice, { id }: SavedBase) => `${tripId}-${id}`;

const toQuote = (advice: Advice, saved: SavedHotel) => ({
  quoteId: idOf(advice, saved),
  stayDetails: {
    checkInDate: saved.choice.stay.checkInDate as CalendarDate,
    checkOutDate: saved.choice.stay.checkOutDate as CalendarDate,
  },
  hotelDetails: saved.choice.hotel,
});

/** The note is repeated as a text of its own, for apps that don't show notes. */
function present(advice: Advice, at: number, saved: SavedFlight | SavedHotel, text: string) {
  if (saved.kind === 'hotel') {
    say(advice, at, { messageType: 'HOTEL_RECOMMENDATION', message: { text, quoteDetails: toQuote(advice, saved) } });
  } else {
    say(advice, at, { messageType: 'FLIGHT_RECOMMENDATION', message: { text, offerDetails: saved.choice.offer } });
  }
  // The 200 ms put the text right behind its card once the messages are sorted by time, and still
  // ahead of the next card of a proposal.
  sayText(advice, at + 200, text);
}

/** Writes about one of the activities that were proposed. */
function noteOn(advice: Advice, at: number, saved: SavedActivity, text: string) {
  // The note has to carry the same id as the activity itself, so both are built by activityIdOf
  // from the id of the planned trip.
  say(advice, at, { messageType: 'ITEM_NOTE', message: { text, itemId: activityIdOf(advice.tripId, saved) } });
  sayText(advice, at + 200, text);
}

function saveActivities(
  advice: Advice,
  at: number,
  { city, arrival, trip }: { city: string; arrival: string; trip: StoredTrip },
) {
  // The position of a tip has a meaning: the first two are alternatives for one dinner, and the
  // first is the recommended one.
  for (const [index, tip] of tipsFor(city).entries()) {
    // The tip's day counts from the arrival. With an arrival on 2027-03-03, an offset of 1 gives
    // 2027-03-04.
    const day = addDays(arrival, tip.day);
    const groupId = index < 2 ? `${trip.id}-dinner` : undefined;
    // ISO dates compare correctly as strings. The last day of the trip still counts, and tips
    // beyond it are dropped, so a short trip gets fewer ideas.
    if (day <= trip.endDate) save(advice, at, { kind: 'activity', tip, day, groupId, recommended: index === 0 });
  }
}

/**
 * Flights have to be found first, since the arrival of the first one decides when the stay begins
 * and on which days the activities fall. All ideas are saved for the same instant, while the
 * messages about them follow one another.
 */
function propose(world: World, trip: StoredTrip, advice: Advice, at: number) {
  const city = cityOf(trip);
  const search = flightSearchFor(trip, advice.origin);
  const flights = search ? findFlights(world, search, { memberId: trip.memberId }) : [];
  // A night flight that leaves on March 2 and lands on March 3 moves the start of the stay to
  // March 3. Without a flight, the trip's first day is used.
  const arrival = flights[0] ? arrivalDayOf(flights[0].offer) : trip.startDate;
  const stay = stayFor(trip, arrival);
  const hotels = city && stay ? findHotels(world, city, stay) : [];
  for (const choice of flights) save(advice, at, { kind: 'flight', choice });
  for (const choice of hotels) save(advice, at, { kind: 'hotel', choice });
  if (city) saveActivities(advice, at, { city: city.id, arrival, trip });
  // Asks for unbooked rather than open ideas: those saved just now lie in the future, so listOpen
  // would leave them out. Kinds that are booked already get no card.
  const ideas = listUnbooked(world, advice);
  if (ideas.length === 0) {
    return sayText(advice, at, `I’m still looking into ${trip.place}. What would make this trip special for you?`);
  }
  // The first of each kind is presented. The others are in the proposal without a message of their
  // own.
  const flight = ideas.find((saved) => saved.kind === 'flight');
  const hotel = ideas.find((saved) => saved.kind === 'hotel');
  const activity = ideas.find((saved) => saved.kind === 'activity');
  if (flight) {
    const { owner } = flight.choice.offer;
    present(advice, at, flight, `${owner.name} has the best times for you, and you can change the flight for free.`);
  }
  if (hotel) {
    const { name, neighborhood } = hotel.choice.hotel;
    // The hotel follows the flight after 2 seconds, the note on the activity after 3 and the
    // closing text after 4, which fixes their order in the chat.
    present(
      advice,
      at + 2 * SECOND_MS,
      hotel,
      `${name} is my favorite in ${nameArea(neighborhood)}. Great rooms, kind people.`,
    );
  }
  if (activity) noteOn(advice, at + 3 * SECOND_MS, activity, 'This one fills up weeks ahead, so let’s decide early.');
  sayText(
    advice,
    at + 4 * SECOND_MS,
    `Your proposal for ${trip.place} is ready. Accept what you like, and tell me what you’d change.`,
  );
}

/**
 * Serves as a fingerprint for comparing plans. The properties are written in a fixed order, so
 * equal values give equal strings.
 */
const planOf = ({ startDate, endDate, travelers }: StoredTrip, origin: string) =>
  JSON.stringify({ startDate, endDate, travelers, origin });

interface Start {
  origin?: string;
  /**
   * When the advice begins, by default now. An instant in the past makes messages and ideas
   * visible that have become due since.
   */
  at?: number;
}

/** Trips that were merged bring theirs along. */
const listAdvice = (world: World, trip: StoredTrip | undefined) =>
  files(world).filter(({ tripId, memberId }) => findTrip(world, memberId, tripId) === trip);

/** Begins with a greeting. The proposal follows a few seconds later. */
export function startAdvice(world: World, trip: StoredTrip, { origin = HOME_AIRPORT, at }: Start = {}): Advice {
  // Safe to repeat: advice that exists is returned as it is, and `origin` and `at` are then
  // ignored. For a merged trip this is the advice that was started first.
  const [existing] = listAdvice(world, trip);
  if (existing) return existing;
  const from = at ?? world.now().getTime();
  // The name is picked by member and place, and the saved ids count on from a number computed from
  // the trip's id. `readAt` begins at the start, so the greeting 2 seconds later counts as new.
  const advice: Advice = {
    tripId: trip.id,
    memberId: trip.memberId,
    advisorName: pick(ADVISORS, 'advisor', trip.memberId, trip.place),
    origin,
    plan: planOf(trip, origin),
    messages: [],
    saved: [],
    lastSavedId: Math.floor(noise('saved', trip.id) * 9000) + 1000,
    readAt: from,
  };
  files(world).push(advice);
  // Marks the trip as the advisor's. adviceOf relies on this value when it finds a trip that has
  // no advice yet.
  trip.managedBy = 'ADVISOR';
  const [advisor] = advice.advisorName.split(' ');
  sayText(
    advice,
    from + 2 * SECOND_MS,
    `Hi ${firstNameOf(world, trip.memberId)}, I’m ${advisor}, your travel advisor. ${trip.place}, ${datesOf(trip)}: lovely choice! Give me a moment to put a few ideas together.`,
  );
  propose(world, trip, advice, from + 8 * SECOND_MS);
  return advice;
}

/** Advises on a trip that the member has just planned. Ideas for a former plan of it no longer fit. */
export function adviseOnPlan(world: World, trip: StoredTrip, origin: string) {
  const advice = startAdvice(world, trip, { origin });
  const plan = planOf(trip, origin);
  // Advice that was begun just now already has this plan, so nothing is proposed twice. When the
  // advice found belongs to a trip merged into this one, it is left alone, because its ideas are
  // for that trip's own dates.
  if (advice.tripId !== trip.id || advice.plan === plan) return;
  // Replaces the ideas but keeps the chat and the counter of the ids.
  Object.assign(advice, { origin, plan, saved: [] });
  const now = world.now().getTime();
  const text = `${trip.place}, ${datesOf(trip)}: got it! Give me a moment to put new ideas together.`;
  sayText(advice, now + 2 * SECOND_MS, text);
  propose(world, trip, advice, now + 8 * SECOND_MS);
}

/** Begins when the member has asked for an advisor. A trip that the demo starts with got its proposal two days ago. */
function adviceOf(world: World, trip: StoredTrip): Advice[] {
  const found = listAdvice(world, trip);
  // A trip without an advisor gets an empty list. For a trip marked as the advisor's, a mere read,
  // such as opening the chat, can start the advice here.
  if (found.length > 0 || trip.managedBy !== 'ADVISOR') return found;
  // The day is counted in UTC. At 15:00Z on January 5 it is January 3, and the advice then begins
  // at 14:05 in New York, which is 19:05Z. A recorded `advisorSince` takes precedence.
  const dayOfProposal = addDays(world.now().toISOString().slice(0, 10), -2);
  const inTheAfternoon = clockToInstant({ timeZone: 'America/New_York' }, `${dayOfProposal}T14:05:00`).getTime();
  return [startAdvice(world, trip, { at: trip.advisorSince ?? inTheAfternoon })];
}

/** The trip as the advisor planned it, with its own place and dates. It may be a part of another one by now. */
const plannedTripOf = (world: World, { tripId }: Advice) => trips(world).find(({ id }) => id === tripId) as StoredTrip;

/**
 * An item that is due at this very instant is already visible.
 */
const isThere = (world: World, at: number) => at <= world.now().getTime();

/** A choice leaves the proposal once it is booked. */
function listUnbooked(world: World, advice: Advice): Saved[] {
  const { memberId } = advice;
  const trip = findTrip(world, memberId, advice.tripId);
  // Both sides go through findTrip, so a booking made for any part of a merged trip counts for the
  // whole.
  const isOfTrip = (tripId?: string) => findTrip(world, memberId, tripId) === trip;
  // Flights are matched by the departure day of their first slice. Once a booking is canceled, its
  // day no longer counts and the proposed flights come back.
  const flownDays = flightBookingsOf(world, memberId)
    .filter(({ tripId, isCanceled }) => isOfTrip(tripId) && !isCanceled)
    .map(({ offer }) => offer.slices[0].segments[0]?.departingAt.slice(0, 10));
  const stays = hotelBookingsOf(world, memberId).filter(
    ({ tripId, status }) => isOfTrip(tripId) && status !== 'CANCELLED' && status !== 'FAILED',
  );
  return advice.saved.filter((saved) => {
    if (saved.kind === 'flight') return !flownDays.includes(saved.choice.search.departureDate);
    if (saved.kind === 'activity') return true;
    const { checkInDate, checkOutDate } = saved.choice.stay;
    // Two stays overlap when each begins before the other ends. A booking from March 3 to 9 hides
    // a proposal for the same nights, but one that ends on March 3 doesn't, since that night is
    // still free.
    return !stays.some((stay) => stay.checkInDate < checkOutDate && stay.checkOutDate > checkInDate);
  });
}

/** The proposal as the member sees it. */
const listOpen = (world: World, advice: Advice) => listUnbooked(world, advice).filter(({ at }) => isThere(world, at));

const toFlightRecommendation = ({ id, state, choice }: SavedFlight): FlightRecommendation => ({
  id,
  state,
  offerDetails: choice.offer,
});

const toHotelRecommendation = (advice: Advice, saved: SavedHotel): HotelRecommendation => ({
  id: saved.id,
  state: saved.state,
  quoteDetails: toQuote(advice, saved),
});

/**
 * Contains the trip's id, so it stays unambiguous when a merged trip shows the ideas of several
 * parts.
 */
const activityIdOf = (tripId: string, { id }: SavedActivity) => `activity-${tripId}-${id}`;

/**
 * Needs the trip as it was planned. The tip's area is looked up in that trip's city, so a merged
 * trip's own place would put the activity in the wrong town.
 */
function toActivity(trip: StoredTrip, saved: SavedActivity): TripActivity {
  const { tip } = saved;
  const city = cityOf(trip);
  const area = city?.areas[tip.area];
  // Moves each tip a little from the center of its area, so that tips in one area don't lie on the
  // same point. A noise of 0.7 gives 0.002 degrees. The title and axis are the keys, so each
  // direction gets its own shift.
  const shift = (axis: string) => (noise('tip', tip.title, axis) - 0.5) * 0.01;
  return {
    id: activityIdOf(trip.id, saved),
    title: tip.title,
    description: tip.description,
    activityType: tip.type,
    location: area && {
      name: area.name,
      city: city?.name,
      country: city?.country.name,
      latitude: Number((area.latitude + shift('north')).toFixed(5)),
      longitude: Number((area.longitude + shift('east')).toFixed(5)),
    },
  };
}

/**
 * Carries two ids: the outer one is the saved item's, the inner one the activity's. reviewActivity
 * accepts either.
 */
function toActivityRecommendation(trip: StoredTrip, saved: SavedActivity): ActivityRecommendation {
  const { id, title, activityType, location } = toActivity(trip, saved);
  return {
    id: saved.id,
    state: saved.state,
    activityGroupId: saved.groupId ?? null,
    recommended: saved.recommended,
    activityDetails: {
      id,
      title,
      activityType: activityType ?? undefined,
      imageUrl: motifUrl(saved.tip.motif, title, { width: 800, height: 480 }),
      latitude: location?.latitude,
      longitude: location?.longitude,
    },
  };
}

function toItem(trip: StoredTrip, advice: Advice, saved: Saved): ItineraryItem {
  const base = { id: `saved-${trip.id}-${saved.id}`, status: 'RECOMMENDED' } as const;
  const segmentId = segmentIdOf(trip);
  if (saved.kind === 'flight') {
    // The same for all flights of a day, so that they keep the advisor's order.
    const datetime = `${saved.choice.search.departureDate}T00:00:00`;
    return { ...base, type: 'FLIGHT', datetime, flightRecommendation: toFlightRecommendation(saved) };
  }
  if (saved.kind === 'hotel') {
    const { stay, hotel } = saved.choice;
    // Without a check-in time of its own, a hotel is placed at 15:00, for example
    // 2027-03-03T15:00:00. The time is local and has no zone.
    const datetime = `${stay.checkInDate}T${hotel.checkInTime ?? '15:00'}:00`;
    return { ...base, type: 'HOTEL', datetime, segmentId, hotelRecommendation: toHotelRecommendation(advice, saved) };
  }
  return {
    ...base,
    type: 'ACTIVITY',
    datetime: `${saved.day}T${saved.tip.time}:00`,
    segmentId,
    activity: toActivity(trip, saved),
    activityRecommendation: toActivityRecommendation(trip, saved),
  };
}

/**
 * Used for the segment and for the items in it, which must agree for an item to find its segment.
 */
const segmentIdOf = ({ id }: StoredTrip) => `segment-${id}`;

type AdvisorFields = Pick<
  Trip,
  'segments' | 'flightRecommendations' | 'hotelRecommendations' | 'activityRecommendations' | 'hasNewAdvisorMessage'
>;

function toFields(world: World, advice: Advice) {
  const trip = plannedTripOf(world, advice);
  const open = listOpen(world, advice);
  // The first open hotel decides when the segment starts, so it begins with the stay and not with
  // the departure from home.
  const stays = open.flatMap((saved) => (saved.kind === 'hotel' ? saved.choice.stay : []));
  const segment = {
    id: segmentIdOf(trip),
    title: trip.place,
    startTime: stays[0]?.checkInDate ?? trip.startDate,
    endTime: trip.endDate,
    sortOrder: Date.parse(trip.startDate),
  };
  // Flights belong to no segment, so a proposal with nothing but flights has none. A message
  // counts as new when it is due, comes from the advisor and is later than the last reading.
  return {
    items: open.map((saved) => toItem(trip, advice, saved)),
    segments: open.some(({ kind }) => kind !== 'flight') ? [segment] : [],
    flights: open.flatMap((saved) => (saved.kind === 'flight' ? toFlightRecommendation(saved) : [])),
    hotels: open.flatMap((saved) => (saved.kind === 'hotel' ? toHotelRecommendation(advice, saved) : [])),
    activities: open.flatMap((saved) => (saved.kind === 'activity' ? toActivityRecommendation(trip, saved) : [])),
    hasNewMessage: advice.messages.some(
      ({ messageSource, sendTime }) =>
        messageSource === 'FROM_ADVISOR' &&
        isThere(world, Date.parse(sendTime)) &&
        Date.parse(sendTime) > advice.readAt,
    ),
  };
}

/** What the advisor adds to a trip's record. `items` belong into its itinerary. */
export function adviceRecordOf(world: World, trip: StoredTrip): AdvisorFields & { items: ItineraryItem[] } {
  // A merged trip has one piece of advice per part. Each is converted with its own place and dates
  // before the lists are joined.
  const parts = adviceOf(world, trip).map((advice) => toFields(world, advice));
  return {
    items: parts.flatMap(({ items }) => items),
    segments: parts.flatMap(({ segments }) => segments),
    flightRecommendations: parts.flatMap(({ flights }) => flights),
    hotelRecommendations: parts.flatMap(({ hotels }) => hotels),
    activityRecommendations: parts.flatMap(({ activities }) => activities),
    hasNewAdvisorMessage: parts.some(({ hasNewMessage }) => hasNewMessage),
  };
}

/** The latest messages, or those before a given one, oldest first. Reading them marks the chat as read. */
export function readChat(world: World, trip: StoredTrip, { pageSize, before }: { pageSize: number; before?: string }) {
  const all = adviceOf(world, trip);
  const [advice] = all;
  if (!advice) return { messages: [], hasMore: false };
  // The chats of merged trips become one, ordered by time. Messages that are still to come are
  // held back, so they don't count towards the page either.
  const sent = all
    .flatMap(({ messages }) => messages)
    .filter(({ sendTime }) => isThere(world, Date.parse(sendTime)))
    .sort((a, b) => Date.parse(a.sendTime) - Date.parse(b.sendTime));
  // An unknown id gives -1, which leads to an empty page with nothing before it.
  const end = before ? sent.findIndex(({ messageId }) => messageId === before) : sent.length;
  // Of 120 messages with a page size of 50, the latest page holds indexes 70 to 119. Asking for
  // what comes before index 70 gives 20 to 69.
  const start = Math.max(0, end - pageSize);
  // Paging back to older messages leaves the mark alone, since the newest ones aren't part of that
  // page.
  if (!before) for (const one of all) one.readAt = world.now().getTime();
  // Without the lower limit, an end of -1 would make slice return everything but the last message.
  return { messages: sent.slice(start, Math.max(0, end)), hasMore: start > 0, advisor: { name: advice.advisorName } };
}

/**
 * These patterns have no flag for upper case, so they expect the text in lower case, which reply
 * and respondToReview take care of.
 */
const FLIGHT_WORDS =
  /\b(flight|flights|fare|fares|fly|flying|plane|airline|airport|seat|layover|non-?stop|direct|red.?eye)\b/;
const HOTEL_WORDS = /\b(hotel|hotels|room|rooms|stay|staying|bed|suite|pool|spa|gym|beach|breakfast)\b/;
const FOOD_WORDS = /\b(eat|food|dinner|lunch|restaurant|restaurants|drinks?|table|vegetarian|vegan)\b/;
const FUN_WORDS =
  /\b(to do|(we|i) do|recommend|see|visit|activity|activities|museum|tour|fun|kids|show|music|explore)\b/;
const PRICE_WORDS = /\b(price|cost|total|how much)\b/;

const listNames = (names: string[], type: 'conjunction' | 'disjunction' = 'conjunction') =>
  new Intl.ListFormat('en-US', { type }).format(names);
const isLive = ({ state }: Saved) => state !== 'USER_REJECTED';

/**
 * What is booked has left the proposal, and nothing else of its kind is added to it. The member may write before the proposal
 * is there.
 */
const hasBooked = (world: World, advice: Advice, wanted: Saved['kind']) =>
  advice.saved.some(({ kind }) => kind === wanted) && !listUnbooked(world, advice).some(({ kind }) => kind === wanted);

/**
 * Names the choice that an item is an option for. All flights are one choice and so are all
 * hotels, while an activity without a groupId stands alone. Accepting, suggesting alternatives and
 * reserving all go by this key.
 */
const groupOf = (saved: Saved) => (saved.kind === 'activity' ? `activity-${saved.groupId ?? saved.id}` : saved.kind);

const nameOf = (saved: Saved) => {
  if (saved.kind === 'hotel') return saved.choice.hotel.name;
  return saved.kind === 'flight' ? `the ${saved.choice.offer.owner.name} flight` : `“${saved.tip.title}”`;
};

/**
 * `trip` is the part that the talk is about, with its own place and dates, and `at` is when the
 * answer becomes visible.
 */
interface Talk {
  trip: StoredTrip;
  advice: Advice;
  at: number;
}

/** Proposes a flight that fits the text. False when there is none. */
function offerFlight(world: World, { trip, advice, at }: Talk, text: string): boolean {
  const search = flightSearchFor(trip, advice.origin);
  // Declined flights are included here and then split: the live ones may already fit the wish,
  // whereas the search is told of all of them as known.
  const saved = advice.saved.filter((item) => item.kind === 'flight');
  const live = saved.filter(isLive).map(({ choice }) => choice.offer);
  const fitting = findKnownFlight(text, live);
  if (fitting) {
    sayText(advice, at, `Good news: the ${fitting.owner.name} flight in your proposal already fits that.`);
    return true;
  }
  const known = saved.map(({ choice }) => choice.offer);
  const found = search && findFlightLike(world, text, { search, known, memberId: trip.memberId });
  if (!found) return false;
  // The reason is meant for the message, so it is separated from what gets stored as the choice.
  const { reason, ...choice } = found;
  const added = save(advice, at, { kind: 'flight', choice }) as SavedFlight;
  present(advice, at, added, `${reason}. I’ve added it to your proposal.`);
  return true;
}

function offerHotel(world: World, { trip, advice, at }: Talk, text: string): boolean {
  const city = cityOf(trip);
  const saved = advice.saved.filter((item) => item.kind === 'hotel');
  // Keeps the dates of the hotels proposed before, so that prices are for the same nights. Without
  // any, the stay is counted from the trip's first day.
  const stay = saved[0]?.choice.stay ?? stayFor(trip, trip.startDate);
  const known = saved.map(({ choice }) => choice.hotel);
  const found = city && stay && findHotelLike(world, text, { city, stay, known });
  if (!found) return false;
  const { reason, ...choice } = found;
  const added = save(advice, at, { kind: 'hotel', choice }) as SavedHotel;
  present(advice, at, added, `${reason}. I’ve added ${choice.hotel.name} to your proposal.`);
  return true;
}

function describeTips({ trip, advice }: Talk, isWanted: (tip: Tip) => boolean): string | undefined {
  const tips = advice.saved.flatMap((saved) =>
    saved.kind === 'activity' && isLive(saved) && isWanted(saved.tip) ? saved.tip : [],
  );
  const [first, ...others] = tips;
  // The caller passes this on as no answer, and reply then offers help in general.
  if (!first) return undefined;
  const also = others.length > 0 ? ` I also like “${listNames(others.map(({ title }) => title))}”.` : '';
  return `For ${trip.place} I’d start with “${first.title}”. ${first.description}${also}`;
}

/**
 * Reserves what the member has accepted and can't book in the app, for every part of a merged trip. It moves from the
 * proposal to the itinerary.
 */
function reserveAccepted(world: World, { advice }: Talk, text: string): string | undefined {
  const accepted = listAdvice(world, findTrip(world, advice.memberId, advice.tripId)).flatMap((part) =>
    listOpen(world, part).flatMap((saved) =>
      saved.kind === 'activity' && saved.state === 'USER_ACCEPTED' ? { part, saved } : [],
    ),
  );
  // The text is in lower case already. Words of up to three letters are ignored, so of “Tapas at
  // Bar Marejada” just “tapas” and “marejada” count. A word about food is enough for a restaurant.
  const isNamed = ({ saved: { tip } }: (typeof accepted)[number]) =>
    (tip.type === 'RESTAURANT' && FOOD_WORDS.test(text)) ||
    tip.title.split(' ').some((word) => word.length > 3 && text.includes(word.toLowerCase()));
  // When the text names none of the accepted ideas, as in “Please reserve them”, it is taken to
  // mean all of them.
  const wanted = accepted.some(isNamed) ? accepted.filter(isNamed) : accepted;
  if (wanted.length === 0) return undefined;
  for (const { part, saved } of wanted) {
    const trip = plannedTripOf(world, part);
    planActivity(world, trip, toActivity(trip, saved), `${saved.day}T${saved.tip.time}`, cityOf(trip)?.timeZone);
    // The alternatives go too: with one dinner reserved, the other one of its group leaves the
    // proposal as well.
    part.saved = part.saved.filter((other) => groupOf(other) !== groupOf(saved));
  }
  const names = listNames(wanted.map(({ saved }) => nameOf(saved)));
  return `Done! I’ve reserved ${names}. You’ll find ${wanted.length === 1 ? 'it' : 'them'} on your itinerary.`;
}

/**
 * The first check that matches wins, so their order matters. Undefined has two meanings: either an
 * offer has already written to the chat, or nothing matched. reply tells them apart.
 */
function answerFor(world: World, talk: Talk, text: string): string | undefined {
  const { trip, advice } = talk;
  const isAboutFlights = FLIGHT_WORDS.test(text);
  // A text counts for one subject at most, with flights ahead of hotels and hotels ahead of food.
  // “A flight with breakfast” is about flights.
  const isAboutHotels = !isAboutFlights && HOTEL_WORDS.test(text);
  const isAboutFood = !isAboutFlights && !isAboutHotels && FOOD_WORDS.test(text);
  // Hotels are also the default for a text that names no subject, such as “Anything cheaper?”.
  const kind = isAboutFlights ? 'flight' : 'hotel';
  const isBooked = hasBooked(world, advice, kind);
  if (isBooked && (isAboutFlights || isAboutHotels)) {
    return `Your ${kind} is booked. Open it on your trip to see what you can change.`;
  }
  // Has to come before the offers, or “cancel my hotel” could bring a new hotel.
  if (/\bcancel/.test(text)) return 'Open it on your itinerary. You can cancel or remove it there.';
  // Food is left out because the default kind is the hotel, and a question about dinner would
  // otherwise start a search for one.
  if (!isBooked && !isAboutFood) {
    if ((isAboutFlights ? offerFlight : offerHotel)(world, talk, text)) return undefined;
    if (CHEAPER_WORDS.test(text)) return `I couldn’t find a ${kind} for less than those I’ve sent you.`;
  }
  if (/\b(book|pay|reserve|confirm)\b/.test(text)) {
    // Flights and hotels are booked in the app, so for them no reservation is tried and the
    // general advice is given.
    const reserved = isAboutFlights || isAboutHotels ? undefined : reserveAccepted(world, talk, text);
    return (
      reserved ??
      'Open your proposal and accept what you like. You can book flights and hotels right there, and ask me to reserve the rest.'
    );
  }
  if (PRICE_WORDS.test(text)) {
    return 'Every option in your proposal shows its full price with taxes. To spend less, ask me for a cheaper flight or a cheaper hotel.';
  }
  if (isAboutFlights) {
    const airlines = advice.saved.flatMap((saved) =>
      saved.kind === 'flight' && isLive(saved) ? saved.choice.offer.owner.name : [],
    );
    return airlines.length > 0
      ? `You can fly with ${listNames([...new Set(airlines)], 'disjunction')}. Would you rather have a lower fare, a nonstop flight or a later flight?`
      : `I haven’t found a good flight to ${trip.place} for these dates yet. Could you travel a day earlier or later?`;
  }
  if (isAboutHotels) {
    return 'What matters most to you in a hotel: a lower price, breakfast, a pool or a gym?';
  }
  if (isAboutFood) return describeTips(talk, ({ type }) => type === 'RESTAURANT');
  if (/\b(when|date|dates|day|days|earlier|later)\b/.test(text)) {
    return `Your trip is ${datesOf(trip)}. For other dates, plan a new trip and I’ll start on it right away.`;
  }
  if (FUN_WORDS.test(text)) return describeTips(talk, ({ type }) => type !== 'RESTAURANT');
  if (/^\W*(hi|hello|hey|good (morning|evening))\b/.test(text)) {
    return `Hi ${firstNameOf(world, trip.memberId)}! How do you like the ideas for ${trip.place} so far?`;
  }
  // “Yes” counts at the beginning of the text alone, and “sound good” needs “they” before it, so
  // that “that doesn’t sound good” isn't taken for approval.
  if (/^\W*(yes|yeah|yep|sure)\b|\b(looks|sounds|they (look|sound)) good\b/.test(text)) {
    return 'Lovely! Accept what you like in your proposal, and I can reserve the dinners and tours for you.';
  }
  if (/\b(thanks|thank you|great|perfect|awesome|love)\b|^ok(ay)?\W*$/.test(text)) {
    return 'My pleasure! I’m here if you’d like to change anything.';
  }
  return undefined;
}

function reply(world: World, talk: Talk, text: string) {
  const { advice, trip, at } = talk;
  // Taken before answerFor, which may add messages itself. If an offer has added its card and
  // text, the number is higher by two and the general answer is left out.
  const count = advice.messages.length;
  const answer = answerFor(world, talk, text.toLowerCase());
  if (answer) return sayText(advice, at, answer);
  if (advice.messages.length > count) return;
  sayText(
    advice,
    at,
    `I can help with flights, hotels, dinner and things to do in ${trip.place}. What should I look at first?`,
  );
}

/** Reading and typing take a few seconds. */
const pauseFor = (text: string) => 2500 + Math.min(text.length * 20, 2500);

/** A message that is sent again, because its answer was lost, keeps its id and is stored once. */
export function receiveMessage(
  world: World,
  trip: StoredTrip,
  { messageId, text }: { messageId: string; text: string },
) {
  // Of a merged trip, the member may name the part that they mean.
  const isNamed = (part: Advice) => text.toLowerCase().includes(plannedTripOf(world, part).place.toLowerCase());
  // The named place wins. Otherwise startAdvice returns the first advice of the trip, or begins
  // one if there is none, so a member can write before anything was proposed.
  const advice = listAdvice(world, trip).find(isNamed) ?? startAdvice(world, trip);
  if (!advice.messages.some((message) => message.messageId === messageId)) {
    const now = world.now().getTime();
    const sendTime = new Date(now).toISOString();
    advice.messages.push({ messageId, messageSource: 'FROM_USER', messageType: 'TEXT', sendTime, message: { text } });
    // The pause grows with the text: 30 characters give 2500 + 600 = 3100 ms, and from 125
    // characters on it stays at 5000 ms.
    reply(world, { trip: plannedTripOf(world, advice), advice, at: now + pauseFor(text) }, text);
  }
  // Returns the stored message for the first sending and for a repeat alike, so the sender gets
  // the same result both times.
  return advice.messages.find((message) => message.messageId === messageId);
}

/**
 * Both are optional. A note without a change of state is stored but gets no answer.
 */
export interface Review {
  state?: RecommendationReviewState;
  userNote?: string;
}

function respondToReview(world: World, talk: Talk, saved: Saved) {
  const { advice, at, trip } = talk;
  const note = saved.userNote?.toLowerCase() ?? '';
  if (saved.state === 'USER_REJECTED') {
    // The note serves as the wish for a replacement. An offer that succeeds has already written to
    // the chat, so nothing more is said. Activities have no such search and go straight to the
    // alternatives below.
    const isReplaced =
      (saved.kind === 'flight' && offerFlight(world, talk, note)) ||
      (saved.kind === 'hotel' && offerHotel(world, talk, note));
    if (isReplaced) return;
    // Looks for another option of the same choice that is visible and not declined, such as the
    // second dinner.
    const other = listOpen(world, advice).find((each) => isLive(each) && groupOf(each) === groupOf(saved));
    const question = other ? `How about ${nameOf(other)} instead?` : 'What would suit you better?';
    sayText(advice, at, `No problem, I’ve taken ${nameOf(saved)} off the list. ${question}`);
    return;
  }
  const open = listOpen(world, advice);
  const choices = new Set(open.map(groupOf));
  const made = new Set(open.filter(({ state }) => state === 'USER_ACCEPTED').map(groupOf));
  // Every accepted group is also an open one, so equal sizes mean that each choice is made.
  // Flights, hotels, a pair of dinners and two single activities are five groups and need five
  // acceptances. A group whose options were all declined still counts as open.
  if (made.size === choices.size) {
    const isPriced = open.some(({ kind }) => kind !== 'activity');
    const next = isPriced ? 'Book soon to keep today’s prices.' : 'Ask me to reserve it when you’re ready.';
    sayText(advice, at, `That’s everything for ${trip.place}! ${next}`);
  }
}

/** Something that an advisor saved for the trip, if the member can see it already. */
function requireSaved<Wanted extends Saved>(
  world: World,
  trip: StoredTrip,
  isWanted: (saved: Saved, plannedTrip: StoredTrip) => saved is Wanted,
) {
  // Goes through the parts of a merged trip in the order in which their advice was started and
  // takes the first match.
  for (const advice of adviceOf(world, trip)) {
    const plannedTrip = plannedTripOf(world, advice);
    const saved = advice.saved.find((item): item is Wanted => isThere(world, item.at) && isWanted(item, plannedTrip));
    if (saved) return { advice, saved, plannedTrip };
  }
  // An unknown id and an item that isn't visible yet give the same error, so a future idea isn't
  // revealed.
  throw refuse({ status: 404, code: 'SAVED_ITEM_NOT_FOUND', message: 'This suggestion is no longer available.' });
}

/**
 * As a type guard it lets refreshSavedItem tell flights from hotels without a case for activities.
 * The id of an activity counts as not found.
 */
const isBookable =
  (savedItemId: string) =>
  (saved: Saved): saved is SavedFlight | SavedHotel =>
    saved.id === savedItemId && saved.kind !== 'activity';

/** Accepting an option takes the place of an earlier one for the same choice. */
function review(
  world: World,
  { advice, saved, plannedTrip }: ReturnType<typeof requireSaved>,
  { state, userNote }: Review,
) {
  // Must be worked out before the state is written below. Sending the same decision again then
  // brings no second answer.
  const isChanged = state !== undefined && state !== saved.state;
  if (state === 'USER_ACCEPTED') {
    // Puts an earlier choice of the same group back to review. If the item itself was accepted
    // before, it is reset here too, so its state has to be set after this loop.
    for (const other of advice.saved) {
      if (other.state === 'USER_ACCEPTED' && groupOf(other) === groupOf(saved)) other.state = 'USER_REVIEW';
    }
  }
  if (state) saved.state = state;
  if (userNote !== undefined) saved.userNote = userNote;
  if (!isChanged) return;
  respondToReview(world, { trip: plannedTrip, advice, at: world.now().getTime() + pauseFor(userNote ?? '') }, saved);
}

export const reviewSavedItem = (world: World, trip: StoredTrip, savedItemId: string, body: Review) =>
  review(world, requireSaved(world, trip, isBookable(savedItemId)), body);

export function reviewActivity(world: World, trip: StoredTrip, activityId: string, body: Review) {
  // Takes the saved item's id as well as the activity's own, since the recommendation contains
  // both.
  const isWanted = (saved: Saved, plannedTrip: StoredTrip): saved is SavedActivity =>
    saved.kind === 'activity' && [saved.id, toActivity(plannedTrip, saved).id].includes(activityId);
  return review(world, requireSaved(world, trip, isWanted), body);
}

/** A flight or hotel that an advisor proposed to the member, with the other flights of its trip. */
export function findSaved(world: World, memberId: string, savedItemId: string) {
  // Searches by member and not by trip, and starts no advice. The trip's id in the result is that
  // of the planned trip.
  const advice = files(world).find(
    (file) => file.memberId === memberId && file.saved.some(({ id }) => id === savedItemId),
  );
  const saved = advice?.saved.find(({ id }) => id === savedItemId);
  if (!advice || !saved || saved.kind === 'activity') return undefined;
  // Declined flights and the saved one itself are left out. For a saved hotel, these are all
  // flights that are still in question.
  const others = advice.saved.flatMap((item) =>
    item.kind === 'flight' && item !== saved && isLive(item) ? item.choice.offer : [],
  );
  return { tripId: advice.tripId, saved, others };
}

/** A saved flight or hotel as it can be booked now. */
export function refreshSavedItem(world: World, trip: StoredTrip, savedItemId: string) {
  const { advice, saved } = requireSaved(world, trip, isBookable(savedItemId));
  if (saved.kind === 'hotel') {
    // The refreshed hotel is kept, so the proposal shows the new price from now on as well. When
    // the refresh throws, as for a sold-out hotel, the assignment doesn't happen and the item
    // keeps its former hotel.
    saved.choice.hotel = refreshHotel(world, saved.choice);
    return { hotelRecommendation: toHotelRecommendation(advice, saved) };
  }
  saved.choice.offer = refreshFlight(world, saved.choice, trip.memberId);
  return { flightRecommendation: toFlightRecommendation(saved) };
}
