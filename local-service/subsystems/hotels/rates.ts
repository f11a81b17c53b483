/*
 * Works out which rooms a hotel can offer for a stay, at what price and on what cancellation
 * terms. Room types are combined with rate plans into offers, and each offer is priced from the
 * hotel's nightly price, demand, taxes and the world's current settings. `quoteRooms` stores the
 * request under a new quote id and puts that id into every rate id. `findRate` reads the request
 * back and builds the offers again, so a booking sees the present price and vacancy, not the
 * quoted ones. Quotes, reservations and market settings are shared through the `hotels` state.
 */
import { roundTo } from '@core/services/format/decimals';
import { parseInTimezone } from '@core/services/time/date-time';
import { type PaymentType, type RateSource, VELLORA_DEAL_TYPE } from '@travel/hotels/enums';
import type {
  CancellationDeadline,
  HotelAmounts,
  HotelBenefit,
  HotelPriceDetails,
  HotelRate,
  HotelRoom,
} from '@travel/hotels/types';
import { addDays, DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { pointsForCents } from '../loyalty/rates.ts';
import { isMemberDay } from '../member-day/period.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { noise, range } from '../town/random.ts';
import { DOLLAR_RATES } from './cities.ts';
import type { Property } from './directory.ts';

/**
 * Dates are plain YYYY-MM-DD text, which sorts in calendar order, so the code below compares them
 * as strings.
 */
export interface Stay {
  checkInDate: string;
  checkOutDate: string;
  numGuestAdults: number;
  childrenAges: number[];
  numRooms: number;
}

/** Rooms that a booking holds. Booking adds one, canceling removes it, and the free rooms follow. */
export interface Reservation extends Pick<Stay, 'checkInDate' | 'checkOutDate' | 'numRooms'> {
  /** The booking's. */
  id: string;
  memberId: string;
  hotelId: string;
  roomCode: string;
}

/**
 * Keeps the request and not the prices, because `findRate` works those out again.
 */
interface Quote {
  hotelId: string;
  stay: Stay;
  at: number;
  /** Empty for a guest. */
  memberId: string;
}

export const hotels = piece('hotels', () => ({
  /** What a hotel page was answered; its rates can be booked until they expire. */
  quotes: new Map<string, Quote>(),
  lastQuote: 0,
  reservations: [] as Reservation[],
  /** In percent, on top of every price. The hotels' control route sets it. */
  rateChange: 0,
  soldOutHotelIds: new Set<string>(),
}));

export const RATE_LIFE = 15 * MINUTE_MS;
const DAYS_ON_SALE = 350;

/**
 * `factor` multiplies the hotel's nightly price, and `minStars` is the lowest rating at which a
 * hotel has the room: one with 3 stars offers queen, double and king, but no suite.
 */
interface RoomType {
  code: string;
  name: string;
  beds: { type: string; count: number }[];
  sleeps: number;
  factor: number;
  minStars: number;
}

const ROOM_TYPES: RoomType[] = [
  { code: 'queen', name: 'Classic Queen', beds: [{ type: 'queen', count: 1 }], sleeps: 2, factor: 1, minStars: 1 },
  { code: 'double', name: 'Two Doubles', beds: [{ type: 'double', count: 2 }], sleeps: 4, factor: 1.14, minStars: 1 },
  { code: 'king', name: 'Deluxe King', beds: [{ type: 'king', count: 1 }], sleeps: 3, factor: 1.26, minStars: 3 },
  {
    code: 'suite',
    name: 'Corner Suite',
    beds: [
      { type: 'king', count: 1 },
      { type: 'sofa', count: 1 },
    ],
    sleeps: 5,
    factor: 1.85,
    minStars: 4,
  },
];

/**
 * `factor` is applied to the standard price of the room. `terms` selects the deadlines in
 * `termsOf`, and `isDeal` makes the undiscounted price show up next to the reduced one.
 */
interface Plan {
  code: string;
  factor: number;
  paymentType: PaymentType;
  source: RateSource;
  terms: 'none' | 'partial' | 'full';
  boardType?: string;
  isDeal?: boolean;
}

const PLANS: Plan[] = [
  { code: 'saver', factor: 0.9, paymentType: 'PAY_NOW', source: 'EXPEDIA', terms: 'none' },
  { code: 'flex', factor: 1, paymentType: 'PAY_NOW', source: 'EXPEDIA', terms: 'full' },
  {
    code: 'bed-breakfast',
    factor: 1.09,
    paymentType: 'PAY_NOW',
    source: 'GDS',
    terms: 'partial',
    boardType: 'BREAKFAST',
  },
];
/**
 * Copies the second plan, flex, by its position and so inherits its payment type and full refund
 * terms. Reordering `PLANS` would change the member rate without any error.
 */
const MEMBER_PLAN: Plan = { ...PLANS[1], code: 'member', factor: 0.93, source: 'ZELK', isDeal: true } as Plan;
/** Takes the member rate's place for the day. */
const MEMBER_DAY_FACTOR = 0.85;
/**
 * `toOffer` recognizes this plan by identity, so a copy of the object would lose its benefits.
 */
const CURATED_PLAN: Plan = {
  code: 'curated',
  factor: 1.04,
  paymentType: 'GUARANTEE',
  source: 'VIRTUOSO',
  terms: 'full',
  boardType: 'BREAKFAST',
};

export const DVRA_BENEFITS: HotelBenefit[] = [
  { benefit: 'Daily breakfast for two', icon: 'coffee-regular' },
  { benefit: '$100 property credit for each stay', icon: 'gift-regular' },
  { benefit: 'Room upgrade, when available', icon: 'bed-regular' },
  { benefit: 'Early check-in and late checkout, when available', icon: 'clock-regular' },
];
/**
 * Bare dates parse as midnight UTC, so daylight saving can't shift the count. The result is 0 for
 * equal dates and negative for reversed ones; callers have to rule those out.
 */
export const countNights = ({ checkInDate, checkOutDate }: Pick<Stay, 'checkInDate' | 'checkOutDate'>) =>
  Math.round((Date.parse(checkOutDate) - Date.parse(checkInDate)) / DAY_MS);
/**
 * The checkout day is not among the nights: a stay from the 1st to the 4th has the 1st, 2nd and
 * 3rd.
 */
const nightsOf = (stay: Pick<Stay, 'checkInDate' | 'checkOutDate'>) =>
  range(0, countNights(stay) - 1).map((night) => addDays(stay.checkInDate, night));

/** Busy weekends and seasons cost more. */
function demandOn({ city }: Property, night: string): number {
  // Friday and Saturday nights. The day is read in UTC because the date was built in UTC; local
  // time could give the day before.
  const isWeekend = [5, 6].includes(new Date(`${night}T00:00:00Z`).getUTCDay());
  // The season depends on city and month, so it is the same for all nights of a month. A noise of
  // 0.5 gives 0.88 + 0.15 = 1.03, and on a weekend 1.03 × 1.16, about 1.19.
  return (isWeekend ? 1.16 : 1) * (0.88 + noise('season', city.id, night.slice(0, 7)) * 0.3);
}

/** Free on every night of the stay. Rooms of `changingMemberId` count as free, since a changed stay gives them up. */
export function countFreeRooms(
  world: World,
  { id }: Property,
  { code }: RoomType,
  stay: Stay,
  changingMemberId?: string,
): number {
  // Without a `changingMemberId` no reservation is dropped, since each has a member id.
  const reservations = hotels(world).reservations.filter(({ memberId }) => memberId !== changingMemberId);
  const freeOn = (night: string) => {
    // The checkout date itself is excluded, so a room that is left on the 4th can be taken again
    // for the night of the 4th.
    const held = reservations.filter(
      ({ hotelId, roomCode, checkInDate, checkOutDate }) =>
        hotelId === id && roomCode === code && checkInDate <= night && night < checkOutDate,
    );
    // Reservations are subtracted from a stock drawn for this hotel, room type and night. A noise
    // of 0.5 gives 7 rooms, and with 2 held 5 are free. The result can fall below zero.
    return Math.floor(noise('rooms', id, code, night) * 14) - held.reduce((sum, { numRooms }) => sum + numRooms, 0);
  };
  // The tightest night decides. Without nights this would be Infinity, so the stay must be at
  // least one night long, which `offersOf` checks first.
  return Math.min(...nightsOf(stay).map(freeOn));
}

/**
 * Takes US cents and returns amounts in the currency. Each part is rounded before adding, so the
 * total matches the parts a guest sees. Yen get no decimals, and a currency without a listed rate
 * is converted at 1.
 */
function amountsIn(
  currency: string,
  cents: { base: number; tax: number; fees: number; publicBase?: number },
): HotelAmounts {
  const decimals = currency === 'JPY' ? 0 : 2;
  const convert = (amount: number) => roundTo((amount / 100) * (DOLLAR_RATES[currency] ?? 1), decimals);
  const [base, taxes, fees] = [convert(cents.base), convert(cents.tax), convert(cents.fees)];
  return {
    total: roundTo(base + taxes + fees, decimals),
    taxes,
    fees,
    ...(cents.publicBase && { totalPublic: roundTo(convert(cents.publicBase) + taxes + fees, decimals) }),
  };
}

/** Collected by the property for each adult and night, in the country's own currency. */
const CITY_TAXES: Readonly<Record<string, number>> = { FR: 5.2, IT: 7, ES: 4.4, PT: 4 };

/**
 * Two adults for three nights in Italy owe 7 × 2 × 3 = 42. Countries that aren't listed give
 * undefined, which adds no fields when `priceOf` spreads it. The tax is reported next to the total
 * and isn't part of it.
 */
function cityTaxOf({ city }: Property, stay: Stay) {
  const amount = roundTo((CITY_TAXES[city.country.code] ?? 0) * stay.numGuestAdults * countNights(stay), 2);
  if (amount === 0) return undefined;
  return {
    dueAtHotelAmount: amount,
    dueAtHotelCurrency: city.currency,
    dueAtHotelAmountUsd: roundTo(amount / (DOLLAR_RATES[city.currency] ?? 1), 2),
  };
}

function priceOf(world: World, property: Property, room: RoomType, plan: Plan, stay: Stay): HotelPriceDetails {
  const { city, nightly, amenities } = property;
  const nights = nightsOf(stay);
  const change = 1 + hotels(world).rateChange / 100;
  // A sum over the nights, not an average, so the length of the stay is already in it and must not
  // be multiplied in again.
  const demand = nights.reduce((sum, night) => sum + demandOn(property, night), 0);
  // In cents. A nightly price of 200 with demands of 1 and 1.16, a king at 1.26, one room and no
  // change gives 20000 × 2.16 × 1.26 = 54432.
  const standard = nightly * 100 * demand * room.factor * stay.numRooms * change;
  // On member day the deal's factor is replaced, not reduced further. With 54432 as the standard
  // price, the member rate is 50622 on other days and 46267 on that day.
  const base = Math.round(standard * (plan.isDeal && isMemberDay(world) ? MEMBER_DAY_FACTOR : plan.factor));
  const tax = Math.round((base * city.taxPercent) / 100);
  const isResort = city.country.code === 'US' && amenities.includes('beach');
  // Per night and room: three nights in two rooms add 21000 cents.
  const fees = isResort ? 3500 * nights.length * stay.numRooms : 0;
  // The undiscounted price goes along only for deals, where `amountsIn` turns it into
  // `totalPublic` with the same taxes and fees as the reduced one.
  const cents = { base, tax, fees, ...(plan.isDeal && { publicBase: Math.round(standard) }) };
  return {
    currencyCode: city.currency,
    usdAmounts: amountsIn('USD', cents),
    ...(city.currency !== 'USD' && { foreignAmounts: amountsIn(city.currency, cents) }),
    points: pointsForCents(base + tax + fees, 'TRAVEL_PORTAL'),
    ...cityTaxOf(property, stay),
  };
}

/** Deadlines are at 6 PM at the property. */
function termsOf({ terms }: Plan, { city }: Property, price: HotelPriceDetails, stay: Stay): CancellationDeadline[] {
  // Refunds are stated in the property's currency, so the foreign total comes first and the dollar
  // total serves where there is none.
  const total = (price.foreignAmounts ?? price.usdAmounts).total ?? 0;
  const decimals = city.currency === 'JPY' ? 0 : 2;
  // Counts back from check-in. For a check-in on June 10, `until(3)` is 6 PM on June 7 in the
  // property's time zone, written in UTC.
  const until = (days: number) =>
    new Date(parseInTimezone(`${addDays(stay.checkInDate, -days)}T18:00:00`, city.timeZone).getTime()).toISOString();
  // Keeps back an average night: 300 for three nights leaves 200. For a single night nothing is
  // left, which is why the partial step is dropped below.
  const firstNightKept = roundTo(total - total / countNights(stay), decimals);
  const partial = { before: until(1), refundAmount: firstNightKept, currency: city.currency };
  if (terms === 'none') return [];
  if (terms === 'full') {
    // Everything comes back until three days before, then all but one night until the day before.
    // The steps are listed in the order in which they run out.
    const full = { before: until(3), refundAmount: total, currency: city.currency };
    return firstNightKept > 0 ? [full, partial] : [full];
  }
  return firstNightKept > 0 ? [partial] : [];
}

/**
 * The rate has no id yet, since that needs a quote. Room and plan stay alongside so that
 * `rateIdOf` can build it.
 */
export interface Offer {
  room: RoomType;
  plan: Plan;
  rate: Omit<HotelRate, 'id'>;
}

/**
 * Prices one room on one plan without looking at vacancy or dates. `offersOf` makes those checks
 * before calling it, while `priceRoom` skips them on purpose.
 */
function toOffer(world: World, property: Property, stay: Stay, room: RoomType, plan: Plan): Offer {
  const priceDetails = priceOf(world, property, room, plan, stay);
  const rate = {
    paymentType: plan.paymentType,
    priceDetails,
    cancellationTimeline: termsOf(plan, property, priceDetails, stay),
    dealTypes: plan.isDeal ? [isMemberDay(world) ? VELLORA_DEAL_TYPE : 'MEMBER_DEAL'] : [],
    boardType: plan.boardType ?? 'ROOM_ONLY',
    source: plan.source,
    ...(plan === CURATED_PLAN && { dvraBenefits: DVRA_BENEFITS }),
  };
  return { room, plan, rate };
}

/** Without a refund, a flexible rate is only a dearer standard one. */
const isRefundable = ({ cancellationTimeline = [] }: Offer['rate'], now: Date) =>
  cancellationTimeline.some(({ before }) => Date.parse(before) > now.getTime());

/** Everything that a hotel has for a stay now, cheapest rooms first. */
function offersOf(world: World, property: Property, stay: Stay, memberId: string): Offer[] {
  if (hotels(world).soldOutHotelIds.has(property.id)) return [];
  const now = world.now();
  // A day can be over at the property while it still lasts where the guest is.
  if (stay.checkInDate < parseInTimezone(now, property.city.timeZone).format('YYYY-MM-DD')) return [];
  // The whole stay must fit in the period on sale, so the checkout date is what counts.
  const lastDay = now.getTime() + DAYS_ON_SALE * DAY_MS;
  if (Date.parse(stay.checkOutDate) > lastDay || countNights(stay) < 1) return [];
  // Children count like adults, and the result is rounded up: five guests in two rooms need a room
  // that sleeps three, which rules out the queen.
  const guestsInRoom = Math.ceil((stay.numGuestAdults + stay.childrenAges.length) / stay.numRooms);
  const plans = [...(memberId ? [MEMBER_PLAN] : []), ...PLANS, ...(property.isDvra ? [CURATED_PLAN] : [])];
  return ROOM_TYPES.filter(({ sleeps, minStars }) => sleeps >= guestsInRoom && minStars <= property.stars).flatMap(
    (room) => {
      // The member's own reservations count as free here, so someone changing a stay isn't blocked
      // by the rooms they already hold.
      const free = countFreeRooms(world, property, room, stay, memberId);
      // The room type is left out altogether when it can't supply every room asked for.
      if (free < stay.numRooms) return [];
      // Only at three or fewer does the rate say how many rooms are left.
      const isLow = free <= 3;
      return plans
        .map((plan) => toOffer(world, property, stay, room, plan))
        .filter(({ plan, rate }) => plan.code !== 'flex' || isRefundable(rate, now))
        .map((offer) => (isLow ? { ...offer, rate: { ...offer.rate, roomsLeft: free } } : offer));
    },
  );
}

/** What a room costs on given terms, whether or not one is free. */
export function priceRoom(world: World, property: Property, stay: Stay, codes: { room: string; plan: string }): Offer {
  // Codes are expected to come from an earlier offer, so an unknown one is a programming error and
  // throws a plain `Error` instead of a refusal.
  const room = ROOM_TYPES.find(({ code }) => code === codes.room);
  const plan = [...PLANS, MEMBER_PLAN, CURATED_PLAN].find(({ code }) => code === codes.plan);
  if (!room || !plan) throw new Error(`No rate ${codes.room} ${codes.plan}`);
  return toOffer(world, property, stay, room, plan);
}

const totalOf = (price: HotelPriceDetails) => price.usdAmounts.total ?? 0;

/**
 * Undefined when the hotel has nothing to offer, which callers use as the sign of no vacancy.
 * Prices are compared by the dollar total, with taxes and fees.
 */
export function lowestPriceOf(world: World, property: Property, stay: Stay, memberId: string) {
  const prices = offersOf(world, property, stay, memberId).map(({ rate }) => rate.priceDetails);
  return prices.sort((a, b) => totalOf(a) - totalOf(b))[0];
}

/**
 * For example `rate_7_king_flex`. `findRate` reads the number back and compares the whole id, so
 * both must change together.
 */
const rateIdOf = (quoteId: string, { room, plan }: Offer) => `rate_${quoteId}_${room.code}_${plan.code}`;

export const roomPictureOf = (property: Property, roomCode: string) =>
  pictureUrl('hotel', 'room', `${property.name} ${roomCode}`, { width: 800, height: 480 });

/** The hotel's rooms with rates that can be booked for a while. */
export function quoteRooms(world: World, property: Property, stay: Stay, memberId: string): HotelRoom[] {
  const state = hotels(world);
  const at = world.now().getTime();
  // Quotes outlive their rates by most of a day, so an id that is 20 minutes old is still found
  // and reported as expired, not as unknown. Deleting from a Map while looping over it is allowed.
  for (const [id, quote] of state.quotes) if (at - quote.at > DAY_MS) state.quotes.delete(id);
  state.lastQuote += 1;
  const quoteId = String(state.lastQuote);
  state.quotes.set(quoteId, { hotelId: property.id, stay, at, memberId });
  const expiresAt = new Date(at + RATE_LIFE).toISOString();
  const rooms = new Map<RoomType, HotelRoom>();
  for (const offer of offersOf(world, property, stay, memberId)) {
    const { room } = offer;
    // The first offer of a room type creates its entry and later ones add to it. A Map keeps
    // insertion order, so the rooms stay in the order of `offersOf`.
    const listed = rooms.get(room) ?? {
      name: room.name,
      images: [{ url: roomPictureOf(property, room.code) }],
      bedTypes: room.beds,
      rates: [],
    };
    listed.rates.push({ id: rateIdOf(quoteId, offer), expiresAt, ...offer.rate });
    rooms.set(room, listed);
  }
  // Sorts the rates within each room only.
  return [...rooms.values()].map((room) => ({
    ...room,
    rates: room.rates.toSorted((a, b) => totalOf(a.priceDetails) - totalOf(b.priceDetails)),
  }));
}

/**
 * What a rate id stands for and what it costs now; undefined for an unknown id. The price may have changed, the rate
 * may have expired, and without an `offer` the last room is gone.
 */
export function findRate(world: World, rateId: string) {
  const [, quoteId = ''] = /^rate_(\d+)_/.exec(rateId) ?? [];
  const quote = hotels(world).quotes.get(quoteId);
  // A rate counts as expired from exactly 15 minutes on. `findOffer` can be used before its
  // declaration because function declarations are hoisted.
  return quote && { ...quote, isExpired: world.now().getTime() >= quote.at + RATE_LIFE, findOffer };

  function findOffer(property: Property) {
    if (!quote) return undefined;
    // Builds the offers anew and matches the full id, so a sold-out room gives undefined.
    // `property` has to be the hotel of the quote, since its id isn't compared here.
    return offersOf(world, property, quote.stay, quote.memberId).find((offer) => rateIdOf(quoteId, offer) === rateId);
  }
}
