/*
 * Checks the pure price and availability rules on hand-built bags and seat maps, with no store and
 * no rendering.
 */
import type { SeatMap } from '@travel/flights/seat-maps';
import { getExtrasCents, getOrderPrice, hasExtras } from './rules';

const seatMap = (type: string, services: number): SeatMap => {
  const availableServices = Array.from({ length: services }, (_, index) => ({
    id: `seat_${index}`,
    passengerId: 'p1',
    totalAmount: '28.10',
    totalCurrency: 'USD',
  }));
  return { id: 'm', segmentId: 's', cabins: [{ rows: [{ sections: [{ elements: [{ type, availableServices }] }] }] }] };
};

test('an offer has extras when a bag or a free seat can be added', () => {
  const bag = (maximumQuantity: number) => ({
    availableServices: [{ id: 'bag', maximumQuantity, totalAmount: '35.00' }],
  });
  expect(hasExtras(undefined, [seatMap('seat', 1)])).toBe(false);
  expect(hasExtras({ availableServices: null }, [])).toBe(false);
  // Neither counts: the seat has no service left, and the lavatory has one but isn't of type seat.
  expect(hasExtras(bag(0), [seatMap('seat', 0), seatMap('lavatory', 1)])).toBe(false);
  expect(hasExtras(bag(1))).toBe(true);
  expect(hasExtras(bag(0), [seatMap('seat', 1)])).toBe(true);
  const services = [
    { id: 'bag', quantity: 2 },
    { id: 'seat_0', quantity: 1 },
  ];
  // Two bags at 3500 and one seat at 2810 make 9810 cents.
  expect(getExtrasCents(bag(2), [seatMap('seat', 1)], services)).toBe(98_10);
});

test('an airline credit pays for no more than the trip', () => {
  const credit = { amount: '86.20' } as never;
  expect(getOrderPrice('300.10', 35_00, [credit])).toMatchObject({ airlineCreditCents: 86_20, payableCents: 248_90 });
  // The credit of 8620 is capped at the fare of 5000 cents, so what is left is 0 and not negative.
  expect(getOrderPrice('50.00', 0, [credit]).payableCents).toBe(0);
});
