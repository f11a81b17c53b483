/*
 * Works out when an event takes place, how many spots are left, when its booking opens and how all
 * that looks to one member. Nothing of the schedule is stored: occurrences are computed again from
 * the catalog and the world's clock on each call, and only bookings, subscriptions, released spots
 * and the start time are kept as state. Ids built from event, day and time tie the two together,
 * so they must come out the same each time. experienceOf gathers the parts into the answer, while
 * routes.ts also calls occurrencesOf and isOpenFor on their own before it books.
 */
import { isUsableTicket } from '@core/features/experiences/rules';
import type {
  Experience,
  ExperienceBooking,
  ExperienceOccurrence,
  TicketOption,
} from '@core/features/experiences/types';
import type { Cents, Points } from '@core/services/format/money';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { loyaltyUserOf } from '../loyalty/record.ts';
import { motifUrl } from '../pictures/catalog.ts';
import { getMerchant } from '../town/merchants.ts';
import { clockToInstant, onClockOf } from '../town/open-days.ts';
import { noise, range } from '../town/random.ts';
import { CATEGORY_NAMES, type ExperienceEvent } from './catalog.ts';

/** A time leaves the schedule shortly before it starts. */
const LAST_MINUTE = 30 * MINUTE_MS;
const DAYS_AHEAD = 42;
const PICTURE = { width: 900, height: 600 };

/**
 * Extends the booking with what the service needs to keep. memberId picks out a member's bookings,
 * and ticketOptionId with quantity lets ticketOptionOf count the spots taken.
 */
export interface StoredBooking extends ExperienceBooking {
  quantity: number;
  endsAt: string;
  timeZone: string;
  memberId: string;
  ticketOptionId: string;
}

/**
 * One member's wait for one event. subscribe keeps at most one entry per member and event without
 * notifiedAt, while entries that were answered stay in the list.
 */
interface Subscription {
  memberId: string;
  experienceId: string;
  guestCount: number;
  /**
   * When the wait began, as an ISO string. releaseExperienceSpots measures the waiting time from
   * it.
   */
  at: string;
  /** When spots came free and the member was told. */
  notifiedAt?: string;
}

/**
 * Callers push to these lists and write to released directly, so they have to work on the objects
 * returned here and not on copies.
 */
export const experienceState = piece('experiences', (world) => ({
  /** Opening days are counted from here, so that they arrive. */
  startedAt: world.now().toISOString(),
  bookings: [] as StoredBooking[],
  subscriptions: [] as Subscription[],
  /** Spots that were given back, by ticket option. */
  released: {} as Record<string, number>,
}));

/** The day on the host's clock, "2026-12-27", some days after an instant. */
const dayAfter = (host: ReturnType<typeof getMerchant>, instant: number, days: number) =>
  onClockOf(host, new Date(instant + days * DAY_MS)).slice(0, 10);

/**
 * Availability is the event's spots, less those sold elsewhere, plus those given back, less those
 * booked here. With 40 spots and a noise of 0.5, 17 are sold elsewhere (40 * 0.85 * 0.5). With 3
 * released and 5 booked, 40 - 17 + 3 - 5 = 21 are left. The result is held at 0 or above.
 */
function ticketOptionOf(world: World, event: ExperienceEvent, occurrenceId: string): TicketOption {
  // Bookings and released spots are looked up by this id. A change in its form would cut stored
  // ones off from their time.
  const ticketOptionId = `${occurrenceId}~entry`;
  const { bookings, released } = experienceState(world);
  const [minQuantity, maxQuantity] = event.guests;
  // The noise is keyed by the option, so times of the same event can differ in how full they are.
  // Rounding down keeps the count whole.
  const soldElsewhere = Math.floor(event.spots * 0.85 * noise(ticketOptionId, 'sold'));
  const sold = bookings
    .filter((booking) => booking.ticketOptionId === ticketOptionId)
    .reduce((sum, { quantity }) => sum + quantity, 0);
  return {
    ticketOptionId,
    occurrenceId,
    availability: Math.max(0, event.spots - soldElsewhere + (released[ticketOptionId] ?? 0) - sold),
    minQuantity,
    maxQuantity,
    costPoints: event.points as Points | undefined,
    costCents: event.cents as Cents | undefined,
  };
}

/** The next days of the event that can still be booked. */
export function occurrencesOf(world: World, event: ExperienceEvent): ExperienceOccurrence[] {
  // Goes from days ahead to dates on the host's clock, keeps the event's weekdays and turns each
  // clock time into an instant. The weekday is read in UTC from noon UTC of the date, so the
  // server's own time zone can't shift it.
  const host = getMerchant(event.host);
  const now = world.now().getTime();
  const days = range(event.startsInDays ?? 0, DAYS_AHEAD)
    .map((ahead) => dayAfter(host, now, ahead))
    .filter((day) => event.weekdays.includes(new Date(`${day}T12:00Z`).getUTCDay()))
    .map((day) =>
      event.times
        .map((time) => ({ time, start: clockToInstant(host, `${day}T${time}:00`).getTime() }))
        .filter(({ start }) => start > now + LAST_MINUTE)
        .map(({ time, start }) => {
          // An event "jazz" at 19:30 on 2026-12-27 gets "jazz~2026-12-27-1930". The day and time
          // are the host's, unlike startsAt, which is in UTC.
          const occurrenceId = `${event.id}~${day}-${time.replace(':', '')}`;
          return {
            occurrenceId,
            startsAt: new Date(start).toISOString(),
            endsAt: new Date(start + event.minutes * MINUTE_MS).toISOString(),
            timeZone: host.timeZone,
            ticketOptions: [ticketOptionOf(world, event, occurrenceId)],
          };
        }),
    );
  // Days without a remaining time go first, so that a day whose times have passed doesn't use up
  // one of the event's dates. The limit counts days, not times: 2 dates with two times each give
  // up to 4 occurrences.
  return days
    .filter((day) => day.length > 0)
    .slice(0, event.dates)
    .flat();
}

