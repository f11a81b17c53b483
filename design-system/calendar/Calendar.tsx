import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ButtonIcon } from '../controls/buttons/ButtonIcon';
import { Label } from '../typography/families';
import { addMonths, formatMonth, type Month, monthOf, weeksOf } from './days';
import { DAY_HEIGHT, MonthGrid, type MonthGridProps } from './MonthGrid';
import { toWallClock } from './wall-clock';

export interface CalendarProps extends Omit<MonthGridProps, 'month'> {
  /** Default: the month of the selection, else of today. */
  initialMonth?: Month;
  onMonthChange?: (month: Month) => void;
  /** Of a `renderDay` that needs more room than the standard look. */
  dayHeight?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

const MOST_WEEKS = 6;

function clampMonth(month: Month, { minDay, maxDay }: Pick<MonthGridProps, 'minDay' | 'maxDay'>) {
  if (minDay && month < monthOf(minDay)) return monthOf(minDay);
  if (maxDay && month > monthOf(maxDay)) return monthOf(maxDay);
  return month;
}

/** One month at a time, with buttons for the months that the bounds allow. */
export function Calendar({
  initialMonth,
  onMonthChange,
  dayHeight = DAY_HEIGHT,
  style,
  testID,
  ...grid
}: CalendarProps) {
  const start = typeof grid.selected === 'string' ? grid.selected : grid.selected?.start;
  const [wantedMonth, setWantedMonth] = useState(
    () => initialMonth ?? monthOf(start || grid.today || toWallClock(new Date()).day),
  );

  // A selection made elsewhere, such as by a "Tomorrow" chip, comes into view.
  const [previousStart, setPreviousStart] = useState(start);
  if (start !== previousStart) {
    setPreviousStart(start);
    if (start) setWantedMonth(monthOf(start));
  }

  const month = clampMonth(wantedMonth, grid);

  function pageButton(step: -1 | 1) {
    const target = addMonths(month, step);
    return (
      <ButtonIcon
        icon={step < 0 ? 'caret-left-bold' : 'caret-right-bold'}
        color="secondary"
        accessibilityLabel={step < 0 ? 'Previous month' : 'Next month'}
        isDisabled={clampMonth(target, grid) !== target}
        onPress={() => {
          setWantedMonth(target);
          onMonthChange?.(target);
        }}
      />
    );
  }

  return (
    <View testID={testID} style={style}>
      <View style={styles.header}>
        <Label.Lg aria-live="polite" maxFontSizeMultiplier={1.6} style={styles.title}>
          {formatMonth(month)}
        </Label.Lg>
        {pageButton(-1)}
        {pageButton(1)}
      </View>
      <MonthGrid {...grid} month={month} />
      {/* In a sheet, a longer month would push the page buttons away from the next press. */}
      <View style={{ height: dayHeight * (MOST_WEEKS - weeksOf(month).length) }} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 6, paddingBottom: 8 },
  title: { flex: 1 },
});
