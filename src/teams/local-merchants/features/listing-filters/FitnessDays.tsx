import { getChosenTime, getClassDay } from '@core/features/categories/filter-rules';
import { usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useChosenPlace } from '@kit/layout/use-chosen-place';
import { StyleSheet, View } from 'react-native';
import { useDaysForPicker } from '../fitness-classes/parts/DatePicker';

const DAYS_OFFERED = 7;

/**
 * The day of the fitness listing; none at first, and after a second press. It replaces a time that was chosen in the
 * filter sheet.
 */
export function FitnessDays({ sideMargin }: { sideMargin: number }) {
  const state = usePlxPlacementFilteredContext();
  const { today, days } = useDaysForPicker({ daysToRender: DAYS_OFFERED });
  const { effectiveCategoryFilters: filters, fitnessSelectedDate } = state;
  const time = getChosenTime(filters, 'FITNESS');
  const selected = getClassDay(filters, fitnessSelectedDate);
  // A search may have chosen it, and the list draws this row anew while it sticks to the top.
  const { chosenPlace, placeOf } = useChosenPlace(selected ?? undefined);

  function select(day: CalendarDate) {
    state.setFitnessSelectedDate(day === selected ? null : day);
    if (!time) return;
    const { classTime: _time, ...rest } = filters?.fitnessFilters ?? {};
    state.applyMemberFilters({ ...filters, fitnessFilters: rest });
  }

  return (
    <HorizontalScroller
      role="group"
      aria-label="Day"
      chosenPlace={chosenPlace}
      contentContainerStyle={[styles.days, { paddingHorizontal: sideMargin }]}
    >
      {days.map(({ value, dayLabel, dateLabel }) => (
        <View key={value} onLayout={placeOf(value)}>
          <ChipSelect
            content={value === today ? dayLabel : `${dayLabel}, ${dateLabel}`}
            isSelected={value === selected}
            onPress={() => select(value)}
          />
        </View>
      ))}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({ days: { gap: 8, paddingVertical: 4 } });
