import type { ReactNode } from 'react';
import { View } from 'react-native';
import { PressTarget } from '../controls/press/PressTarget';
import { createThemedStyleSheet, useThemedStyles } from '../styles/themed-style-sheet';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { Label } from '../typography/families';
import { type Day, type DayRange, formatFullDay, type Month, weeksOf } from './days';
import { toWallClock } from './wall-clock';

export interface DayMark {
  /** Spoken after the date, such as "Rent due". */
  label: string;
  color?: ColorToken;
}

export interface DayState {
  day: Day;
  dayOfMonth: number;
  /** The chosen day, or either end of the range. */
  isSelected: boolean;
  isInRange: boolean;
  isDisabled: boolean;
  isToday: boolean;
  /** Under the member's finger. Only in `renderDay`. */
  isPressed?: boolean;
  mark?: DayMark;
}

export interface MonthGridProps {
  month: Month;
  /** One day, or a range built with `extendRange`. */
  selected?: Day | DayRange;
  minDay?: Day;
  maxDay?: Day;
  isDayDisabled?: (day: Day) => boolean;
  /** Drawn as a dot under the number. */
  marks?: Record<Day, DayMark>;
  /** Default: the device's. Pass it where the day is another time zone's. */
  today?: Day;
  /** Replaces a day's look; the grid keeps its press. Screen readers speak the date, then the cell's own text. */
  renderDay?: (state: DayState) => ReactNode;
  onDayPress?: (day: Day) => void;
}

export const DAY_HEIGHT = 44;

const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
/** Seven columns can't widen, so their text grows only this far. */
const MAX_TEXT_SCALE = 1.3;

const spokenName = ({ day, isToday, mark }: DayState) =>
  [formatFullDay(day), isToday && 'today', mark?.label].filter(Boolean).join(', ');

/** The days of one month. `Calendar` adds paging; a list of months can stack these. */
export function MonthGrid({
  month,
  selected,
  minDay,
  maxDay,
  isDayDisabled,
  marks,
  today,
  renderDay,
  onDayPress,
}: MonthGridProps) {
  const styles = useThemedStyles(sheet);
  const { start, end }: DayRange = typeof selected === 'string' ? { start: selected } : (selected ?? {});
  const currentDay = today ?? toWallClock(new Date()).day;

  function cell(day: Day) {
    const state: DayState = {
      day,
      dayOfMonth: Number(day.slice(8)),
      isSelected: day === start || day === end,
      isInRange: Boolean(start && end && start !== end && day >= start && day <= end),
      isDisabled: Boolean((minDay && day < minDay) || (maxDay && day > maxDay) || isDayDisabled?.(day)),
      isToday: day === currentDay,
      mark: marks?.[day],
    };
    return (
      <PressTarget
        key={day}
        accessibilityLabel={renderDay ? undefined : spokenName(state)}
        // A state and no part of the name: a screen reader then says it as soon as the day is chosen.
        aria-pressed={state.isSelected || state.isInRange || undefined}
        isDisabled={state.isDisabled}
        onPress={onDayPress && (() => onDayPress(day))}
        style={styles.cell}
        pressedStyle={styles.pressed}
      >
        {(isPressed) => (
          <>
            {state.isInRange && (
              <View style={[styles.band, day === start && styles.bandStart, day === end && styles.bandEnd]} />
            )}
            {renderDay && <Label.Xs style={styles.spokenOnly}>{spokenName(state)}</Label.Xs>}
            {renderDay ? renderDay({ ...state, isPressed }) : <DayCell {...state} />}
          </>
        )}
      </PressTarget>
    );
  }

  return (
    <View>
      <View aria-hidden style={styles.week}>
        {WEEKDAYS.map((name) => (
          <Label.Xs
            key={name}
            color="element/foreground/content/on-surface-alternate"
            maxFontSizeMultiplier={MAX_TEXT_SCALE}
            style={styles.weekday}
          >
            {name}
          </Label.Xs>
        ))}
      </View>
      {weeksOf(month).map((week) => (
        <View key={week.find(Boolean)} style={styles.week}>
          {week.map((day, weekday) => (day ? cell(day) : <View key={WEEKDAYS[weekday]} style={styles.cell} />))}
        </View>
      ))}
    </View>
  );
}

/** The standard look of a day, for a `renderDay` that only changes some days. */
export function DayCell({ dayOfMonth, isSelected, isDisabled, isToday, mark }: DayState) {
  const styles = useThemedStyles(sheet);
  const { color } = useZelkTheme().newTheme;
  const ink = isSelected ? 'action/foreground/content/on-primary' : 'element/foreground/content/on-surface';
  const dotColor = color[isSelected ? ink : (mark?.color ?? 'visual/accent/accent-primary')];
  return (
    <View style={[styles.day, isToday && styles.today, isSelected && styles.selected, isDisabled && styles.disabled]}>
      <Label.Md color={ink} maxFontSizeMultiplier={MAX_TEXT_SCALE}>
        {dayOfMonth}
      </Label.Md>
      {mark && <View style={[styles.dot, { backgroundColor: dotColor }]} />}
    </View>
  );
}

const sheet = createThemedStyleSheet({
  week: { flexDirection: 'row' },
  weekday: { flex: 1, textAlign: 'center', paddingVertical: 8 },
  cell: { flex: 1, minHeight: DAY_HEIGHT, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  spokenOnly: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
  pressed: { opacity: 0.6 },
  band: {
    position: 'absolute',
    top: 2,
    bottom: 2,
    left: 0,
    right: 0,
    backgroundColor: 'theme:element/background/container-high',
  },
  bandStart: { left: '50%' },
  bandEnd: { right: '50%' },
  day: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  today: { borderWidth: 1, borderColor: 'theme:element/foreground/contour/outline' },
  selected: { borderWidth: 0, backgroundColor: 'theme:action/background/primary' },
  disabled: { opacity: 0.3 },
  dot: { position: 'absolute', bottom: 4, width: 5, height: 5, borderRadius: 3 },
});
