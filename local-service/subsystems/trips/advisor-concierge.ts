/** What the concierge knows about a flight or hotel that a travel advisor has proposed. */

import { pluralizeUnit } from '@core/services/text/words';
import type { FlightOffer } from '@travel/flights/types';
import type { Hotel } from '@travel/hotels/types';
import { refersTo } from '../concierge/answers/refers-to.ts';
import type { Answerer, Question, Reply } from '../concierge/answers/types.ts';
import { screenCard } from '../concierge/cards.ts';
import { findSaved } from './advisor.ts';
import { openTripsOf } from './trips.ts';

/**
 * Rounds to whole dollars before grouping, so 1234.5 reads "$1,235".
 */
const dollars = (amount: number) => `$${Math.round(amount).toLocaleString('en-US')}`;
const joinWords = (words: string[]) => new Intl.ListFormat('en-US').format(words);

/**
 * Cuts the text after the seconds, which drops any offset, then reads and prints the rest as UTC.
 * The clock time stays as written wherever the service runs: 2025-03-04T18:05:00-05:00 reads as
 * Tuesday, 6:05 PM.
 */
const clockOf = (time = '') =>
  new Date(`${time.slice(0, 19)}Z`).toLocaleString('en-US', {
    weekday: 'short',
    hour: 'numeric',
    minute: '2-digit',
    timeZone: 'UTC',
  });

/**
 * The first pattern that matches decides, so a question about breakfast in the room gets the
 * amenities. The patterns have no case flag and expect lowercase text.
 */
function describeHotel({ name, description = '', amenities = [], rooms = [], rating }: Hotel, text: string): string {
  const [room] = rooms;
  if (/\b(amenit(y|ies)|pool|spa|gym|breakfast|parking)\b/.test(text)) {
    return `**${name}** has ${joinWords(amenities.map((amenity) => amenity.replaceAll('_', ' ')))}.`;
  }
  if (/\broom\b/.test(text) && room) {
    // A saved hotel carries just the room and the rate that were picked for it, so the first rate
    // is the one to quote.
    const total = room.rates[0]?.priceDetails.usdAmounts.total ?? 0;
    return `Your advisor picked the **${room.name}**. It costs ${dollars(total)} for the whole stay, with taxes.`;
  }
  return `${description} It has ${rating} stars.`;
}

/**
 * Tries the other saved offers first, then seats, and falls back to a summary with one line for
 * each slice.
 */
function describeFlight({ owner, slices, conditions }: FlightOffer, text: string, others: FlightOffer[]): string {
  if (/\bother|alternative/.test(text)) {
    const names = others.map((offer) => `${offer.owner.name} for ${dollars(Number(offer.totalAmount))}`);
    return names.length > 0
      ? `Yes. Your advisor also saved ${joinWords(names)}.`
      : 'This is the only one saved so far.';
  }
  if (/\bseats?\b/.test(text)) {
    // One slice without seat selection is enough for the answer about assigned seats, even if the
    // other slice allows a choice.
    const canChoose = slices.every((slice) => slice.conditions?.advanceSeatSelection);
    return canChoose
      ? 'You can choose your seats when you book. For a quiet flight, pick a row away from the galleys.'
      : 'The airline assigns seats on this fare at check-in.';
  }
  const legs = slices.map(({ origin, destination, segments }) => {
    // Two segments mean one stop, and a single segment gives 0, which reads as nonstop.
    const count = segments.length - 1;
    const stops = count > 0 ? pluralizeUnit({ count, singularUnitName: 'stop', showCount: true }) : 'nonstop';
    return `- ${origin.iataCode} to ${destination.iataCode}: ${clockOf(segments[0]?.departingAt)}, ${stops}`;
  });
  const change = conditions?.changeBeforeDeparture?.allowed ? 'You can change it before you leave.' : '';
  return [`**${owner.name}**`, '', ...legs, '', change].join('\n');
}

/**
 * Gives undefined both for a question without a pickupId and for one whose item can't be found, so
 * callers need one check for the two cases.
 */
const savedOf = ({ world, memberId, pickupId }: Question) =>
  pickupId ? findSaved(world, memberId, pickupId) : undefined;

function answer(question: Question): Reply {
  const found = savedOf(question);
  if (!found) return { text: 'Your advisor has replaced this idea.' };
  const { tripId, saved, others } = found;
  // The constant also narrows the type of the saved item, which is why choice.hotel and
  // choice.offer can be read below without casts.
  const isHotel = saved.kind === 'hotel';
  const text = isHotel
    ? describeHotel(saved.choice.hotel, question.text)
    : describeFlight(saved.choice.offer, question.text, others);
  const title = isHotel ? saved.choice.hotel.name : saved.choice.offer.owner.name;
  const icon = isHotel ? 'bed-fill' : 'airplane-tilt-fill';
  const path = `travel/trips/${tripId}/recommendation/${saved.kind}/${saved.id}`;
  return { text, cards: [screenCard({ title, icon }, 'See in your proposal', path)] };
}

export const proposalAnswerer: Answerer = {
  topic: 'Your trip',
  thinking: ['Looking at your proposal…'],
  matches(question) {
    // The empty object keeps the destructuring from throwing when nothing is saved. The flight
    // words are then picked, but the check on saved still makes the result false.
    const { saved } = savedOf(question) ?? {};
    const names = saved?.kind === 'hotel' ? 'hotel|room|amenities|breakfast|pool' : 'flights?|seats?|airline';
    return saved !== undefined && refersTo(question.text, names);
  },
  reply: answer,
};

/** For what no other answerer knows. */
export const proposalFollowUp: Answerer = {
  ...proposalAnswerer,
  // Tests the words first, so the saved item is looked up just for questions that contain one of
  // them. Topic and reply come from the answerer above.
  matches: (question) => /\b(which|what|book)\b/.test(question.text) && savedOf(question) !== undefined,
};

/** Leads to the advisors of the trips that are still ahead. */
function answerAdvisor({ world, memberId, text }: Question): Reply {
  // Dates in this form sort as text, so the filter can compare them directly. A trip that ends
  // today still counts.
  const today = world.now().toISOString().slice(0, 10);
  const trips = openTripsOf(world, memberId).filter(
    ({ managedBy, endDate }) => managedBy === 'ADVISOR' && endDate >= today,
  );
  const icon = 'airplane-tilt-fill';
  // Also reached by a member who has open trips but manages them without an advisor.
  if (trips.length === 0) {
    const card = screenCard({ title: 'Plan a trip', icon }, 'Get started', 'travel?tab=trip-planner');
    return {
      text: 'You don’t have a travel advisor yet. Plan a trip, and one can send you ideas for it.',
      cards: [card],
    };
  }
  // Words about the proposal or its contents lead to the proposal page, and anything else to the
  // chat. The choice holds for the cards of all trips.
  const [label, page] = /\b(proposals?|ideas?|accept\w*|flights?|hotels?)\b/.test(text)
    ? ['See proposal', 'proposal']
    : ['Open chat', 'advisor'];
  return {
    text: 'You can message your travel advisor and see what they propose.',
    cards: trips.map(({ id, place }) =>
      screenCard({ title: `Trip to ${place}`, icon }, label, `travel/trips/${id}/${page}`),
    ),
  };
}

export const advisorAnswerer: Answerer = {
  topic: 'Your travel advisor',
  thinking: ['Looking at your trips…'],
  matches: /\b(advisors?|proposals?)\b/,
  reply: answerAdvisor,
};
