import { type CalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useChosenPlace } from '@kit/layout/use-chosen-place';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { addDays } from 'date-fns/addDays';
import { useEffect } from 'react';
import { type LayoutChangeEvent, StyleSheet } from 'react-native';

interface Day {
  value: CalendarDate;
  dayLabel: string;
  dateLabel: string;
}

/** Today and the days after it. */
export function useDaysForPicker({ daysToRender }: { daysToRender: number }) {
  const today = toCalendarDate(new Date(useTimestamp({ every: MINUTE_MS })));
  const days = Array.from({ length: daysToRender }, (_, index): Day => {
    const date = addDays(toLocalDay(today), index);
    return {
      value: toCalendarDate(date),
      dayLabel: index === 0 ? 'Today' : formatDate(date, 'ddd'),
      dateLabel: formatDate(date, 'MMM D'),
    };
  });
  return { today, days };
}

interface DateBoxProps {
  day: Day;
  isSelected: boolean;
  onSelect: (value: CalendarDate) => void;
  onLayout: (event: LayoutChangeEvent) => void;
}

const DateBox = ({ day, isSelected, onSelect, onLayout }: DateBoxProps) => (
  <PressTarget aria-pressed={isSelected} onPress={() => onSelect(day.value)} onLayout={onLayout} style={styles.target}>
    <Box bg={isSelected ? 'action/background/primary' : 'element/background/container'} style={styles.day}>
      <Label.Xs
        color={isSelected ? 'action/foreground/content/on-primary' : SECONDARY_COLOR}
        maxFontSizeMultiplier={1.4}
      >
        {/* The space keeps the two labels apart in the button's name. */}
        {`${day.dayLabel} `}
      </Label.Xs>
      <Label.Sm
        weight="emphasis"
        color={isSelected ? 'action/foreground/content/on-primary' : undefined}
        maxFontSizeMultiplier={1.4}
      >
        {day.dateLabel}
      </Label.Sm>
    </Box>
  </PressTarget>
);

interface Props {
  /** "YYYY-MM-DD" */
  selectedDate?: string;
  onSelect: (value: CalendarDate) => void;
  daysToRender: number;
}

/** A strip of days. Selects today if nothing is selected, and when the selected day has passed. */
export function DatePicker({ selectedDate, onSelect, daysToRender }: Props) {
  const { today, days } = useDaysForPicker({ daysToRender });
  const { chosenPlace, placeOf } = useChosenPlace(selectedDate);
  useEffect(() => {
    if (!selectedDate || selectedDate < today) onSelect(today);
  }, [selectedDate, onSelect, today]);

  return (
    <HorizontalScroller role="group" aria-label="Day" chosenPlace={chosenPlace} contentContainerStyle={styles.days}>
      {days.map((day) => (
        <DateBox
          key={day.value}
          day={day}
          isSelected={day.value === selectedDate}
          onSelect={onSelect}
          onLayout={placeOf(day.value)}
        />
      ))}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  days: { gap: 8, paddingHorizontal: 20 },
  target: { borderRadius: 8 },
  day: { minWidth: 67, minHeight: 48, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 8 },
});
