import type { RideShareOffer } from '@core/features/rides/types';
import { HOUR_MS } from '@core/services/time/durations';
import { act, renderHook } from '@testing-library/react';
import { useDinersOffer } from './use-diners-offer';

const mockOffer = {
  provider: 'lyft',
  status: 'active',
  rideshareOfferCode: 'late',
  discount: { offerId: 'late', merchantName: 'Lina', discountType: 'fixed', discountCents: 1000 },
  restrictions: {
    zelkCarCategory: 'on_demand',
    pickupWindowStart: '2027-01-04T03:00:00Z',
    pickupWindowEnd: '2027-01-04T05:00:00Z',
  },
} as RideShareOffer;
jest.mock('@core/features/rides/fares', () => ({ useAuthAwareRideShareOffer: () => ({ data: mockOffer }) }));

test('an offer begins and ends while the check is open', async () => {
  jest.useFakeTimers({ now: Date.parse('2027-01-04T02:30:00Z') });
  const { result } = renderHook(() => useDinersOffer('lina', { isUsable: ({ coversRidesNow }) => coversRidesNow }));
  const seen = [result.current.rideShareOffer?.offer?.title];
  for (const hours of [1, 2]) {
    jest.setSystemTime(Date.now() + hours * HOUR_MS);
    await act(() => jest.advanceTimersByTimeAsync(1000));
    seen.push(result.current.rideShareOffer?.offer?.title);
  }
  expect(seen).toEqual([undefined, '$10 off your ride', undefined]);
  jest.useRealTimers();
});
