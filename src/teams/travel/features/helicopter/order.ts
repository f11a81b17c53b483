/*
 * Works out what a helicopter order costs and turns it into the request that books it. The price
 * comes first: seats and upgrades make the total, and the credits are set against that. The
 * request then reads its credits from this price and not from the ones switched on. The amount due
 * and the points are passed on as the caller gives them, so they have to belong to the same price.
 */
import { roundTo } from '@core/services/format/decimals';
import { asDollars, type DollarAmount, type Dollars, type PointAmount } from '@core/services/format/money';
import { getUpgradesTotal } from '@travel/blade/fares';
import type {
  BladeBookingRequest,
  BladeFareClass,
  BladeFlight,
  BladePassenger,
  BladeUpgrade,
  BladeUpgradeQuantities,
} from '@travel/blade/types';
import { TravelCreditType } from '@travel/bookings/types';
import { parseFlightNumber } from '@travel/itinerary/flight-number';
import { calculateAdjustedCreditAmounts, sumCredits } from '../travel-checkout/rules';
import type { TravelCredit } from '../travel-checkout/types';

/**
 * Rounds to cents and never goes below zero.
 */
const round = (amount: number) => asDollars(roundTo(Math.max(0, amount), 2));

interface OrderInput {
  flight: Pick<BladeFlight, 'pricePerSeat'>;
  fare: Pick<BladeFareClass, 'priceIncrementPerSeat'>;
  passengers: number;
  upgrades: BladeUpgrade[];
  quantities: BladeUpgradeQuantities;
  /** The credits that are switched on. */
  credits: TravelCredit[];
}

export interface BladeOrderPrice {
  seats: Dollars;
  upgrades: Dollars;
  total: Dollars;
  /** What each credit pays of the total. */
  credits: TravelCredit[];
}

export function getBladeOrderPrice(order: OrderInput): BladeOrderPrice {
  const { flight, fare, passengers } = order;
  // Two passengers at 200 with 50 more for the fare make 500. A fare without an increment costs
  // what the flight does.
  const seats = round((flight.pricePerSeat + (fare.priceIncrementPerSeat ?? 0)) * passengers);
  const upgrades = getUpgradesTotal(order.upgrades, order.quantities, passengers);
  const total = round(seats + upgrades);
  // A credit that has nothing left to pay is dropped here, so the request won't use it up by
  // naming it.
  const credits = calculateAdjustedCreditAmounts(total, order.credits).filter(({ amount = 0 }) => amount > 0);
  return { seats, upgrades, total, credits };
}

interface RequestInput {
  flight: Pick<BladeFlight, 'id'>;
  fare: Pick<BladeFareClass, 'id'>;
  price: BladeOrderPrice;
  /** What the card is charged. */
  due: DollarAmount;
  passengers: BladePassenger[];
  upgrades: BladeUpgrade[];
  quantities: BladeUpgradeQuantities;
  points: PointAmount;
  /**
   * Sent only when something is due, so an order paid in full without a card doesn't need one.
   */
  cardId?: number;
  /** As it was typed or picked. */
  connectingFlight: string;
  address?: string;
  luggagePolicy: string;
  tripId?: string;
}

/** Only what was used is named. */
export function buildBladeBookingRequest(input: RequestInput): BladeBookingRequest {
  // Spreading a condition that is false adds no key. That is how an unused field is left out and
  // not sent as zero or undefined.
  const { price, due, passengers, upgrades, quantities, points, cardId, connectingFlight, address, tripId } = input;
  // Several credits of one type become one sum, as the request has a single amount for each.
  const applied = (type: TravelCreditType) => sumCredits(price.credits.filter((credit) => credit.type === type));
  const zelkCashUsed = applied(TravelCreditType.ZELK_CASH);
  const bladeCreditAmount = applied(TravelCreditType.BLADE_CREDIT);
  // A request can name one free flight, so the first is taken. Without an instance id neither of
  // its two fields is sent.
  const freeFlight = price.credits.find(({ type }) => type === TravelCreditType.RODEDIZA_CREDIT)?.creditInstanceId;
  return {
    publishedFareId: input.flight.id,
    fareClassId: input.fare.id,
    quantity: passengers.length,
    amountInUSD: due,
    ...(due > 0 && cardId !== undefined && { cardId: String(cardId) }),
    passengers: { passengers },
    // One that isn't offered anymore is no part of the price either.
    selectedUpgrades: upgrades.flatMap(({ upgradeId }) => {
      // An upgrade that was never touched has no entry and counts as zero.
      const quantity = quantities[upgradeId] ?? 0;
      return quantity > 0 ? [{ upgradeId, quantity }] : [];
    }),
    ...(points > 0 && { points }),
    ...(zelkCashUsed > 0 && { zelkCashUsed }),
    ...(freeFlight && { rodedizaCreditUsed: true, rodedizaCreditInstanceId: freeFlight }),
    ...(bladeCreditAmount > 0 && { bladeCreditAmount }),
    ...(tripId && { tripId }),
    ...(address && { address }),
    luggagePolicy: input.luggagePolicy,
    ...parseFlightNumber(connectingFlight),
  };
}
