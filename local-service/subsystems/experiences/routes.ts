/*
 * Serves the browsing, booking and waitlist requests for experiences. Reads filter the event
 * catalog and shape each match through experienceOf, with the same handlers behind the member and
 * the public paths. A booking runs a chain of checks, compares the client's totals with prices
 * computed here, splits the amount into tenders, pays through buy and is then stored in the state
 * that schedule.ts owns. That state is shared: stored bookings lower the availability seen by
 * later requests, and releaseExperienceSpots raises it for members who subscribed.
 */
import { randomInt, randomUUID } from 'node:crypto';
import type {
  ExperienceBooking,
  ExperienceBookingRequest,
  ExperienceFilterDefinition,
  ExperienceOccurrence,
  ExperiencePayment,
} from '@core/features/experiences/types';
import type { Cents, Points } from '@core/services/format/money';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { buy } from '../books/transactions.ts';
import type { Amounts } from '../books/types.ts';
import { sendMessage } from '../identity/messages.ts';
import { motifUrl } from '../pictures/catalog.ts';
import { members } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';
import { parseQuery } from '../town/query.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { eligibilityOf } from '../zelk-cash/rules.ts';
import { CATEGORY_NAMES, EVENTS, type ExperienceEvent, USE_CASES } from './catalog.ts';
import { experienceOf, experienceState, isOpenFor, occurrencesOf, type StoredBooking } from './schedule.ts';

/** How long a member waits until a guest of a sold-out event gives spots back. */
const WAITLIST_MS = 90_000;

/**
 * The empty default lets an absent path parameter take the same route as an unknown id, so both
 * end in a 404.
 */
function requireEvent(id = ''): ExperienceEvent {
  const event = EVENTS.find((known) => known.id === id);
  if (!event) throw decline('EXPERIENCE_NOT_FOUND', 'We couldn’t find this experience.', 404);
  return event;
}

/**
 * The keys are the values the client sends back as a filter, so they have to match the enums in
 * listQuery. The texts are what listFilters shows for them.
 */
const WHEN = { week: 'In the next 7 days', weekend: 'On a weekend', later: 'Later on' };
const PRICES = { free: 'Free', under50: 'Under $50', over50: '$50 and up' };

/**
 * Each filter may be left out, and a key that isn't listed here is rejected because the object is
 * strict.
 */
const listQuery = z.strictObject({
  category: z.string().optional(),
  neighborhood: z.string().optional(),
  when: z.enum(['week', 'weekend', 'later']).optional(),
  price: z.enum(['free', 'under50', 'over50']).optional(),
});

/**
 * A missing cash price counts as zero. The upper bound is exclusive: 4999 cents is under50, 5000
 * cents is over50.
 */
function priceRangeOf({ cents = 0 }: ExperienceEvent): keyof typeof PRICES {
  if (cents === 0) return 'free';
  return cents < 50_00 ? 'under50' : 'over50';
}

/**
 * The groups overlap, since a Saturday in three days matches both week and weekend. week and later
 * split the time line at exactly seven times 24 hours from now, not at a calendar week.
 */
function isAt(when: keyof typeof WHEN, { startsAt, timeZone }: ExperienceOccurrence, now: Date) {
  if (when === 'weekend') {
    // The weekday is taken in the venue's time zone. A late Friday evening there can already be
    // Saturday in UTC, and would otherwise be listed as a weekend date.
    const weekday = new Date(startsAt).toLocaleDateString('en-US', { weekday: 'long', timeZone });
    return weekday === 'Saturday' || weekday === 'Sunday';
  }
  const isThisWeek = Date.parse(startsAt) < now.getTime() + 7 * DAY_MS;
  return when === 'week' ? isThisWeek : !isThisWeek;
}

/**
 * Filters combine with "and", and one that is left out matches everything. For when, a single
 * matching occurrence is enough, and the event is then returned with its full schedule, not just
 * the matching times. The costly schedule check stands last, so it runs for events that passed the
 * others.
 */
function listExperiences({ world, memberId, query }: Exchange) {
  const { category, neighborhood, when, price } = parseQuery(listQuery, query);
  return EVENTS.filter(
    (event) =>
      (!category || event.category === category) &&
      (!neighborhood || getMerchant(event.host).neighborhood === neighborhood) &&
      (!price || priceRangeOf(event) === price) &&
      (!when || occurrencesOf(world, event).some((occurrence) => isAt(when, occurrence, world.now()))),
  ).map((event) => experienceOf(world, memberId, event));
}

