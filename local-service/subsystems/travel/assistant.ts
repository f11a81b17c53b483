/** Help with one booked stay or flight, in the concierge's chat. */

import { formatCents, toCents } from '@core/services/format/money';
import { FlightChangeRefundTo } from '@travel/flights/change/enums';
import type { FlightCancellationQuote } from '@travel/flights/change/types';
import type { HotelRefund } from '@travel/hotels/types';
import { RefusalError } from '../../kit/answer.ts';
import { refersTo } from '../concierge/answers/refers-to.ts';
import type { Answerer, Question, Reply } from '../concierge/answers/types.ts';
import { screenCard } from '../concierge/cards.ts';
import { type FlightBooking, bookingsOf as flightsOf } from '../flights/bookings/bookings.ts';
import { isFlightChangeable, planFlightCancellation } from '../flights/bookings/changes.ts';
import { isStayChangeable } from '../hotels/bookings.ts';
import { quoteCancellation } from '../hotels/cancellations.ts';
import { type HotelBooking, isPostPaid, propertyOf, bookingsOf as staysOf } from '../hotels/stays.ts';

/**
 * The common shape of a stay and a flight, so that choosing an answer doesn't depend on the kind
 * of booking. The texts are functions because only the one asked for should be worked out:
 * describeRefund may ask for a quote, and a refusal there must not spoil the other answers.
 */
interface Help {
  /** Words that name the booking, whatever else a question says. */
  names: string;
  title: string;
  icon: string;
  path: string;
  describe: () => string;
  describeChange: () => string;
  describeRefund: () => string;
  describeContact: () => string;
}

const CANCELED = 'This booking is canceled.';

/**
 * Takes a date or a date with a time, and uses only its first ten characters. Parsing and
 * formatting both happen in UTC, so the server's time zone can't shift the day:
 * '2026-05-03T23:30:00' gives "Sunday, May 3".
 */
const dayOf = (date: string) =>
  new Date(`${date.slice(0, 10)}T00:00:00Z`).toLocaleDateString('en-US', {
    weekday: 'long',
    month: 'short',
    day: 'numeric',
    timeZone: 'UTC',
  });

/**
 * Amounts of zero are left out, and a list with nothing in it becomes an empty string, which the
 * callers read as "nothing comes back". 12000 cents on the card, 0 of Zelk Cash and 500 points
 * give "**$120.00** on your card and **500 points**".
 */
const listRefunds = (refunds: [cents: number, to: string][], points = 0) =>
  new Intl.ListFormat('en-US').format([
    ...refunds.filter(([cents]) => cents > 0).map(([cents, to]) => `**${formatCents(cents)}** ${to}`),
    ...(points > 0 ? [`**${points.toLocaleString('en-US')} points**`] : []),
  ]);

/**
 * For a booking that is already canceled. A fee takes precedence: when there is one, the text
 * doesn't list what came back.
 */
function describeReturned(returned: string, feeCents = 0): string {
  if (feeCents > 0) return `${CANCELED} The property charged **${formatCents(feeCents)}** for it.`;
  return `${CANCELED} ${returned ? `You got back ${returned}.` : 'There was nothing to give back.'}`;
}

/**
 * The stored amounts are in dollars and listRefunds wants cents. A missing amount counts as zero
 * and so drops out of the list.
 */
const listStayRefund = (refund: HotelRefund) =>
  listRefunds(
    [
      [toCents(refund.cashRefundAmountUsd ?? 0), 'on your card'],
      [toCents(refund.zelkCashRefund ?? 0), 'of Zelk Cash'],
      [toCents(refund.specificCreditRefundAmountUsd ?? 0), 'of hotel credit'],
    ],
    refund.pointsRefundAmount,
  );

/**
 * For a stay that could still be canceled. The order matters: a fee is told first, then what comes
 * back. Only when there is neither does it depend on the payment, because canceling an unpaid stay
 * is free, while a paid one is simply lost.
 */
