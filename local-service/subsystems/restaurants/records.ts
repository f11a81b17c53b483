import type { ReservationSlot } from '@core/features/restaurants/reservations';
import type { Restaurant, RestaurantTimeSlot } from '@core/features/restaurants/types';
import { freeTablesOf, tableTimesOf, type Wanted } from '../placements/availability.ts';
import { coverUrlOf, type Merchant } from '../town/merchants.ts';
import { toMerchantRecord } from '../town/views.ts';

const PLATFORMS = { opentable: 'open_table', sevenrooms: 'sevenrooms', resy: 'resy' } as const;
const SEATINGS: Partial<Record<string, string>> = { 'Dining room': 'default' };
const BEST_RATING = 4.7;

interface Party extends Wanted {
  partySize: number;
  /** Who books, as the provider's link says it. */
  guest?: string;
}

/** The provider's page with the table filled in. */
function bookingUrlOf(merchant: Merchant, time: string, { partySize, guest }: Party) {
  const url = toMerchantRecord(merchant).booking_provider?.url;
  return `${url}?${new URLSearchParams({ sd: time, p: String(partySize), ...(guest && { guest }) })}`;
}

/** "7:30PM", on the restaurant's clock. */
function toClock(time: string) {
  const hour = Number(time.slice(11, 13));
  return `${hour % 12 || 12}${time.slice(13, 16)}${hour < 12 ? 'AM' : 'PM'}`;
}

export const slotsOf = (merchant: Merchant, wanted: Party): ReservationSlot[] =>
  merchant.bookingProvider
    ? freeTablesOf(merchant, wanted).map(({ time, location = '' }) => ({
        platform: PLATFORMS[merchant.bookingProvider ?? 'resy'],
        time,
        bookingUrl: bookingUrlOf(merchant, time, wanted),
        tableType: SEATINGS[location] ?? location.toLowerCase(),
      }))
    : [];

/** Resy tells its free tables on its own pages only. */
function timeSlotsOf(merchant: Merchant, wanted: Party): RestaurantTimeSlot[] | undefined {
  if (!merchant.bookingProvider || merchant.bookingProvider === 'resy') return undefined;
  return tableTimesOf(merchant, wanted).map(({ time, location = '' }) => ({
    time: toClock(time),
    bookingUrl: bookingUrlOf(merchant, time, wanted),
    tableType: SEATINGS[location] ?? location.toLowerCase(),
  }));
}

export const isBestOf = ({ rating }: Merchant) => rating >= BEST_RATING;

export function toRestaurant(merchant: Merchant, wanted: Party): Restaurant {
  const points = merchant.benefits.find((benefit) => benefit.type === 'points');
  const multiplier = points?.type === 'points' ? points.multiplier : 0;
  return {
    ...toMerchantRecord(merchant),
    cuisine: merchant.specialty,
    priceRating: merchant.priceLevel,
    rating: merchant.rating,
    neighborhood: merchant.neighborhood,
    city: merchant.city,
    picture: coverUrlOf(merchant),
    exclusive: isBestOf(merchant),
    multiplier: {
      monday: multiplier,
      tuesday: multiplier,
      wednesday: multiplier,
      thursday: multiplier,
      friday: multiplier,
      saturday: multiplier,
      sunday: multiplier,
    },
    timeSlots: timeSlotsOf(merchant, wanted),
  };
}