/**
 * Turns a map of value to label into the list form that clients read. The key has to be a field of
 * listQuery for the filter to work.
 */
const filter = (key: string, displayName: string, values: Record<string, string>): ExperienceFilterDefinition => ({
  key,
  displayName,
  filterType: 'string',
  filtersValues: Object.entries(values).map(([filterValue, displayValue]) => ({ filterValue, displayValue })),
});

/**
 * Neighborhoods come from the hosts of the events, so each offered one has at least one event. The
 * Set drops repeats from hosts in the same area, and the name serves as both value and label.
 */
function listFilters() {
  const neighborhoods = [...new Set(EVENTS.map(({ host }) => getMerchant(host).neighborhood))].sort();
  return [
    filter('category', 'Category', CATEGORY_NAMES),
    filter('when', 'When', WHEN),
    filter('neighborhood', 'Neighborhood', Object.fromEntries(neighborhoods.map((name) => [name, name]))),
    filter('price', 'Price', PRICES),
  ];
}

const count = z.int().positive();
const filled = z.string().min(1);

/**
 * paymentType decides which shape applies, so a points payment that carries a cardId is rejected.
 * The cast to never fits any declared type, which means the compiler doesn't check that the schema
 * and ExperiencePayment agree. Change both together.
 */
const paymentBody: z.ZodType<ExperiencePayment> = z.discriminatedUnion('paymentType', [
  z.strictObject({ paymentType: z.literal('POINTS') }),
  z.strictObject({
    paymentType: z.enum(['CARDLESS', 'ZELK_CARD', 'THIRD_PARTY_CARD']),
    cardId: filled,
    zelkCash: z.strictObject({ isEnabled: z.boolean(), amount: z.int().nonnegative() }),
  }),
]) as never;

/**
 * The totals are what the member saw before booking. They are compared with priceOf and don't set
 * the price. payment may be missing because a free booking needs none.
 */
const bookingBody = z.strictObject({
  experienceId: filled,
  ticketOptionId: filled,
  quantity: count,
  selectedAddOnIds: z.array(filled),
  totalCostCents: z.int().nonnegative(),
  totalCostPoints: z.int().nonnegative(),
  payment: paymentBody.optional(),
});

/**
 * Prices the request from the catalog, in cents and in points side by side. Two guests at 3000
 * cents with an add-on of 500 cents give 2 * (3000 + 500) = 7000, so add-ons are counted per
 * guest. If that add-on has no points price, the points total is 0 while the cents total stays
 * 7000.
 */
function priceOf(event: ExperienceEvent, { quantity, selectedAddOnIds }: ExperienceBookingRequest) {
  const addOns = selectedAddOnIds.map((wanted) => {
    const addOn = event.addOns?.find(({ id }) => id === wanted);
    if (!addOn) throw decline('ADD_ON_NOT_FOUND', 'One of your add-ons is no longer offered.', 404);
    return addOn;
  });
  // 0 unless everything has such a price, so that points don't buy an add-on that takes none.
  const sum = (prices: (number | undefined)[]) =>
    prices.every(Boolean) ? quantity * prices.reduce<number>((total, price = 0) => total + price, 0) : 0;
  return {
    addOnNames: addOns.map(({ name }) => name),
    cents: sum([event.cents, ...addOns.map(({ costCents }) => costCents)]),
    points: sum([event.points, ...addOns.map(({ costPoints }) => costPoints)]),
  };
}

/**
 * How the total is split, plus the card's label for the booking. cardName is missing when no card
 * was used.
 */
interface Payment {
  tenders: Amounts;
  cardName?: string;
}

/**
 * Splits the total into what each source pays. It works with the totals in the body, so
 * bookExperience has to compare them with priceOf first.
 */