function describeStayRefund({ rate }: HotelBooking, refund: HotelRefund): string {
  const fee = toCents(refund.cancellationFeeUsd ?? 0);
  const returned = listStayRefund(refund);
  if (fee > 0) return `If you cancel now, the property charges **${formatCents(fee)}**.`;
  if (returned) return `If you cancel now, you get back ${returned}.`;
  return isPostPaid(rate)
    ? 'You can cancel for free. You haven’t paid for this stay yet.'
    : 'This stay isn’t refundable, so you won’t get anything back.';
}

function listFlightRefund({ offer }: FlightBooking, quote: FlightCancellationQuote) {
  // The same refundAmount goes either to the airline as credit or to the card, so the wording has
  // to follow refundTo.
  const isCredit = quote.refundTo === FlightChangeRefundTo.AIRLINE_CREDITS;
  return listRefunds(
    [
      [toCents(quote.refundAmount as string), isCredit ? `of credit with ${offer.owner.name}` : 'on your card'],
      [toCents((quote.refundZelkCash ?? 0) as string), 'of Zelk Cash'],
      [toCents((quote.refundTravelCredit ?? 0) as string), 'of travel credit'],
      [toCents((quote.returnedAirlineCredit ?? 0) as string), 'of airline credit'],
    ],
    quote.refundPoints,
  );
}

function describeFlightRefund(booking: FlightBooking, quote: FlightCancellationQuote): string {
  const returned = listFlightRefund(booking, quote);
  return returned
    ? `If you cancel now, you get back ${returned}.`
    : 'This fare isn’t refundable, so you won’t get anything back.';
}

/**
 * A stored refund is what marks a stay as canceled here, both in the description and in the choice
 * of the refund text.
 */
function helpWithStay({ world, memberId }: Question, booking: HotelBooking): Help {
  const { id, hotelId, stay, room, bookingReference, refund } = booking;
  const { name, city } = propertyOf(hotelId);
  return {
    names: 'stay|hotel|room',
    title: name,
    icon: 'bed-fill',
    path: `travel/hotels/bookings/${id}`,
    describe: () =>
      `**${name}** in ${city.name}, ${dayOf(stay.checkInDate)} to ${dayOf(stay.checkOutDate)}: ${room.name}, reference **${bookingReference}**.${refund ? ` ${CANCELED}` : ''}`,
    describeChange: () =>
      isStayChangeable(world, booking)
        ? 'You can change the dates or the room. You’ll see what it costs before you confirm.'
        : 'This stay can no longer be changed.',
    // A canceled stay reports what was settled, and only one without a refund gets a new quote. If
    // the quote is refused, as for a stay that has started, reply shows the refusal's message.
    describeRefund: () =>
      refund
        ? describeReturned(listStayRefund(refund), toCents(refund.cancellationFeeUsd ?? 0))
        : describeStayRefund(booking, quoteCancellation(world, memberId, id)),
    describeContact: () => `Give **${name}** your booking reference **${bookingReference}**.`,
  };
}

