/** Seats and bags that passengers can add to an offer. */

import { TravelError } from '@travel/errors/codes';
import type { SeatMap, SeatService } from '@travel/flights/seat-maps';
import type { FlightOffer, FlightService, OfferedService, PassengerOptionsMap, Segment } from '@travel/flights/types';
import { refuse } from '../../../kit/answer.ts';
import type { World } from '../../../kit/world.ts';
import { noise } from '../../town/random.ts';
import { findOffer } from '../offers.ts';

/**
 * Per passenger and for the whole trip, since one bag service covers every slice.
 */
const MAX_BAGS = 2;

/**
 * The first slice alone decides between the domestic and the international price, which is then
 * multiplied by the number of slices. A round trip abroad costs 2 × 75, so "150.00", and a
 * domestic one-way "35.00". describeOptions looks bags up by the same bag_ id, so the two must
 * change together.
 */
const bagServicesOf = ({ passengers, slices }: FlightOffer): OfferedService[] => {
  const isLong = slices[0].origin.iataCountryCode !== slices[0].destination.iataCountryCode;
  return passengers
    .filter(({ type }) => type !== 'infant_without_seat')
    .map(({ id }) => ({
      id: `bag_${id}`,
      type: 'baggage',
      passengerId: id,
      maximumQuantity: MAX_BAGS,
      totalAmount: (slices.length * (isLong ? 75 : 35)).toFixed(2),
      totalCurrency: 'USD',
    }));
};

/** An offer as checkout needs it, which a list of hundreds of results doesn't. */
export function findOfferToBook(world: World, offerId: string): FlightOffer {
  // The extras go on a copy, so the offer that the search holds stays as light as it was.
  const offer = findOffer(world, offerId);
  return {
    ...offer,
    availableServices: bagServicesOf(offer),
    supportedPassengerIdentityDocumentTypes: ['passport', 'known_traveler_number', 'passenger_redress_number'],
    supportedLoyaltyProgrammes: [offer.owner.iataCode],
  };
}

/**
 * The space is the aisle: joined and split again, the letters give the two sections ABC and DEF.
 */
const SEATS = [...'ABC', ' ', ...'DEF'];
/**
 * With sixteen rows, the cabin runs from row 8 to row 23.
 */
const FIRST_ROW = 8;
const ROWS = 16;
const EXIT_ROW = 14;
const LAST_FRONT_ROW = 10;

/**
 * The exit row is tested first. Row 14 costs 49, rows 8 to 10 cost 28, and the others are free.
 */
function priceOfSeat(row: number): number {
  if (row === EXIT_ROW) return 49;
  return row <= LAST_FRONT_ROW ? 28 : 0;
}

function toSeatMap({ id: segmentId }: Segment, seated: string[]): SeatMap {
  const toElement = (row: number, letter: string) => {
    const designator = `${row}${letter}`;
    // priceServices builds the maps anew, so noise has to give the same number for the same
    // segment and seat. Otherwise a seat that was offered could be refused at booking.
    const isTaken = noise('seat', segmentId, designator) < 0.4;
    // Each seated passenger gets a service of their own for the same seat. describeOptions splits
    // these ids at the double hyphen, so no part may contain one.
    const services: SeatService[] = seated.map((passengerId) => ({
      // A seat on one flight is none on another that the member takes instead.
      id: ['seat', segmentId, designator, passengerId].join('--'),
      passengerId,
      totalAmount: priceOfSeat(row).toFixed(2),
      totalCurrency: 'USD',
    }));
    // A taken seat stays in the map, to be drawn in its place, but has nothing to choose.
    return { type: 'seat', designator, availableServices: isTaken ? [] : services };
  };
  const rows = Array.from({ length: ROWS }, (_, offset) => ({
    sections: SEATS.join('')
      .split(' ')
      .map((letters) => ({ elements: [...letters].map((letter) => toElement(FIRST_ROW + offset, letter)) })),
  }));
  return { id: `map_${segmentId}`, segmentId, cabins: [{ rows }] };
}

const segmentsOf = ({ slices }: Pick<FlightOffer, 'slices'>) => slices.flatMap(({ segments }) => segments);

/** Basic fares have their seats assigned at the gate. */
export function seatMapsOf(offer: FlightOffer): SeatMap[] {
  // One slice without advance seat selection, or without any conditions, leaves the whole offer
  // without seat maps.
  if (offer.slices.some(({ conditions }) => !conditions?.advanceSeatSelection)) return [];
  // Infants on a lap need no seat, so no seat service is made for them.
  const seated = offer.passengers.filter(({ type }) => type !== 'infant_without_seat').map(({ id }) => id);
  return segmentsOf(offer).map((segment) => toSeatMap(segment, seated));
}

/** What the chosen extras cost in cents. Refuses one that isn't offered. */
export function priceServices(offer: FlightOffer, services: FlightService[]): number {
  const seats = seatMapsOf(offer).flatMap(({ cabins }) =>
    cabins.flatMap(({ rows }) =>
      rows.flatMap(({ sections }) =>
        sections.flatMap(({ elements }) => elements.flatMap(({ availableServices }) => availableServices ?? [])),
      ),
    ),
  );
  // Bags count as offered only when the offer carries its availableServices, as one from
  // findOfferToBook does. Seats are worked out here again.
  const offered = new Map<string, { totalAmount?: string | number; maximumQuantity?: number }>(
    [...(offer.availableServices ?? []), ...seats].map((service) => [service.id, service]),
  );
  return services.reduce((sum, { id, quantity }) => {
    const service = offered.get(id);
    // Seat services name no maximum, so just one of each can be taken, while a bag service allows
    // two.
    if (!service || quantity > (service.maximumQuantity ?? 1)) {
      throw refuse({ status: 422, code: TravelError.INVALID_SERVICE, message: `Invalid service provided: ${id}.` });
    }
    // Rounding comes before multiplying, because a decimal price times 100 can miss the whole
    // cent: 19.99 gives 1998.9999999999998.
    return sum + Math.round(Number(service.totalAmount) * 100) * quantity;
  }, 0);
}

const countBags = (quantity: number) => `${quantity} checked ${quantity === 1 ? 'bag' : 'bags'}`;

/**
 * Gives labels by passenger and then by segment. It doesn't check the services against the offer,
 * which priceServices does.
 */
export function describeOptions(offer: Pick<FlightOffer, 'slices' | 'passengers'>, services: FlightService[]) {
  const options: PassengerOptionsMap = {};
  for (const { id } of offer.passengers) {
    // Bags are bought for the trip, so the same number shows on each of the passenger's segments.
    const bags = services.find((service) => service.id === `bag_${id}`)?.quantity ?? 0;
    options[id] = Object.fromEntries(
      segmentsOf(offer).map((segment) => {
        // An id such as seat--seg_1--14C--pas_1 splits into four parts, of which the third is the
        // seat. A bag's id stays whole, has no segment part and so never matches.
        const seat = services
          .map((service) => service.id.split('--'))
          .find(([, segmentId, , passengerId]) => segmentId === segment.id && passengerId === id)?.[2];
        // The allowance of the segment's first passenger is shown for everyone on it.
        const included = segment.passengers?.[0]?.baggages?.find(({ type }) => type === 'checked')?.quantity ?? 0;
        return [
          segment.id,
          {
            ...(seat && { seat: { label: 'Seat', value: seat } }),
            ...(included > 0 && { includedBaggage: { label: 'Included baggage', value: countBags(included) } }),
            ...(bags > 0 && { additionalBaggage: { label: 'Added baggage', value: countBags(bags) } }),
          },
        ];
      }),
    );
  }
  return options;
}
