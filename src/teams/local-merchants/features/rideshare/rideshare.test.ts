import { sortScheduledRides } from './scheduled-rides';

test('scheduled rides come by pickup time, those that still load first', () => {
  const at = (timestampMs: number) => ({ scheduledPickupRange: { timestampMs } });
  const details = new Map<string, Partial<ReturnType<typeof at>>>([
    ['A', at(200)],
    ['C', {}],
    ['D', at(100)],
    ['E', at(100)],
    ['F', at(0)],
  ]);
  const rides = [...'ABCDEF'].map((bookingId) => ({ bookingId }));
  expect(sortScheduledRides(rides, details).map(({ bookingId }) => bookingId)).toEqual([...'BCFDEA']);
});
