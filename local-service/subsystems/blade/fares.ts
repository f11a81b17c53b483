/** The fares of a flight, and what can be added to it. */

import type { BladeFareClass, BladeFlight, BladeFlightQuote, BladeUpgrade } from '@travel/blade/types';
import { AIRPORT_CODES } from './network.ts';

export interface Fare {
  id: string;
  name: string;
  /** On top of the flight's price for a seat, in dollars. */
  increment: number;
  quantityCap: number;
  /**
   * Null means that cancelling returns nothing. Either other value makes the fare count as
   * refundable in toFareClass, even when the money comes back as credit.
   */
  refundTo: 'ORIGINAL_PAYMENT' | 'BLADE_CREDIT' | null;
  /**
   * Shown as they stand. Nothing derives them from refundTo, so the two have to change together.
   */
  policies: string[];
}

/**
 * Each increment is added to the flight's own seat price, so Saver at 0 sells at exactly that
 * price. faresOf keeps this order.
 */
export const FARES: Fare[] = [
  {
    id: 'saver',
    name: 'Saver',
    increment: 0,
    quantityCap: 2,
    refundTo: null,
    policies: ['Change to another Saver seat', 'No refund if you cancel'],
  },
  {
    id: 'standard',
    name: 'Standard',
    increment: 40,
    quantityCap: 0,
    refundTo: 'BLADE_CREDIT',
    policies: ['Change until departure', 'Cancel for a BLADE credit', 'Lounge access before your flight'],
  },
  {
    id: 'flex',
    name: 'Flex',
    increment: 95,
    quantityCap: 4,
    refundTo: 'ORIGINAL_PAYMENT',
    policies: ['Change until departure', 'Cancel for a full refund', 'Lounge access and a drink on us'],
  },
];

/**
 * Increments are for one seat, while totalPointsEquivalent covers the whole party at 100 points
 * per dollar. For two passengers on a $195 flight, Flex gives an increment of 9500 points and a
 * total of (195 + 95) * 100 * 2 = 58000.
 */
const toFareClass = (fare: Fare, { pricePerSeat }: BladeFlight, passengers: number): BladeFareClass => ({
  id: fare.id,
  name: fare.name,
  quantityCap: fare.quantityCap,
  priceIncrementPerSeat: fare.increment,
  priceIncrementPerSeatPoints: fare.increment * 100,
  totalPointsEquivalent: (pricePerSeat + fare.increment) * 100 * passengers,
  policies: fare.policies,
  isRefundable: fare.refundTo !== null,
});

/**
 * Lists each fare whatever the party's size; neither seatsLeft nor quantityCap is compared with
 * `passengers` here.
 */
export const faresOf = (flight: BladeFlight, passengers: number) =>
  FARES.map((fare) => toFareClass(fare, flight, passengers));

/** The car runs in the city, so it picks up before a flight to the airport and drops off after one from there. */
export const upgradesOf = ({ originStationCode }: BladeFlight): BladeUpgrade[] => [
  {
    upgradeId: 'luggage',
    name: 'Rolling bag',
    description: 'Up to 50 lb, sent ahead by van',
    displayCategory: 'luggage',
    config: { displayCategory: 'luggage', luggage: { maxPounds: 50 }, maxQuantity: 3 },
    price: { total: 25.5 },
  },
  AIRPORT_CODES.includes(originStationCode)
    ? {
        upgradeId: 'car',
        name: 'Car from the heliport',
        description: 'A private car to your door',
        groundConnect: true,
        config: { isGroundConnect: true, maxQuantity: 1 },
        price: { total: 85 },
      }
    : {
        upgradeId: 'car',
        name: 'Car to the heliport',
        description: 'A private car from your door',
        groundConnect: true,
        config: { isGroundConnect: true, maxQuantity: 1 },
        price: { total: 85 },
      },
  {
    upgradeId: 'escort',
    name: 'Airport escort',
    description: 'Someone meets you and takes you through the airport',
    displayCategory: 'security',
    config: { displayCategory: 'security', maxQuantity: 1, appliedPerSeat: true },
    price: { perSeat: 45, total: 45 },
  },
];

/**
 * Goes with each quote, whatever the flight. The 50 lb bag in upgradesOf is a separate extra with
 * a price of its own.
 */
export const LUGGAGE_POLICY = {
  id: 'soft-bag-25',
  text: 'Each passenger brings one soft-sided bag of up to 25 lb.',
};

/**
 * Puts together what can be bought with one flight. The product goes in unchanged, so its
 * pricePerSeat is still without a fare's increment. The credit ids are passed on as the caller
 * gives them, with no check against the member's credits.
 */
export const quoteOf = (product: BladeFlight, passengers: number, freeFlightCreditIds: string[]): BladeFlightQuote => ({
  product,
  fareClasses: faresOf(product, passengers),
  upgrades: upgradesOf(product),
  luggagePolicy: LUGGAGE_POLICY,
  freeFlightCreditIds,
});