function helpWithFlight({ world }: Question, booking: FlightBooking): Help {
  const { id, offer, isImported, isCanceled, refund, bookingReference } = booking;
  // The title and the description follow the first slice, so a round trip is named after its
  // outbound flight.
  const [first] = offer.slices;
  const airline = offer.owner.name;
  // Imported bookings are answered with this before any check or quote is made for them.
  const elsewhere = `You booked this flight elsewhere. ${airline} can change or cancel it for you.`;
  const reference = bookingReference && `, reference **${bookingReference}**`;
  return {
    names: 'flight|fly|airline',
    title: `${first.origin.cityName} to ${first.destination.cityName}`,
    icon: 'airplane-tilt-fill',
    path: `travel/flights/bookings/${id}`,
    describe: () =>
      `**${airline}** to ${first.destination.cityName}, ${dayOf(first.segments[0]?.departingAt ?? '')}${reference}.${isCanceled ? ` ${CANCELED}` : ''}`,
    describeChange() {
      if (isImported) return elsewhere;
      // One changeable slice is enough, even if the others are fixed.
      return offer.slices.some((slice) => isFlightChangeable(world, booking, slice.id))
        ? 'You can change your flight. You’ll see what it costs before you confirm.'
        : 'This flight can’t be changed.';
    },
    describeRefund() {
      // Comes before the look at refund, so that an imported flight is never quoted. If it is
      // canceled, the airline can no longer change it, so the text only points to the airline for
      // a refund.
      if (isImported)
        return isCanceled ? `You booked this flight elsewhere. Ask ${airline} about a refund.` : elsewhere;
      return refund
        ? describeReturned(listFlightRefund(booking, refund))
        : describeFlightRefund(booking, planFlightCancellation(world, booking).quote);
    },
    describeContact: () =>
      bookingReference
        ? `Give **${airline}** your booking reference **${bookingReference}**.`
        : `**${airline}** can find your booking by your name and flight.`,
  };
}

/**
 * Searches only the member's own bookings. The result is undefined when the chat has no pickupId
 * or when the id belongs to nobody's booking but another member's.
 */
function findHelp(question: Question): Help | undefined {
  const { world, memberId, pickupId } = question;
  if (!pickupId) return undefined;
  // A stay is also found by its former ids, so a chat that began under an old id still reaches it.
  // Flights are matched by their current id alone.
  const stay = staysOf(world, memberId).find(({ id, formerIds }) => id === pickupId || formerIds.includes(pickupId));
  if (stay) return helpWithStay(question, stay);
  const flight = flightsOf(world, memberId).find(({ id }) => id === pickupId);
  return flight && helpWithFlight(question, flight);
}

function answerText(help: Help, text: string): string {
  if (/\b(cancel\w*|refund\w*|money back)\b/.test(text)) return help.describeRefund();
  if (/\b(chang\w*|move|another|different|earlier|later)\b/.test(text)) return help.describeChange();
  if (/\b(contact|call|phone|reach|email)\b/.test(text)) {
    return `${help.describeContact()} Our team can also reach them for you. Just ask to **talk to a person**.`;
  }
  // Whatever asks for nothing special, such as "When is it?", gets the summary with dates and
  // reference.
  return help.describe();
}

function reply(question: Question): Reply {
  // Looked up anew for each question, so the answer follows changes that were made during the
  // chat.
  const help = findHelp(question);
  if (!help) return { text: 'I can’t find this booking anymore.' };
  const { title, icon, path } = help;
  // Built before the try block, because a refusal is answered with the same card.
  const cards = [screenCard({ title, icon }, 'Open booking', path)];
  try {
    return { text: answerText(help, question.text), cards };
  } catch (error) {
    // Why a booking can't be canceled.
    if (error instanceof RefusalError) return { text: error.message, cards };
    // Other errors aren't answers for the member, so they go on to the caller.
    throw error;
  }
}

export const bookingAnswerer: Answerer = {
  topic: 'Your booking',
  thinking: ['Looking at your booking…'],
  matches(question) {
    // Without a booking, names is undefined and this answerer doesn't match. For a stay, the
    // pattern begins with "stay|hotel|room", so a question about a flight has to match on the
    // general words that follow.
    const { names } = findHelp(question) ?? {};
    return names !== undefined && refersTo(question.text, `${names}|(this|my) booking|reference|refund\\w*|money back`);
  },
  reply,
};

/** For what no other answerer knows, such as "When do I leave?". */
export const bookingFollowUp: Answerer = {
  ...bookingAnswerer,
  // Accepts looser words than the answerer above, so it also needs a booking in the chat. The
  // words are tested first, which saves the lookup for most other questions.
  matches: (question) =>
    /\b(when|where|book\w*|cancel\w*|chang\w*|contact|call|reach)\b/.test(question.text) &&
    findHelp(question) !== undefined,
};
