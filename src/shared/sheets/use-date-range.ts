import { getDaysBetweenDates } from '@core/services/time/dates';
import { extendRange } from '@kit/calendar/days';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useState } from 'react';

export interface DateMark {
  color: ColorToken;
  selected: true;
  startingDay: boolean;
  endingDay?: boolean;
}

interface Selection {
  selectedStartDate?: string;
  selectedEndDate?: string;
  markedDates: Record<string, DateMark>;
}

export function useDateRange({
  markerColor: color,
  allowSameDayRange = false,
}: {
  markerColor: ColorToken;
  allowSameDayRange?: boolean;
}) {
  const [selection, setSelection] = useState<Selection>({ markedDates: {} });

  function setRange({ newStartDate, newEndDate }: { newStartDate?: string; newEndDate?: string }) {
    const days = newStartDate ? getDaysBetweenDates(newStartDate, newEndDate || newStartDate, true) : [];
    setSelection({
      selectedStartDate: newStartDate || undefined,
      selectedEndDate: newEndDate || undefined,
      markedDates: Object.fromEntries(
        days.map((day, index) => [
          day,
          { color, selected: true, startingDay: index === 0, endingDay: index === days.length - 1 },
        ]),
      ),
    });
  }

  function onDayPress(day: string) {
    const range = { start: selection.selectedStartDate, end: selection.selectedEndDate };
    const { start, end } = extendRange(range, day, { allowSameDay: allowSameDayRange });
    if (end) return setRange({ newStartDate: start, newEndDate: end });
    setSelection({ selectedStartDate: day, markedDates: { [day]: { color, selected: true, startingDay: true } } });
  }

  return { ...selection, onDayPress, setRange };
}
