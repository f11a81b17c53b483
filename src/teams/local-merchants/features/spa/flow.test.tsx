import { act, renderHook } from '@testing-library/react';
import { SpaBookingDataProvider, useSpaBookingData } from './flow';

type Flow = ReturnType<typeof useSpaBookingData>;

const treatment = (id: number, minutes: number, extras: object[] = []) =>
  ({ service: { id }, option: { id: id + minutes, minutes }, enhancements: extras }) as never;
const massage = (minutes: number, extras?: object[]) => treatment(1000, minutes, extras);
const maya = { id: 'maya', name: 'Maya' };

test.each<[string, (flow: Flow) => void, string | undefined, typeof maya | undefined]>([
  ['the same day', (flow) => flow.setSelectedDate('2027-01-08' as never), '10:30', maya],
  ['another day', (flow) => flow.setSelectedDate('2027-01-09' as never), undefined, maya],
  ['an extra', (flow) => flow.setSelectedService(massage(50, [{ id: 1 }])), '10:30', maya],
  ['a longer treatment', (flow) => flow.setSelectedService(massage(80)), undefined, maya],
  ['another treatment', (flow) => flow.setSelectedService(treatment(2000, 50)), undefined, undefined],
])('whoever has a time with a practitioner and chooses %s', (_, choose, time, practitioner) => {
  const { result } = renderHook(useSpaBookingData, { wrapper: SpaBookingDataProvider });
  act(() => result.current.setSelectedService(massage(50)));
  act(() => result.current.setSelectedDate('2027-01-08' as never));
  act(() => result.current.setSelectedPractitioner(maya));
  act(() => result.current.setSelectedTime('10:30' as never));
  act(() => choose(result.current));
  const { selectedTime, selectedPractitioner } = result.current.stepData;
  expect([selectedTime, selectedPractitioner]).toEqual([time, practitioner]);
});
