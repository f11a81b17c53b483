import type { ConciergeMessageCard } from '@core/features/concierge/types';
import { ownBookings } from '../../amenities/routes.ts';
import { homeOf } from '../../residence/homes.ts';
import { screenCard } from '../cards.ts';
import type { Question, Reply } from './types.ts';

export interface UpcomingBooking {
  startsAt: string;
  title: string;
  /** The zone of the place. */
  timeZone: string;
  icon: string;
  /** The path of the screen that shows it. */
  path: string;
}

function amenityBookings(question: Question): UpcomingBooking[] {
  if (!homeOf(question.world, question.memberId)?.inNetwork) return [];
  return ownBookings(question)
    .filter(({ status }) => status === 'APPROVED' || status === 'PENDING')
    .map(({ startsAt, experience }) => ({
      startsAt,
      title: experience.title,
      timeZone: experience.timezone,
      icon: 'calendar-fill',
      path: 'my-home/amenities',
    }));
}

/** A feature that books something adds a line here. Past bookings are left out for it. */
const BOOKING_SOURCES: ((question: Question) => UpcomingBooking[])[] = [amenityBookings];

function describeTime({ startsAt, timeZone }: UpcomingBooking) {
  const start = new Date(startsAt);
  const day = start.toLocaleDateString('en-US', { weekday: 'long', month: 'short', day: 'numeric', timeZone });
  return `${day} at ${start.toLocaleTimeString('en-US', { hour: 'numeric', minute: '2-digit', timeZone })}`;
}

const bookingCard = (booking: UpcomingBooking): ConciergeMessageCard =>
  screenCard(
    { title: booking.title, subtitle: describeTime(booking), icon: booking.icon },
    'View booking',
    booking.path,
  );

export function answerBookings(question: Question): Reply {
  const upcoming = BOOKING_SOURCES.flatMap((source) => source(question))
    .filter(({ startsAt }) => new Date(startsAt) > question.now())
    .sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt));
  if (upcoming.length === 0) return { text: 'I don’t see any upcoming bookings. Want me to find you a restaurant?' };
  const lines = upcoming.map((booking) => `- **${booking.title}**, ${describeTime(booking)}`);
  return {
    text: ['Here’s what you have coming up:', '', ...lines].join('\n'),
    cards: upcoming.slice(0, 3).map(bookingCard),
  };
}
