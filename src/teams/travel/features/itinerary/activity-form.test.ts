/*
 * Checks how a chosen place gets its coordinates and how a stored activity turns into form values
 * and back into a request. Place lookups are held open and answered by hand, so the answers can
 * arrive in a chosen order.
 */
import { act, renderHook } from '@testing-library/react';
import type { PlaceDetails } from '@travel/places/types';
import type { ItineraryItem } from '@travel/trips/types';
import { type ActivityPlace, getActivityValues, toActivityRequest } from './activity-form';
import { useActivityPlace } from './use-activity-place';

/**
 * Holds the resolver of each open lookup by place id. Jest lifts `jest.mock` above the imports and
 * lets its factory use outer variables whose names start with `mock`, so the prefix has to stay.
 */
const mockAnswers = new Map<string, (details?: Pick<PlaceDetails, 'location'>) => void>();
jest.mock('@travel/places/requests', () => ({
  useLazyGetPublicPlaceDetailsQuery: () => [
    ({ placeId }: { placeId: string }) =>
      new Promise((resolve) => mockAnswers.set(placeId, (data) => resolve({ data }))),
  ],
}));

test('a place gets its own coordinates, never those of one chosen before', async () => {
  let place: ActivityPlace | null = null;
  const { result } = renderHook(() =>
    useActivityPlace((next) => {
      place = next;
    }),
  );
  const select = (id: string) =>
    act(() => void result.current.selectPlace({ locationProviderPlaceId: id, name: id }, ''));
  const answer = (id: string, location?: PlaceDetails['location']) =>
    act(async () => mockAnswers.get(id)?.(location && { location }));

  select('museum');
  select('bar');
  // The answer for the museum arrives after the bar was chosen, so it must not reach the bar.
  await answer('museum', { latitude: 1, longitude: 2 });
  expect(place).toMatchObject({ placeId: 'bar', latitude: null, longitude: null });
  await answer('bar', { latitude: 3, longitude: 4 });
  expect(place).toMatchObject({ placeId: 'bar', latitude: 3, longitude: 4 });

  select('park');
  // A latitude without a longitude is no usable position, so both stay null.
  await answer('park', { latitude: 5 });
  expect(place).toMatchObject({ placeId: 'park', latitude: null, longitude: null });

  select('pier');
  act(() => result.current.removePlace());
  // A late answer must not bring back a place that was removed.
  await answer('pier', { latitude: 6, longitude: 7 });
  expect(place).toBeNull();
});

test('an edited activity starts with what was stored, and a blank note is left out', () => {
  const item = {
    datetime: '2026-03-28T20:00:00',
    activity: {
      id: '1',
      title: 'Dinner',
      description: 'Patio',
      activityType: 'RESTAURANT',
      location: { city: 'Rome' },
    },
  } as ItineraryItem;
  const values = getActivityValues(item);
  expect(values).toMatchObject({ title: 'Dinner', day: '2026-03-28', time: '20:00', place: { address: 'Rome' } });
  // Months count from zero in `Date`, so 2 is March. The expected instant is built in the zone of
  // the machine, as the day and time in the form are local.
  expect(toActivityRequest('trip', { ...values, description: '  ' })).toMatchObject({
    tripId: 'trip',
    description: undefined,
    scheduledDatetime: new Date(2026, 2, 28, 20).toISOString(),
    city: 'Rome',
    latitude: null,
  });
});