/** When booking opens, for everyone and for the tiers with early access. */
function openingOf(world: World, event: ExperienceEvent) {
  const host = getMerchant(event.host);
  // Counted from the stored start and not from now. Otherwise the opening would move ahead by a
  // day each day and never come.
  const started = Date.parse(experienceState(world).startedAt);
  // Booking opens at 10:00 on the host's clock.
  const morningAfter = (days: number) =>
    clockToInstant(host, `${dayAfter(host, started, days)}T10:00:00`).toISOString();
  // Without an opening rule, booking counts as open since a week before the start, so for everyone
  // at once. With everyone at 3 and early at 1, a start on 2026-12-27 opens on the 30th, and on
  // the 28th for the early tiers.
  const { everyone, early } = event.opensInDays ?? { everyone: -7 };
  return {
    general: morningAfter(everyone),
    early: early && { tiers: early.tiers, startsAt: morningAfter(early.days) },
  };
}

/**
 * Compares the first word of the member's tier name with the early tiers, so "Gold Member" is
 * looked up as "Gold". A tier that isn't among them, or an event without early access, falls back
 * to the general opening. The opening instant itself counts as open.
 */
export function isOpenFor(world: World, memberId: string, event: ExperienceEvent): boolean {
  const { general, early } = openingOf(world, event);
  const [tier = ''] = loyaltyUserOf(world, memberId).currentTierName.split(' ');
  return world.now() >= new Date(early?.tiers.includes(tier) ? early.startsAt : general);
}

const BANNERS = {
  zelkCashBannerTitle: 'Use your Zelk Cash',
  zelkCashBannerDescription: 'Take it off the price when you pay with your Zelk Card.',
};

const TERMS = [
  '**Arriving:** Doors open 30 minutes before the start. Bring the code of your booking and a photo ID.',
  '**Changes:** Bookings are final. If the host cancels or moves the event, you get back everything you paid.',
  '**Guests:** You book for yourself and your guests. Spots can’t be resold.',
].join('\n\n');

const CHECKOUT_TERMS =
  'By booking, you agree that this booking is final. If the host cancels, you get back what you paid.';

const FREE_TERMS = 'It’s free, and spots are few. Please book only if you can make it.';

/** The event as a member sees it; a guest has no id. */
export function experienceOf(world: World, memberId: string, event: ExperienceEvent): Experience {
  // The schedule, the opening and the member's own claims are gathered first, then laid out in the
  // shape that clients read.
  const host = getMerchant(event.host);
  const occurrences = occurrencesOf(world, event);
  const options = occurrences.flatMap(({ ticketOptions }) => ticketOptions);
  const { general, early } = openingOf(world, event);
  const { bookings, subscriptions } = experienceState(world);
  // The check for an empty id comes first, so that a guest never matches a stored claim.
  const isOwn = (claim: { memberId: string; experienceId: string }) =>
    memberId !== '' && claim.memberId === memberId && claim.experienceId === event.id;
  const isWaiting = subscriptions.some((subscription) => isOwn(subscription) && !subscription.notifiedAt);
  const hasTicket = bookings.some((booking) => isOwn(booking) && isUsableTicket(booking, world.now().getTime()));
  const pictures = event.motifs.map((motif, index) => motifUrl(motif, `${event.id}-${index}`, PICTURE));

  // bookingEndTime is the start of the last listed occurrence and is missing when none is left. In
  // quantities, a group size is available if it reaches the event's minimum and one single option
  // has room for it: two times with 3 spots each don't make room for 4 guests.
  return {
    id: event.id,
    title: event.title,
    summary: event.summary,
    description: event.story.join('\n\n'),
    coverImageUrl: motifUrl(event.motifs[0], `${event.id}-0`, { width: 1184, height: 360 }),
    media: pictures.map((url) => ({ type: 'image', url })),
    merchant: {
      name: host.name,
      neighborhood: host.neighborhood,
      address: `${host.street}, ${host.city}, ${host.state} ${host.zipCode}`,
      latitude: host.latitude,
      longitude: host.longitude,
    },
    categoryLabel: { category: CATEGORY_NAMES[event.category], ...BANNERS },
    metadata: {
      bookingStartTime: general,
      bookingEndTime: occurrences.at(-1)?.startsAt,
      highlights: Object.entries(event.highlights).map(([icon, title]) => ({ icon: `${icon}-regular`, title })),
      termsAndConditions: TERMS,
      checkoutTerms: event.cents || event.points ? CHECKOUT_TERMS : FREE_TERMS,
    },
    offers: {
      ranked: early
        ? [
            {
              offerValue: {
                type: 'early_access',
                displayConfig: { title: `Early access for ${early.tiers} members` },
                bookingStartTime: early.startsAt,
              },
            },
          ]
        : [],
      unranked: [],
    },
    quantities: Object.fromEntries(
      range(1, event.guests[1]).map((guests) => [
        guests,
        { isAvailable: guests >= event.guests[0] && options.some(({ availability }) => availability >= guests) },
      ]),
    ),
    occurrences,
    addOns: event.addOns,
    claimStatus: claimStatusOf(hasTicket, isWaiting),
  };
}

/**
 * A ticket outweighs a wait, so a member who booked while still on the waitlist is shown as
 * PURCHASED. With neither, the status is left undefined.
 */
function claimStatusOf(hasTicket: boolean, isWaiting: boolean) {
  if (hasTicket) return 'PURCHASED' as const;
  return isWaiting ? ('SUBSCRIBED' as const) : undefined;
}
