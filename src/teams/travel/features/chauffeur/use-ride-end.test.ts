/*
 * Checks that useRideEnd keeps the details of the place that was chosen last, and that it asks
 * again for details that failed to load. The place request is replaced by promises that the tests
 * settle by hand, so each test decides in which order the answers arrive.
 */
import { act, renderHook } from '@testing-library/react';
import { useRideEnd } from './use-ride-end';

/**
 * The functions that settle the requests, by place id. Jest lifts jest.mock above the imports and
 * lets its factory use outer variables only if their names begin with “mock”.
 */
const mockAnswers = new Map<string, ((details?: object) => void)[]>();
jest.mock('@travel/places/requests', () => ({
  useLazyGetPublicPlaceDetailsQuery: () => [
    ({ placeId }: { placeId: string }) => ({
      unwrap: () =>
        new Promise((resolve, reject) => {
          const answer = (details?: object) => (details ? resolve(details) : reject(new Error('Offline')));
          mockAnswers.set(placeId, [...(mockAnswers.get(placeId) ?? []), answer]);
        }),
    }),
  ],
}));

/**
 * Settles the latest request for a place: with details it succeeds, without them it fails. The
 * async act lets the hook take in the answer before the test goes on.
 */
const answer = (placeId: string, details?: object) => act(async () => mockAnswers.get(placeId)?.pop()?.(details));
const at = (latitude: number, timeZoneId: string) => ({ location: { latitude, longitude: 0 }, timeZoneId });

test('details that arrive late don’t replace those of the place that was chosen after', async () => {
  const { result } = renderHook(() => useRideEnd());
  act(() => void result.current.select({ locationProviderPlaceId: 'a' }, 'token'));
  act(() => void result.current.select({ locationProviderPlaceId: 'b' }, 'token'));
  await answer('b', at(2, 'Europe/Rome'));
  await answer('a', at(1, 'Asia/Tokyo'));
  expect(result.current.details?.timeZoneId).toBe('Europe/Rome');
  expect(await result.current.resolveCoordinates()).toMatchObject({ latitude: '2', longitude: '0' });
});

test('details that failed to load are asked for again and kept', async () => {
  const { result } = renderHook(() => useRideEnd());
  act(() => void result.current.select({ locationProviderPlaceId: 'c' }, 'token'));
  await answer('c');
  // Awaited only further down: the second request has to be open before the test can answer it.
  const found = result.current.resolveCoordinates();
  await answer('c', at(3, 'Europe/Rome'));
  expect(await found).toMatchObject({ latitude: '3', longitude: '0', details: { timeZoneId: 'Europe/Rome' } });
  expect(result.current.details?.timeZoneId).toBe('Europe/Rome');
});
