import type { LyftFareEstimate, LyftRideTypeEnum } from '@core/features/rides/types';
import { renderHook } from '@testing-library/react';
import { useChosenFare } from './use-chosen-fare';

test.each<[what: string, picked: LyftRideTypeEnum | undefined, lists: string[][], expected?: string]>([
  ['the first car, while nothing was picked', undefined, [[], ['lyft', 'lyft_lux']], 'lyft'],
  ['no other car when the first is sold out', undefined, [['lyft', 'lyft_lux'], ['lyft_lux']], undefined],
  ['no other car when the picked one is sold out', 'lyft_lux', [['lyft', 'lyft_lux'], ['lyft']], undefined],
  ['the same car at its new price', 'lyft_lux', [['lyft'], ['lyft', 'lyft_lux']], 'lyft_lux'],
  ['the first car of another trip', undefined, [['lyft'], [], ['lyft_lux']], 'lyft_lux'],
])('a diner gets %s', (_, picked, lists, expected) => {
  const toFares = (types: string[] = []) => types.map((rideType) => ({ rideType }) as LyftFareEstimate);
  const { result, rerender } = renderHook((fares: LyftFareEstimate[]) => useChosenFare(fares, picked), {
    initialProps: toFares(lists[0]),
  });
  for (const types of lists) rerender(toFares(types));
  expect(result.current?.rideType).toBe(expected);
});
