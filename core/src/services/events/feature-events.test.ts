import { FsEvent, type FsEventPayload } from './feature-events';

test('a component logger sends its events with the context of the moment', () => {
  const sent: FsEventPayload[] = [];
  const events = FsEvent.create((_, payload) => sent.push(payload));
  const parking = events.for('parking', 'ParkingProfile');

  expect(parking.click('button-pressed/register-car')).toEqual({
    featureName: 'parking',
    eventType: 'custom:click',
    eventName: 'button-pressed/register-car',
    componentName: 'ParkingProfile',
    metadata: {},
    context: undefined,
  });
  events.updateContext({ a: { b: 1 } }).updateContext({ a: { c: 2 } });
  expect(parking.view('x').context).toEqual({ a: { b: 1, c: 2 } });
  expect(events.removeContext('a').for('p', 'c').error('x').context).toEqual({});
  events.resetContext().removeContext('a');
  parking.success('x');
  expect(sent.map(({ context }) => context)).toEqual([undefined, { a: { b: 1, c: 2 } }, {}, undefined]);
});
