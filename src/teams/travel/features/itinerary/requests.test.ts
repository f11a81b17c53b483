import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { importApi } from './requests';

const wanted = { airline: 'UA', flightNumber: '912', departureDate: '2027-03-03', origin: 'SFO', destination: 'LAX' };
const segment = { airlineCode: 'UA', flightNumber: '0912', departureTime: '2027-03-03T06:45:00' };
const booking = { id: 'f', status: 'IMPORTED', slices: [{ origin: 'SFO', destination: 'LAX', segments: [segment] }] };
const nextDay = { ...segment, departureTime: '2027-03-04T06:45:00' };

test.each([
  ['the flight was added', booking, true],
  ['the flight was canceled', { ...booking, status: 'CANCELLED' }, false],
  [
    'only the next day’s flight is there',
    { ...booking, slices: [{ ...booking.slices[0], segments: [nextDay] }] },
    false,
  ],
])('without a response to an import, the trip tells that %s', async (_, held, isAdded) => {
  const trip = { id: 'new', formerIds: ['t'], departureDate: '2027-03-03', returnDate: '2027-03-04' };
  const fetcher = {
    get: async () => ({ data: { trips: [{ ...trip, flightBookings: [held] }] } }),
    post: jest.fn().mockRejectedValue({ code: 'ERR_NETWORK' }),
  };
  const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const answer = await dispatch(importApi.endpoints.importFlight.initiate({ tripId: 't', ...wanted }));
  expect('error' in answer).toBe(!isAdded);
});
