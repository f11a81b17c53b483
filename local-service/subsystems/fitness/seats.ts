/*
 * Builds the seat map of a class in a studio with assigned places and settles which seat a booking
 * gets. The brand selects a floor plan, the plan becomes numbered spots, and rankings drawn from
 * class and seat ids decide which seats start out open. Seats held by bookings in the world are
 * then taken off, so the map is rebuilt on each call and nothing is stored here.
 */
import type { SeatMapSpot } from '@core/features/fitness/booking-types';
import { refuse } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { noise } from '../town/random.ts';
import { bookingsOfClass } from './class-bookings.ts';
import type { ScheduledClass } from './schedule.ts';

interface Room {
  /** Drawn from above, the instructor's end first. A dot is free floor. */
  plan: string[];
  /**
   * Keyed by the plan's characters. A prefix, even an empty one, makes the spot a seat with a
   * label; without one it is a fixture such as a fan.
   */
  spots: Record<string, { type: string; prefix?: string }>;
}

/**
 * Each plan holds 36 seats, matching a class's 36 paid spots, or the 24 paid and 12 free-of-charge
 * ones of a member day.
 */
const ROOMS: Record<string, Room> = {
  soulcycle: {
    plan: ['F.....I.....F', 'B...........B', 'BB..BBBBB..BB', 'BB.BBBBBBB.BB', '.B.BBBBBBB.B.', '....BBBBB....'],
    spots: { B: { type: 'BIKE', prefix: '' }, F: { type: 'FAN' }, I: { type: 'INSTRUCTOR' } },
  },
  barrys: {
    plan: ['TTTTTTTT', '........', 'FFF..FFF', 'DDDDDDDD', 'FFF..FFF', '........', 'TTTTTTTT'],
    spots: {
      T: { type: 'TREADMILL', prefix: 'T' },
      F: { type: 'FLOOR', prefix: 'F' },
      D: { type: 'DOUBLE_FLOOR', prefix: 'D' },
    },
  },
};

const roomOf = ({ studio }: ScheduledClass): Room | undefined => ROOMS[studio.brand];

function spotsOf({ plan, spots }: Room, item: ScheduledClass): SeatMapSpot[] {
  // Numbers run per mark over the whole plan, so the second row of treadmills starts at
  // TREADMILL-9.
  const counts: Record<string, number> = {};
  return plan.flatMap((row, xPosition) =>
    [...row].flatMap((mark, index) => {
      const kind = spots[mark];
      if (!kind) return [];
      const { type, prefix } = kind;
      const number = (counts[mark] ?? 0) + 1;
      counts[mark] = number;
      // Columns count down from the left: in a row of 13 the first mark gets yPosition 12 and the
      // last gets 0.
      const coordinates = { xPosition, yPosition: row.length - 1 - index };
      const label = prefix === undefined ? undefined : `${prefix}${number}`;
      const imageUrl =
        type === 'INSTRUCTOR'
          ? pictureUrl('portrait', 'person', `${item.instructor} ${item.studio.merchant.name}`)
          : undefined;
      return [{ id: `${type}-${number}`, type, label, imageUrl, coordinates }];
    }),
  );
}

/** The seats in an order of its own for each class, so that the free ones are spread over the room. */
const shuffle = (seats: SeatMapSpot[], item: ScheduledClass, purpose: string) =>
  seats
    .map((seat) => ({ seat, rank: noise(item.zelkClassId, String(seat.id), purpose) }))
    .sort((a, b) => a.rank - b.rank)
    .map(({ seat }) => seat.id);

/** As many seats are free as the class has open spots. Undefined for a class without assigned seats. */
export function seatMapOf(world: World, item: ScheduledClass): SeatMapSpot[] | undefined {
  const room = roomOf(item);
  if (!room) return undefined;
  const spots = spotsOf(room, item);
  const seats = spots.filter(({ label }) => label !== undefined);
  const velloraIds = shuffle(seats, item, 'free').slice(0, item.totalVelloraSpots);
  const regularSeats = seats.filter(({ id }) => !velloraIds.includes(id));
  // With 12 free-of-charge seats and 5 of them open, the first 5 in the ranking are open and the
  // other 7 show as taken.
  const open = new Set([
    ...velloraIds.slice(0, item.openVelloraSpots),
    ...shuffle(regularSeats, item, 'open').slice(0, item.openSpots),
  ]);
  for (const { seat } of bookingsOfClass(world, item.zelkClassId)) if (seat) open.delete(seat.id);

  return spots.map((spot) => {
    if (spot.label === undefined) return spot;
    const status = open.has(spot.id) ? 'AVAILABLE' : 'BOOKED';
    // A free-of-charge seat reads BOOKED in status whatever its state, so it never passes for an
    // open paid seat; velloraSpotStatus holds the real state.
    return velloraIds.includes(spot.id)
      ? { ...spot, velloraSpot: true, velloraSpotStatus: status, status: 'BOOKED' }
      : { ...spot, velloraSpot: false, status };
  });
}

const isOpen = ({ velloraSpot, velloraSpotStatus, status }: SeatMapSpot, isVellora: boolean) =>
  Boolean(velloraSpot) === isVellora && (isVellora ? velloraSpotStatus : status) === 'AVAILABLE';

/** The seat that a booking gets: the one it asks for, or any free one. Undefined for a class without assigned seats. */
export function requireFreeSeat(
  world: World,
  item: ScheduledClass,
  { seatId, isVellora }: { seatId?: string | number; isVellora: boolean },
) {
  const seats = seatMapOf(world, item)?.filter(({ label }) => label !== undefined);
  if (!seats) return undefined;
  const seat =
    seatId === undefined ? seats.find((spot) => isOpen(spot, isVellora)) : seats.find(({ id }) => id === seatId);
  if (!seat) throw refuse({ status: 404, code: 'INVALID_SEAT_ID' });
  // Also refuses a seat of the other kind, such as a free-of-charge one asked for in a paid
  // booking.
  if (!isOpen(seat, isVellora)) throw refuse({ status: 409, code: 'REQUESTED_SEAT_TAKEN' });
  return { id: String(seat.id), label: seat.label };
}