function tendersOf({ world, memberId, body }: Exchange<ExperienceBookingRequest>, useCase: string): Payment {
  const { payment, totalCostCents, totalCostPoints } = body;
  // This comes before the payment check, so a free booking goes through without a payment.
  if (totalCostCents === 0 && totalCostPoints === 0) return { tenders: {} };
  if (!payment) throw decline('PAYMENT_REQUIRED', 'Choose how to pay.');
  if (payment.paymentType === 'POINTS') {
    // A points total of 0 means that some part has no points price, not that the booking is free:
    // the free case has returned above.
    if (totalCostPoints === 0) throw decline('POINTS_NOT_ACCEPTED', 'This experience can’t be booked with points.');
    return { tenders: { points: totalCostPoints } };
  }
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ uuid }) => uuid === payment.cardId);
  if (!card) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This card is no longer in your wallet.', 404);
  // The amount may be filled in while the switch is off, and then it is ignored.
  const zelkCashCents = payment.zelkCash.isEnabled ? payment.zelkCash.amount : 0;
  const eligible = eligibilityOf(world, memberId, { useCase, amountCents: totalCostCents, creditCardId: card.id });
  // Zelk Cash may exceed neither the total nor what the rules allow for this card and use. No
  // stated allowance counts as 0. The first limit also keeps the card's share below from going
  // negative.
  if (zelkCashCents > Math.min(totalCostCents, eligible.eligibleToUseAmountCents ?? 0)) {
    throw decline('INSUFFICIENT_ZELK_CASH_BALANCE', 'You don’t have enough Zelk Cash.');
  }
  // The card pays the rest, so both parts add up to the total: 7000 cents with 2000 of Zelk Cash
  // leaves 5000 for the card.
  return {
    tenders: { zelkCashCents, card: { id: card.id, cents: totalCostCents - zelkCashCents } },
    cardName: `${card.alias || card.brand} ••••${card.cardNumberLastFour}`,
  };
}

/** Easy to read out at the door: no letter looks like a digit. */
const createCode = () => Array.from({ length: 6 }, () => 'ACDEFHJKLMNPRTUVWXY3479'[randomInt(23)]).join('');

/** Nothing is charged or booked unless every check passes. */
function bookExperience(exchange: Exchange<ExperienceBookingRequest>): ExperienceBooking {
  // The steps run from the event to the time, the price and the payment. Each throws on failure,
  // and buy is the first that moves money.
  const { world, memberId, body, headers } = exchange;
  const event = requireEvent(body.experienceId);
  if (!isOpenFor(world, memberId, event)) {
    throw decline('BOOKING_NOT_OPEN', 'Booking isn’t open for you yet.', 409);
  }
  // The client names only the ticket option. Since occurrencesOf lists just the times that can
  // still be booked, an option whose time has passed isn't found and is answered like a sold-out
  // one.
  const occurrence = occurrencesOf(world, event).find(({ ticketOptions }) =>
    ticketOptions.some(({ ticketOptionId }) => ticketOptionId === body.ticketOptionId),
  );
  // Taking the first option relies on occurrencesOf giving each occurrence exactly one. With more,
  // this could differ from the option that was asked for.
  const option = occurrence?.ticketOptions[0];
  // Worked out here but reported after the availability check. With 4 spots left and a maximum of
  // 5, a request for 6 is told that the spots are gone, not that the group is too large.
  const fits = option && body.quantity >= option.minQuantity && body.quantity <= option.maxQuantity;
  if (!occurrence || !option || option.availability < body.quantity) {
    throw decline('SPOTS_UNAVAILABLE', 'These spots are no longer available.', 409);
  }
  if (!fits) throw decline('INVALID_GUEST_COUNT', 'This time can’t be booked for that many guests.');

  const { cents, points, addOnNames } = priceOf(event, body);
  // Both totals must match, even though only one is paid. Otherwise tendersOf would split an
  // amount that the catalog doesn't ask for.
  if (cents !== body.totalCostCents || points !== body.totalCostPoints) {
    throw decline('PRICE_CHANGED', 'The price has changed. Check the new total before you book.', 409);
  }
  const useCase = USE_CASES[event.category];
  const { tenders, cardName } = tendersOf(exchange, useCase);
  // A free booking skips the books and is only stored.
  if (cents > 0 || points > 0) {
    buy(world, memberId, {
      description: event.title,
      category: 'EXPERIENCES',
      merchantId: event.host,
      useCase,
      totalCents: cents,
      tenders,
    });
  }

  const { merchant } = experienceOf(world, memberId, event);
  const { startsAt, endsAt } = occurrence;
  // Title, times, merchant and payment are written into the booking, so listing it later needs no
  // lookup in the schedule, where its time disappears once it is near. Unused tenders are stored
  // as 0.
  const booking: StoredBooking = {
    id: randomUUID(),
    memberId,
    status: 'PURCHASED',
    experienceId: event.id,
    ticketOptionId: option.ticketOptionId,
    title: event.title,
    imageUrl: motifUrl(event.motifs[0], `${event.id}-0`, { width: 900, height: 600 }),
    merchant,
    startsAt,
    endsAt,
    timeZone: getMerchant(event.host).timeZone,
    quantity: body.quantity,
    addOnNames,
    confirmationCode: createCode(),
    points: (tenders.points ?? 0) as Points,
    zelkCashCents: (tenders.zelkCashCents ?? 0) as Cents,
    cardCents: (tenders.card?.cents ?? 0) as Cents,
    cardName,
    idempotencyKey: idempotencyKeyOf(headers, body),
  };
  // From here on the quantity counts against the option in ticketOptionOf. It follows buy, so a
  // payment that throws leaves no booking behind.
  experienceState(world).bookings.push(booking);
  return booking;
}

