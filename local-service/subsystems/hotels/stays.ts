/** Booked stays, as members read them. */

import { roundTo } from '@core/services/format/decimals';
import type { CalendarDate } from '@core/services/time/calendar-date';
import type {
  HotelBookingRecord,
  HotelBookingTransaction,
  HotelGuest,
  HotelRate,
  HotelRefund,
} from '@travel/hotels/types';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { booksOf } from '../books/balances.ts';
import { readAllHeld, sumHeld } from '../books/refunds.ts';
import type { Amounts } from '../books/types.ts';
import { ADA_ID, members } from '../start/members.ts';
import { componentClientKeyOf } from '../travel/client-key.ts';
import { tripFor } from '../trips/trips.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { factsOf } from '../wallet/records.ts';
import { findProperty, type Property } from './directory.ts';
import { findCard } from './payments.ts';
import { type Offer, priceRoom, type Stay } from './rates.ts';
import { toHotel } from './search.ts';

export interface HotelBooking {
  id: string;
  /** A change gives a booking a new id; the earlier ones still lead to it. */
  formerIds: string[];
  memberId: string;
  /** The idempotency keys of the booking and of its changes. */
  keys: string[];
  at: number;
  hotelId: string;
  stay: Stay;
  room: Pick<Offer['room'], 'code' | 'name' | 'beds'>;
  rate: Omit<HotelRate, 'id'>;
  /** The main guest first, then one for each further room. */
  guests: HotelGuest[];
  bookingReference: string;
  tripId: string;
  /** Pays now, or at the property. */
  cardId?: number;
  /** Purchases in the member's books. */
  entryIds: string[];
  /** Credits that are paid out to the card after a post-paid stay. */
  statementEntryIds: string[];
  upgradeEntryId?: string;
  /** The property has charged a post-paid stay. */
  isSettled?: boolean;
  refund?: HotelRefund;
  /** The property never confirmed it, and nothing was charged. */
  hasFailed?: boolean;
}

/** The property takes a moment to answer. */
const CONFIRMATION_MS = 3000;

export const isPostPaid = ({ paymentType }: Pick<HotelRate, 'paymentType'>) => paymentType !== 'PAY_NOW';

export function propertyOf(hotelId: string): Property {
  const property = findProperty(hotelId);
  if (!property) throw new Error(`No hotel ${hotelId}`);
  return property;
}

/** Stays that were booked before the demo begins, all of them paid at the property. */
function bookDemoStays(world: World): HotelBooking[] {
  const today = world.now().getTime();
  const day = (offset: number) => new Date(today + offset * DAY_MS).toISOString().slice(0, 10);
  const member = members(world).find(({ id }) => id === ADA_ID);
  const { firstName = '', lastName = '', email, phoneNumber } = member ?? {};
  const cardId = accountsOf(world, ADA_ID).wallet.creditCards.find(({ isZelkCard }) => isZelkCard)?.id;
  const book = (id: string, hotelId: string, room: string, [from, to]: [number, number]): HotelBooking => {
    const property = propertyOf(hotelId);
    const [startDate, endDate] = [day(from), day(to)];
    const stay = { checkInDate: startDate, checkOutDate: endDate, numGuestAdults: 2, childrenAges: [], numRooms: 1 };
    const offer = priceRoom(world, property, stay, { room, plan: 'flex' });
    const { name: place, country } = property.city;
    return {
      id,
      formerIds: [],
      memberId: ADA_ID,
      keys: [],
      at: today - 90 * DAY_MS,
      hotelId,
      stay,
      room: offer.room,
      rate: { ...offer.rate, paymentType: 'GUARANTEE' },
      guests: [{ firstName, lastName, email, phoneNumber }],
      bookingReference: id.replace(/\D/g, ''),
      tripId: tripFor(world, ADA_ID, { place, countryCode: country.code, startDate, endDate }),
      cardId,
      entryIds: [],
      statementEntryIds: [],
      isSettled: from < 0,
    };
  };
  return [
    // Beside the imported flight to Los Angeles.
    book('stay-48213907', 'lax-canal-sand', 'king', [54, 57]),
    book('stay-30571846', 'chi-astor-elm', 'queen', [-75, -73]),
    { ...book('stay-55820174', 'lax-hotel-marquee', 'queen', [54, 57]), hasFailed: true },
    {
      ...book('stay-71940265', 'mia-seagrape-hotel', 'double', [24, 27]),
      refund: { totalRefundAmountUsd: 0, cancellationFeeUsd: 0 },
    },
  ];
}

export const hotelBookings = piece('hotel-bookings', bookDemoStays);

export const bookingsOf = (world: World, memberId: string) =>
  hotelBookings(world).filter((booking) => booking.memberId === memberId);

export function requireStay(world: World, memberId: string, id: string): HotelBooking {
  const booking = bookingsOf(world, memberId).find((one) => one.id === id || one.formerIds.includes(id));
  if (!booking) throw refuse({ status: 404, code: 'BOOKING_NOT_FOUND', message: 'We couldn’t find this booking.' });
  return booking;
}

function statusOf(world: World, { refund: refunded, hasFailed, at }: HotelBooking) {
  if (hasFailed) return 'FAILED';
  if (refunded) return 'CANCELLED';
  return world.now().getTime() < at + CONFIRMATION_MS ? 'PENDING' : 'CONFIRMED';
}

