import { act, renderHook } from '@testing-library/react';
import { SpaBookingDataProvider, useSpaBookingData } from './flow';

type Flow = ReturnType<typeof useSpaBookingData>;

const massage = (minutes: number, extras: object[] = []) =>
  ({ option: { id: minutes, minutes }, enhancements: extras }) as never;

test.each<[string, (flow: Flow) => void, string | undefined]>([
  ['the same day', (flow) => flow.setSelectedDate('2027-01-08' as never), '10:30'],
  ['another day', (flow) => flow.setSelectedDate('2027-01-09' as never), undefined],
  ['an extra', (flow) => flow.setSelectedService(massage(50, [{ id: 1 }])), '10:30'],
  ['a longer treatment', (flow) => flow.setSelectedService(massage(80)), undefined],
])('whoever has a time and chooses %s', (_, choose, time) => {
  const { result } = renderHook(useSpaBookingData, { wrapper: SpaBookingDataProvider });
  act(() => result.current.setSelectedService(massage(50)));
  act(() => result.current.setSelectedDate('2027-01-08' as never));
  act(() => result.current.setSelectedTime('10:30' as never));
  act(() => choose(result.current));
  expect(result.current.stepData.selectedTime).toBe(time);
});
