import type { Amenity, AmenityAvailability, TicketOccurrence } from '@core/features/amenities/types';
import { DAY_MS, HOUR_MS } from '../../kit/clock.ts';
import { type Motif, motifUrl } from '../pictures/catalog.ts';
import { ALDER_COURT } from '../residence/buildings.ts';

const { timeZone } = ALDER_COURT;
export const clockAt = (instant: number) => new Date(instant).toLocaleTimeString('en-GB', { timeZone });

/** A daytime or evening hour at the building, some days from now. */
export function atHour(now: Date, days: number, hour: number) {
  const utc = Date.parse(now.toLocaleDateString('en-CA', { timeZone })) + days * DAY_MS + hour * HOUR_MS;
  const guess = utc + 4 * HOUR_MS;
  return Number.parseInt(clockAt(guess), 10) === hour ? guess : guess + HOUR_MS;
}

function amenity(
  id: string,
  title: string,
  motif: Motif,
  shortDescription: string,
  maxGuests: number,
  highlights: Record<string, string>,
): Amenity {
  return {
    id,
    title,
    shortDescription,
    maxGuests,
    timezone: timeZone,
    media: { imagesAndVideos: [motifUrl(motif, title, { width: 720, height: 360 })] },
    metadata: {
      highlights: Object.entries(highlights).map(([icon, text]) => ({ icon: `${icon}-regular`, title: text })),
    },
    availabilities: [],
  };
}

const openFrom = (
  space: Amenity,
  startTime: string,
  endTime: string,
  more?: Partial<AmenityAvailability>,
): Amenity => ({
  ...space,
  availabilities: [
    { id: space.id, timezone: timeZone, startTime, endTime, intervalMinutes: 60, maxBookingIntervals: 3, ...more },
  ],
});

const gym = amenity('gym', 'Fitness center', 'fitness/strength', 'Free weights, treadmills, and a rower.', 1, {
  clock: 'Open 24 hours',
  key: 'Use your phone key',
});

export const AMENITIES: Amenity[] = [
  openFrom(
    amenity('rooftop', 'Rooftop terrace', 'home/rooftop', 'A private corner with a grill and skyline views.', 12, {
      users: 'Up to 12',
      clock: '10:00 AM – 10:00 PM',
    }),
    '10:00:00',
    '22:00:00',
  ),
  openFrom(
    amenity('lounge', 'Resident lounge', 'home/living-room', 'Sofas and a big screen, open late.', 8, {
      users: 'Up to 8',
      clock: '5:00 PM – 2:00 AM',
    }),
    '17:00:00',
    '02:00:00',
  ),
  openFrom(
    amenity('elevator', 'Freight elevator', 'home/elevator', 'Reserve it for a move or a big delivery.', 4, {
      clock: '8:00 AM – 6:00 PM',
      'check-circle': 'Needs approval',
    }),
    '08:00:00',
    '18:00:00',
    { requiresApproval: true, minAdvanceDays: 1 },
  ),
  { ...gym, metadata: { ...gym.metadata, presentationType: 'INFORMATION_ONLY' } },
  amenity('movie-night', 'Movie night', 'event/theater', 'A classic on the big screen, popcorn included.', 4, {
    'map-pin': 'Courtyard room',
    clock: 'Fridays',
  }),
  amenity('yoga', 'Weekend yoga', 'fitness/yoga', 'An easygoing class for all levels.', 2, {
    'map-pin': 'Fitness center',
    clock: 'Saturdays',
  }),
];

/** Weekly events. Each ticket has the places that the neighbors have left. */
const SCHEDULES: Record<string, { weekday: number; hour: number; hours: number; tickets: Record<string, number> }> = {
  'movie-night': { weekday: 5, hour: 20, hours: 2, tickets: { 'Front-row sofa': 2, 'Open seating': 14 } },
  yoga: { weekday: 6, hour: 9, hours: 1, tickets: { 'Bring your own mat': 7, 'Borrow a mat': 3 } },
};

export function scheduleOf(amenityId: string, now: Date): TicketOccurrence[] {
  const schedule = SCHEDULES[amenityId];
  if (!schedule) return [];
  const { weekday, hour, hours, tickets } = schedule;
  const firstIn = (weekday + 7 - new Date(atHour(now, 0, 12)).getUTCDay()) % 7;
  return [0, 7, 14, 21]
    .map((days) => atHour(now, firstIn + days, hour))
    .filter((start) => start > +now)
    .map((start) => {
      const startsAt = new Date(start).toISOString();
      const occurrenceId = `${amenityId}-${startsAt.slice(0, 10)}`;
      return {
        occurrence: { occurrenceId, startsAt, endsAt: new Date(start + hours * HOUR_MS).toISOString() },
        ticketOptions: Object.entries(tickets).map(([title, availability], index) => ({
          id: `${occurrenceId}-${index}`,
          title,
          availability,
        })),
      };
    });
}
