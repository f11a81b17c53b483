/*
 * Finds open restaurant tables for a member and reports checks that are still unpaid. For a table,
 * the restaurant, party size and time are read from the text, free times are looked up, and cards
 * lead to the restaurant's page with those details filled in. When no times can be shown, the
 * reply falls back to facts about the restaurant, a list of places to reserve, or a search. The
 * party-size pattern is also used to carry details from one message to the next.
 */
import type { ConciergeMessageCard } from '@core/features/concierge/types';
import { formatCents } from '@core/services/format/money';
import { toSearchText } from '@core/services/text/words';
import { dining, totalsOf, visitRecord, visitsOf } from '../../dining/orders.ts';
import { freeTablesOf } from '../../placements/availability.ts';
import { getMerchant, type Merchant, merchantsNear } from '../../town/merchants.ts';
import { onClockOf } from '../../town/open-days.ts';
import { appLink, merchantCard, milesBetween, screenCard } from '../cards.ts';
import {
  answerAboutMerchant,
  homePointOf,
  MAX_CARDS,
  merchantNamedIn,
  merchantOf,
  NEARBY_KM,
  wantedIn,
} from './merchants.ts';
import type { Question, Reply } from './types.ts';
import { describeStart, instantIn, periodIn } from './when.ts';

const TIMES_SHOWN = 3;
/**
 * The leading space makes the first entry empty, so each word's index is its value: "two" is at 2.
 */
const NUMBERS = ' one two three four five six seven eight nine ten eleven twelve'.split(' ');
/**
 * Skips the empty first entry, which would let the pattern match without any number. It holds
 * exactly one capturing group, so `PARTY` has two, and `partySizeIn` relies on that.
 */
const COUNT = `(\\d{1,2}|${NUMBERS.slice(1).join('|')})`;
/** "for two", "party of 6" and "4 tickets", but not "for 7 pm". */
export const PARTY = new RegExp(
  `\\b(?:for|of) ${COUNT}\\b(?!:| ?[ap]m)|\\b${COUNT} (?:people|guests|tickets|seats|spots)\\b`,
);

/** For how many people a question asks, if it says so. */
export function partySizeIn(text: string): number | undefined {
  // Either alternative of the pattern may have matched. "party of 6" fills the first group and "4
  // tickets" the second, which falls back to the first when unset. With no match both stay
  // undefined.
  const [, named, counted = named] = PARTY.exec(text) ?? [];
  // `Number` turns "two" into NaN, so the word list is tried next and gives 2. A "0" is falsy and
  // not in the list, giving -1, which is raised to 1.
  return counted === undefined ? undefined : Math.max(1, Number(counted) || NUMBERS.indexOf(counted));
}

function restaurantIn(question: Question): Merchant | undefined {
  const merchant = merchantOf(question);
  return merchant?.category === 'DINING' ? merchant : undefined;
}

/** A restaurant may have "table" in its name. */
export function asksForTable(question: Question): boolean {
  const named = merchantNamedIn(question.text);
  const words = named ? toSearchText(question.text).replace(toSearchText(named.name), '') : question.text;
  // Three ways to ask: an explicit phrase, a meal word with a party size such as "lunch for two",
  // or a booking word when a restaurant is named or its page is open. The last is refused when a
  // massage, facial or yoga follows the booking word.
  return (
    /\btables?\b|\b(dinner|lunch|brunch|restaurant) reservations?\b|\b(book|reserve)\b.*\b(dinner|lunch|brunch|restaurant)\b/.test(
      words,
    ) ||
    (/\b(dinner|lunch|brunch|restaurants?)\b/.test(words) && PARTY.test(words)) ||
    (restaurantIn(question) !== undefined &&
      /\b(book|reserve|reservations?)\b(?!.*\b(massage|facial|yoga)\b)/.test(words))
  );
}

/**
 * Both calls of `periodIn` below get the same pair, so the link and the search read the member's
 * words alike.
 */
const DINNER: [string, string] = ['18:30', '23:59'];

/** Resy tells its free tables on its own pages only. */
const showsTables = ({ bookingProvider }: Merchant) => Boolean(bookingProvider) && bookingProvider !== 'resy';

/** For this party and, on the restaurant's clock, this time. */
const visitQuery = (partySize: number, time?: string) =>
  new URLSearchParams({
    diningPartySize: String(partySize),
    ...(time && { diningReservationDate: time.slice(0, 10), diningReservationTime: time.slice(11, 16) }),
  });

/** The restaurant's page, with its tables first. */
const visitLink = ({ id }: Merchant, partySize: number, time?: string) =>
  appLink(`restaurants/${id}?${visitQuery(partySize, time)}&showsTables=true`);

