import { timeService } from '@core/services/time/time-service';
import { act, renderHook } from '@testing-library/react';
import { useClassDay } from './use-class-day';

test('a chosen day gives way to today once it has passed', () => {
  const unixTimestamp = jest.spyOn(timeService, 'unixTimestamp', 'get');
  unixTimestamp.mockReturnValue(new Date(2027, 2, 10, 23, 50).getTime());
  const { result, rerender } = renderHook(useClassDay);
  act(() => result.current.setDay('2027-03-10' as never));
  expect(result.current.day).toBe('2027-03-10');
  unixTimestamp.mockReturnValue(new Date(2027, 2, 11, 0, 5).getTime());
  rerender();
  expect(result.current.day).toBe('2027-03-11');
});

test('the day that a list starts with isn’t the member’s choice', () => {
  const { result } = renderHook(useClassDay);
  const today = result.current.day;
  act(() => result.current.skipToday());
  expect(result.current.day > today).toBe(true);
  expect(result.current.chosenDay).toBeUndefined();
  act(() => result.current.setDay(today));
  expect(result.current.chosenDay).toBe(today);
});
