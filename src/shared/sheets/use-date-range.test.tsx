import { act, renderHook } from '@testing-library/react';
import { useDateRange } from './use-date-range';

test.each([
  [[5, 8], false, [5, 8], 4],
  [[8, 5], false, [5, undefined], 1],
  [[5, 5], false, [5, undefined], 1],
  [[5, 5], true, [5, 5], 1],
  [[5, 8, 6], false, [6, undefined], 1],
])('pressing %j (same day allowed: %s)', async (presses, allowSameDayRange, range, markCount) => {
  const may = (day?: number) => day && `2027-05-0${day}`;
  const { result } = await renderHook(() =>
    useDateRange({ markerColor: 'element/background/container', allowSameDayRange }),
  );
  for (const day of presses) await act(async () => result.current.onDayPress(`2027-05-0${day}`));
  const { selectedStartDate, selectedEndDate, markedDates } = result.current;
  expect([selectedStartDate, selectedEndDate]).toEqual(range.map(may));
  expect(Object.keys(markedDates)).toHaveLength(markCount);
  expect(Object.keys(markedDates).find((day) => markedDates[day]?.endingDay)).toBe(selectedEndDate);
});