export function answerTable(question: Question): Reply {
  const { text } = question;
  const now = question.now();
  const named = restaurantIn(question);
  const home = homePointOf(question);
  const partySize = partySizeIn(text) ?? 2;
  // An exact time wins over the start of a period. The result is put on the restaurant's clock
  // because `visitQuery` cuts date and time straight out of the string.
  const askedTime = (merchant: Merchant) => {
    const asked = instantIn(text, merchant, now) ?? periodIn(text, merchant, now, DINNER)?.startDateTime;
    return asked ? onClockOf(merchant, new Date(asked)) : undefined;
  };
  /** Leads to the restaurant's own search, for what was asked. */
  const searchCard = (merchant: Merchant, label: string): ConciergeMessageCard => {
    const url = visitLink(merchant, partySize, askedTime(merchant));
    return { ...merchantCard(merchant, home), action: { label, url } };
  };
  // A restaurant without a booking provider gets the plain answer about it. One whose provider
  // doesn't show tables here keeps that text, but its card leads to booking.
  if (named && !showsTables(named)) {
    const reply = answerAboutMerchant(question);
    if (!named.bookingProvider) return reply;
    return { ...reply, cards: [searchCard(named, 'Book a table')] };
  }

  const restaurants = named
    ? [named]
    : merchantsNear(home, NEARBY_KM)
        .filter(({ kind }) => kind === 'restaurant')
        // The cafés known for brunch take no reservations.
        .filter(wantedIn(text.replace('brunch', 'lunch')) ?? Boolean);
  const found = restaurants.filter(showsTables).flatMap((merchant) => {
    const asked = instantIn(text, merchant, now);
    // Spreading an undefined period adds nothing, so without one the search gets just the current
    // time and the party size.
    const free = freeTablesOf(merchant, { now, partySize, ...periodIn(text, merchant, now, DINNER) });
    // Orders free times by closeness to the asked time, not by the clock. For 19:00, free tables
    // at 18:30, 19:15 and 20:00 come out as 19:15, 18:30, 20:00. The zero only satisfies the type,
    // as sorting is skipped when no time was asked.
    const distance = ({ time }: { time: string }) => Math.abs(Date.parse(time) - (asked ?? 0));
    // The first one is offered to book.
    const times = asked === undefined ? free : free.toSorted((a, b) => distance(a) - distance(b));
    return times[0] ? { merchant, times: times.slice(0, TIMES_SHOWN).map(({ time }) => time) } : [];
  });

  const party = partySize === 1 ? '1 person' : `${partySize} people`;
  // Includes restaurants whose tables can't be shown here. If there are only such ones, they are
  // listed for booking without a claim about open times.
  const reservable = restaurants.filter(({ bookingProvider }) => bookingProvider);
  // Nobody can say here that their tables are taken.
  if (reservable.length > 0 && !reservable.some(showsTables)) {
    const picks = reservable.slice(0, MAX_CARDS);
    const lines = picks.map((merchant) => `- **${merchant.name}** (${milesBetween(home, merchant)})`);
    const text = [`You can reserve a table for ${party} here:`, '', ...lines].join('\n');
    return { text, cards: picks.map((merchant) => searchCard(merchant, 'Book a table')) };
  }
  if (found.length === 0) {
    // Lends only its clock, to turn the asked time into a date and time for the general search.
    // With no restaurant at all, the query carries the party size alone.
    const [nearest] = restaurants;
    const search = `restaurants?${visitQuery(partySize, nearest && askedTime(nearest))}`;
    const other = named
      ? searchCard(named, 'See other times')
      : screenCard({ title: 'Restaurants', icon: 'fork-knife-vertical-fill' }, 'Search restaurants', search);
    return { text: `I couldn’t find an open table for ${party} at that time. Another time may work.`, cards: [other] };
  }

  const picks = found.slice(0, MAX_CARDS);
  const clockOf = (time: string, { timeZone }: Merchant) =>
    new Date(time).toLocaleTimeString('en-US', { hour: 'numeric', minute: '2-digit', timeZone });
  // Only the first time goes through `describeStart`; the later ones are bare clock times on the
  // restaurant's clock.
  const lines = picks.map(({ merchant, times: [first = '', ...later] }) => {
    const times = [describeStart(first, merchant.timeZone, now), ...later.map((time) => clockOf(time, merchant))];
    return `- **${merchant.name}** (${milesBetween(home, merchant)}): ${times.join(', ')}`;
  });
  // Books the first time of the matching text line, so card and text offer the same table.
  const toCard = ({ merchant, times: [time = ''] }: (typeof picks)[number]): ConciergeMessageCard => ({
    ...merchantCard(merchant, home),
    subtitle: `${describeStart(time, merchant.timeZone, now)} · ${party}`,
    action: { label: 'Book this table', url: visitLink(merchant, partySize, time) },
  });
  return { text: [`Here are open tables for ${party}:`, '', ...lines].join('\n'), cards: picks.map(toCard) };
}

export function answerCheck({ world, memberId }: Question): Reply {
  // Keeps a visit even when no order is found for it, since the member may still have to link the
  // table.
  const open = visitsOf(world, memberId)
    .filter((visit) => visitRecord(world, visit).status === 'ONGOING')
    .map((visit) => ({ visit, order: dining(world).orders.find(({ id }) => id === visit.orderId) }));
  if (open.length === 0) {
    return { text: 'I don’t see an open check for you. Once you’re seated with a reservation, you can pay it here.' };
  }
  const cards = open.map(({ visit, order }) => {
    const { name } = getMerchant(visit.merchantId);
    const icon = 'receipt-fill';
    if (!order) return screenCard({ title: name, icon }, 'Find your table', `dining?visitId=${visit.id}`);
    const subtitle = `${formatCents(totalsOf(order).dueCents)} left to pay`;
    return screenCard({ title: name, subtitle, icon }, 'View check', `dining?orderId=${order.id}`);
  });
  // Splits on the same condition as the cards, so a visit without an order asks for the table
  // number in both places.
  const lines = open.map(({ visit, order }) => {
    const name = `**${getMerchant(visit.merchantId).name}**`;
    return order
      ? `Your check at ${name} has **${formatCents(totalsOf(order).dueCents)}** left to pay, before the tip.`
      : `To see your check at ${name}, add your table number.`;
  });
  return { text: lines.join('\n\n'), cards };
}
