import { getDaysBetweenDates } from '@core/services/time/dates';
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
    const { selectedStartDate: start, selectedEndDate: end } = selection;
    if (!start || end || day < start)
      return setSelection({
        selectedStartDate: day,
        markedDates: { [day]: { color, selected: true, startingDay: true } },
      });
    if (day > start || allowSameDayRange) setRange({ newStartDate: start, newEndDate: day });
  }

  return { ...selection, onDayPress, setRange };
}