export const experienceBookingsOf = (world: World, memberId: string) =>
  experienceState(world).bookings.filter((booking) => booking.memberId === memberId);

/**
 * Asking again while still waiting is accepted but changes nothing: the first guest count and the
 * first time stay. Once the member has been told, a new request starts a new wait.
 */
function subscribe({ world, memberId, body }: Exchange<{ experienceId: string; guestCount: number }>) {
  const { id: experienceId } = requireEvent(body.experienceId);
  const { subscriptions } = experienceState(world);
  const isWaiting = subscriptions.some(
    (known) => known.memberId === memberId && known.experienceId === experienceId && !known.notifiedAt,
  );
  if (!isWaiting) {
    subscriptions.push({ memberId, experienceId, guestCount: body.guestCount, at: world.now().toISOString() });
  }
  return {};
}

/** Somebody else gives spots back, and the members who waited for them are told. */
export function releaseExperienceSpots(world: World) {
  // Goes through the whole waitlist on each call and handles a subscription once, when its wait is
  // over.
  const { subscriptions, released } = experienceState(world);
  const now = world.now();
  for (const subscription of subscriptions) {
    // At 89,999 ms the member still waits, at 90,000 ms the spots come free.
    if (subscription.notifiedAt || now.getTime() - Date.parse(subscription.at) < WAITLIST_MS) continue;
    const event = requireEvent(subscription.experienceId);
    // The spots go to the earliest time that can be booked at this moment, which may not be the
    // one that was earliest when the member subscribed.
    const option = occurrencesOf(world, event)[0]?.ticketOptions[0];
    // Set before the option is checked, so a subscription for an event with no bookable time is
    // closed too and isn't tried again on the next call.
    subscription.notifiedAt = now.toISOString();
    if (!option) continue;
    // Adds to earlier releases: waits for 2 and for 3 guests on the same option release 5 spots.
    // They are open to everyone, not held for the subscriber.
    released[option.ticketOptionId] = (released[option.ticketOptionId] ?? 0) + subscription.guestCount;
    const member = members(world).find(({ id }) => id === subscription.memberId);
    if (!member) continue;
    sendMessage(world, {
      channel: 'EMAIL',
      to: member.email,
      text: `Spots just opened up for ${event.title}. They go to whoever books first.`,
      link: `/experiences/${event.id}`,
    });
  }
}

const subscriptionBody = z.strictObject({
  eventType: z.literal('EXPERIENCE_SUBSCRIBED'),
  experienceId: filled,
  guestCount: count,
});

const getExperience = ({ world, memberId, params }: Exchange) =>
  experienceOf(world, memberId, requireEvent(params.experienceId));

/**
 * The public paths repeat the member paths with auth off and the same handlers. Booking and
 * subscribing have no public twin, as both store a memberId.
 */
export const experienceRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/experiences', handle: listExperiences },
  { host: 'api', method: 'GET', path: '/experiences/:experienceId', handle: getExperience },
  { host: 'api', method: 'GET', path: '/public/experiences', auth: false, handle: listExperiences },
  { host: 'api', method: 'GET', path: '/public/experiences/:experienceId', auth: false, handle: getExperience },
  { host: 'api', method: 'GET', path: '/public/experience-filters', auth: false, handle: listFilters },
  { host: 'api', method: 'POST', path: '/experience-subscriptions', body: subscriptionBody, handle: subscribe },
  {
    host: 'api',
    method: 'GET',
    path: '/experience-bookings',
    handle: ({ world, memberId }) => experienceBookingsOf(world, memberId),
  },
  { host: 'api', method: 'POST', path: '/experience-bookings', body: bookingBody, handle: bookExperience },
];
