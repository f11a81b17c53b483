import { getBlacklaneVehicleDetails, getLyftRideDetails } from './ride-types';
import {
  isBlacklaneCanceledByUserOrDispatcher,
  isBlacklaneCancelStatus,
  isBlacklaneHourlyFareEstimate,
  isBlacklaneRideTerminal,
  isBlacklaneTransferFareEstimate,
  isLyftCanceledByUserOrDispatcher,
  isLyftRideTerminal,
} from './rules';

test.each([
  ['canceled_by_passenger', true, true, true],
  ['canceled_by_admin', true, true, true],
  ['driver_emergency_cancel', true, true, false],
  ['driver_no_show', true, false, false],
  ['finished', true, false, false],
  ['FINISHED', false, false, false],
  [undefined, false, false, false],
])('a Blacklane ride that is %s: over %s, canceled %s, by member or dispatcher %s', (status, ...expected) => {
  const checks = [isBlacklaneRideTerminal, isBlacklaneCancelStatus, isBlacklaneCanceledByUserOrDispatcher];
  expect(checks.map((check) => check(status))).toEqual(expected);
});

test('a Lyft ride is over once dropped off or canceled, and names who canceled separately', () => {
  const statuses = ['canceled', 'droppedOff', 'dropped_off', 'rebooking', 'scheduled'];
  expect(statuses.filter(isLyftRideTerminal)).toEqual(['canceled', 'droppedOff']);
  const cancelers = ['passenger', 'dispatcher', 'driver', '', null];
  expect(cancelers.filter(isLyftCanceledByUserOrDispatcher)).toEqual(['passenger', 'dispatcher']);
});

test('an estimate without a service type is neither a transfer nor hourly', () => {
  const [transfer, hourly] = [{ common: { serviceType: 'transfer' } }, { common: { serviceType: 'hourly' } }];
  const estimates = [transfer, hourly, {}, undefined];
  expect(estimates.filter(isBlacklaneTransferFareEstimate)).toEqual([transfer]);
  expect(estimates.filter(isBlacklaneHourlyFareEstimate)).toEqual([hourly]);
});

test('a type of car that isn’t known doesn’t go by the name of another one', () => {
  expect(getBlacklaneVehicleDetails('limousine_class' as never)).toMatchObject({
    title: 'Limousine Class',
    subtitle: '',
  });
  expect(getLyftRideDetails(undefined as never).title).toBe('Private car');
});