/** Every payment and refund of the stay itself. */
function transactionsOf(world: World, { id, memberId, entryIds }: HotelBooking): HotelBookingTransaction[] {
  const { entries } = booksOf(world, memberId);
  return entries
    .filter((entry) => entryIds.includes(entry.refundOf ?? entry.id))
    .map(({ refundOf, spent, received, totalCents }) => {
      const { card, points = 0, zelkCashCents = 0, credit }: Amounts = refundOf ? received : spent;
      const pointsCents = Math.abs(totalCents) - (card?.cents ?? 0) - zelkCashCents - (credit?.cents ?? 0);
      return {
        bookingId: id,
        transactionType: refundOf ? 'REFUND' : 'PAYMENT',
        cashAmount: (card?.cents ?? 0) / 100,
        currency: 'USD',
        pointsUsed: points,
        pointsValue: pointsCents / 100,
        zelkCashUsed: zelkCashCents / 100,
        specificCreditUsed: (credit?.cents ?? 0) / 100,
      };
    });
}

function totalsOf(booking: HotelBooking, transactions: HotelBookingTransaction[]) {
  const { priceDetails } = booking.rate;
  if (isPostPaid(booking.rate)) {
    const { currencyCode: totalCurrency, foreignAmounts, usdAmounts } = priceDetails;
    return { totalAmount: (foreignAmounts ?? usdAmounts).total, totalCurrency };
  }
  const sum = (read: (transaction: HotelBookingTransaction) => unknown) =>
    roundTo(
      transactions.reduce(
        (total, transaction) =>
          total + Number(read(transaction) ?? 0) * (transaction.transactionType === 'REFUND' ? -1 : 1),
        0,
      ),
      2,
    );
  const specificCreditUsed = sum((transaction) => transaction.specificCreditUsed);
  return {
    totalAmount: priceDetails.usdAmounts.total,
    totalCurrency: 'USD',
    totalCashCharged: sum(({ cashAmount }) => cashAmount),
    totalCashChargedCurrency: 'USD',
    totalPointsUsed: sum(({ pointsUsed }) => pointsUsed),
    totalPointsValueInUsd: sum(({ pointsValue }) => pointsValue),
    totalTravelCreditsUsed: specificCreditUsed,
    specificCreditUsed,
  };
}

export const statementCentsOf = (world: World, { memberId, statementEntryIds }: HotelBooking) =>
  sumHeld(readAllHeld(world, memberId, statementEntryIds));

const upgradeCentsOf = (world: World, { memberId, upgradeEntryId }: HotelBooking) =>
  booksOf(world, memberId).entries.find(({ id }) => id === upgradeEntryId)?.totalCents ?? 0;

export function toRecord(world: World, booking: HotelBooking): HotelBookingRecord {
  const { id, hotelId, stay, room, rate, guests, memberId, cardId } = booking;
  const { name: hotelName, id: _, amenities: _amenities, neighborhood: _area, ...hotel } = toHotel(propertyOf(hotelId));
  const status = statusOf(world, booking);
  const [mainGuest, ...additionalGuests] = guests;
  const isCard = ({ id: candidate }: { id: number }) => candidate === cardId;
  const card = findCard(world, memberId, cardId) ?? factsOf({ world, memberId }).removedCards.findLast(isCard);
  const transactions = transactionsOf(world, booking);
  const statementCents = statementCentsOf(world, booking);
  const upgradeCents = upgradeCentsOf(world, booking);
  return {
    ...hotel,
    quoteId: id,
    componentClientKey: componentClientKeyOf(booking),
    hotelId,
    hotelName,
    tripId: booking.tripId,
    status,
    ...(status !== 'PENDING' && { bookingReference: booking.bookingReference }),
    ...stay,
    checkInDate: stay.checkInDate as CalendarDate,
    checkOutDate: stay.checkOutDate as CalendarDate,
    roomName: room.name,
    bedTypes: room.beds,
    mainGuest,
    additionalGuests,
    paymentType: rate.paymentType,
    dvraBenefits: rate.dvraBenefits,
    ...(upgradeCents > 0 && { roomUpgradeUsd: upgradeCents / 100 }),
    priceDetails: rate.priceDetails,
    cancellationTimeline: rate.cancellationTimeline,
    transactions,
    aggregatePaymentDetails: totalsOf(booking, transactions),
    ...(card && {
      paymentMethod: {
        cardBrand: card.brand,
        cardLastFour: card.cardNumberLastFour,
        isZelkCard: card.isZelkCard === true,
      },
    }),
    ...(statementCents > 0 && { statementCreditUsd: statementCents / 100 }),
    ...(booking.refund && { refundDetails: booking.refund }),
  };
}

/** Every stay that a member has booked, canceled ones too. */
export const hotelBookingsOf = (world: World, memberId: string): HotelBookingRecord[] =>
  bookingsOf(world, memberId).map((booking) => toRecord(world, booking));

/** What became of a request whose answer was lost, also if the stay was changed since. */
export const findByKey = (world: World, memberId: string, key: string): HotelBookingRecord[] =>
  bookingsOf(world, memberId)
    .filter(({ keys }) => key && keys.includes(key))
    .map((booking) => toRecord(world, booking));

export const totalInOwnCurrency = ({ rate: { priceDetails } }: HotelBooking) =>
  (priceDetails.foreignAmounts ?? priceDetails.usdAmounts).total ?? 0;

/** What the member has paid for the stay and not got back. */
export const paidCentsOf = (world: World, { memberId, entryIds }: HotelBooking) =>
  sumHeld(readAllHeld(world, memberId, entryIds));
