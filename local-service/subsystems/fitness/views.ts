/*
 * Turns classes, studios and bookings into the records that the fitness screens read. The class
 * summary is the shared core: list entries and booking records both contain it, and it takes its
 * availability from the spots left after current bookings. The world supplies the time, the
 * bookings and each member's favorite studios, so the same class can give a different record
 * later.
 */
import type {
  FitnessBookingRecord,
  FitnessClassEntry,
  FitnessClassSummary,
  FitnessLocation,
} from '@core/features/fitness/types';
import { MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { clubDetailsOf } from '../gym/clubs.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { coverUrlOf } from '../town/merchants.ts';
import { bookingsOfClass, type ClassBooking } from './class-bookings.ts';
import { locationIdOf, type ScheduledClass, type Studio } from './schedule.ts';

/** Booking closes this long before a class starts. */
const CLOSES_BEFORE_MS = 10 * MINUTE_MS;
/**
 * Covers the states of the regions in the schedule; a state added there needs its name here too.
 */
const STATE_NAMES: Record<string, string> = { NY: 'New York', NJ: 'New Jersey', IL: 'Illinois' };

/** Location ids by member. */
export const favoriteStudios = piece('favorite-studios', (): Record<string, string[]> => ({}));

/**
 * Open spots are fixed at publication, so bookings are subtracted on each call. With 5 paid and 4
 * free-of-charge spots open and 3 bookings, one of them free of charge, 3 of each are left. The
 * floor of zero matters when a member day started by hand is over: its bookings remain while the
 * class offers no such spots.
 */
export function spotsLeft(world: World, item: ScheduledClass) {
  const booked = bookingsOfClass(world, item.zelkClassId);
  const free = booked.filter(({ isVelloraSeat }) => isVelloraSeat).length;
  return {
    regular: Math.max(0, item.openSpots - (booked.length - free)),
    vellora: Math.max(0, item.openVelloraSpots - free),
  };
}

/**
 * Exactly ten minutes before the start, booking is already closed.
 */
export const isBookingOpen = (world: World, item: ScheduledClass) =>
  Date.parse(item.startDateTime) - world.now().getTime() > CLOSES_BEFORE_MS;

/**
 * The start is given in UTC, so readers need the time zone beside it to show studio time. A price
 * of 2800 cents becomes an amount of 28, while points stay whole. The cancellation flag is true
 * while canceling is still possible, including the last moment itself.
 */
export function toSummary(world: World, item: ScheduledClass): FitnessClassSummary {
  const { studio, title, instructor, categoryId } = item;
  const { name, timeZone, blurb } = studio.merchant;
  const left = spotsLeft(world, item);
  return {
    title,
    description: `${blurb}. ${title} runs ${item.durationMinutes} minutes and welcomes every level. Arrive ten minutes early to get set up.`,
    duration: item.durationMinutes,
    startDateTime: new Date(item.startDateTime).toISOString(),
    locationTimezone: timeZone,
    categoryId,
    instructor: { name: instructor, imageUrl: pictureUrl('portrait', 'person', `${instructor} ${name}`) },
    // The gym partner's classes come with its membership.
    pricing:
      studio.brand === 'equinox'
        ? undefined
        : [
            { pricingType: 'CC', amount: item.priceCents / 100 },
            { pricingType: 'PWP', amount: item.pricePoints },
          ],
    availability: {
      canBook: isBookingOpen(world, item) && left.regular + left.vellora > 0,
      availableSpots: left.regular,
      totalSpots: item.totalSpots,
      velloraClass: item.isVelloraClass,
      availableVelloraSpots: left.vellora,
      totalVelloraSpots: item.totalVelloraSpots,
    },
    cancellations: {
      cancellationWindowEndTime: item.cancelBy.toISOString(),
      withinCancellationWindow: world.now() <= item.cancelBy,
    },
  };
}

/**
 * The class id contains equals signs, so it is encoded before it goes into the link. Other brands
 * get no link field at all.
 */
export function toEntry(world: World, item: ScheduledClass): FitnessClassEntry {
  const { brand, merchant } = item.studio;
  return {
    zelkClassId: item.zelkClassId,
    brand,
    brandDisplayName: merchant.name,
    hasAddOn: item.hasAddOn,
    summaryDetails: toSummary(world, item),
    ...(brand === 'equinox' && {
      classInstanceDeeplink: `/-/partner/gym-app/classes/${encodeURIComponent(item.zelkClassId)}`,
    }),
  };
}

/**
 * A member without saved favorites gets false. The region is filled in even for the gym partner,
 * whose location id has 'null' in its place. Club details are spread last, so they win over fields
 * of the same name.
 */
export function toLocation(world: World, memberId: string, studio: Studio): FitnessLocation {
  const { merchant, region, id } = studio;
  const zelkLocationId = locationIdOf(studio);
  return {
    zelkLocationId,
    merchantCatalogId: merchant.catalogId,
    brandLocationId: id,
    name: merchant.name,
    coordinates: { latitude: merchant.latitude, longitude: merchant.longitude },
    address: merchant.street,
    city: merchant.city,
    stateCode: merchant.state,
    stateDisplayName: STATE_NAMES[merchant.state],
    zipcode: merchant.zipCode,
    timezone: merchant.timeZone,
    region: region.regionId,
    imageUrl: coverUrlOf(merchant),
    isFavorite: favoriteStudios(world)[memberId]?.includes(zelkLocationId) ?? false,
    ...(merchant.brand && clubDetailsOf(merchant)),
  };
}

/**
 * The caller must pass the class that the booking's zelkClassId names, as nothing here compares
 * the two. The favorite mark follows the member who holds the booking.
 */
export function toBookingRecord(world: World, booking: ClassBooking, item: ScheduledClass): FitnessBookingRecord {
  const { id, memberId, zelkClassId, seat, isVelloraSeat, createdAt, addOns, payment } = booking;
  return {
    id,
    reservationId: id,
    zelkClassId,
    brand: item.studio.brand,
    brandDisplayName: item.studio.merchant.name,
    summaryDetails: toSummary(world, item),
    seat,
    location: toLocation(world, memberId, item.studio),
    isVelloraSeat,
    createdAt,
    addOns,
    payment,
  };
}
