/*
 * Shows a day of the month as a row and opens a sheet with a grid of days to change it. The choice
 * travels as text: `selectedDay` is parsed on each render and decides both the row's wording and
 * the checked cell, and a press sends the new day up as a string. Nothing is stored here, so the
 * mark moves only when the parent passes the new day back. "Done" just closes the sheet, because
 * each press has already been reported.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../controls/buttons/Button';
import { PressTarget } from '../controls/press/PressTarget';
import { Icon } from '../icons/Icon';
import { SECONDARY_COLOR } from '../screen/text';
import type { SheetHandle } from '../sheets/core/types';
import { SheetPartial } from '../sheets/SheetPartial';
import { Box, type BoxProps } from '../styles/Box';
import { Heading, Label } from '../typography/families';

const ALL_DAYS = Array.from({ length: 31 }, (_, index) => index + 1);

/**
 * `satisfies` checks the looks against `BoxProps` but keeps their keys literal, which gives
 * `variant` its exact type.
 */
const ROW_LOOKS = {
  default: { bg: 'element/background/container' },
  rentReporting: { borderWidth: 'stroke-xs', borderColor: 'element/foreground/contour/outline-alternate' },
  checkAutoPay: { bg: 'element/background/container-high' },
} satisfies Record<string, BoxProps>;

/**
 * Lists only the exceptions to "th". 11, 12 and 13 are left out on purpose of the lookup: 12 gives
 * "12th", while 22 gives "22nd".
 */
const SUFFIXES: Record<number, string> = { 1: 'st', 2: 'nd', 3: 'rd', 21: 'st', 22: 'nd', 23: 'rd', 31: 'st' };
const ordinal = (day: number) => `${day}${SUFFIXES[day] ?? 'th'}`;

interface Props {
  /** "1" to "31"; empty before a day is chosen. */
  selectedDay: string;
  /**
   * Runs on every press of a day, also the one already chosen, and while the sheet is still open.
   */
  onChangeDay: (day: string) => void;
  variant?: keyof typeof ROW_LOOKS;
  /** Titles the picker and names the row for screen readers. */
  label?: string;
  /** The days on offer; all by default. */
  days?: number[];
}

/** A row that shows a day of the month and opens a picker for it. */
export function DaySelector({
  selectedDay,
  onChangeDay,
  variant = 'default',
  label = 'Day of the month',
  days = ALL_DAYS,
}: Props) {
  const sheet = useRef<SheetHandle>(null);
  // Empty text parses to NaN. That is falsy, so the row asks for a day, and it equals no number,
  // so no cell is checked.
  const selected = Number.parseInt(selectedDay, 10);
  const text = selected ? `${ordinal(selected)} of each month` : 'Choose a day';
  return (
    <>
      <PressTarget role="button" aria-label={`${label}, ${text}`} onPress={() => sheet.current?.open()}>
        <Box {...ROW_LOOKS[variant]} radius="radius-lg" px="padding-3xl" py="padding-lg" style={styles.row}>
          <Icon token="calendar-blank-regular" size="content-sm" />
          <Label.Lg style={styles.text}>{text}</Label.Lg>
          <Icon token="caret-down-regular" size="content-xs-h" color={SECONDARY_COLOR} />
        </Box>
      </PressTarget>
      <SheetPartial ref={sheet} accessibilityLabel={label}>
        <Box gap="between-lg">
          <Heading.Md>{label}</Heading.Md>
          <View role="radiogroup" aria-label={label} style={styles.grid}>
            {days.map((day) => (
              <PressTarget
                key={day}
                role="radio"
                aria-checked={day === selected}
                aria-label={ordinal(day)}
                onPress={() => onChangeDay(String(day))}
                style={styles.cell}
              >
                <Box
                  radius="radius-max"
                  bg={day === selected ? 'action/background/primary' : undefined}
                  style={styles.day}
                >
                  <Label.Lg
                    tabular
                    maxFontSizeMultiplier={1.5}
                    color={day === selected ? 'action/foreground/content/on-primary' : undefined}
                  >
                    {day}
                  </Label.Lg>
                </Box>
              </PressTarget>
            ))}
          </View>
          <Button content="Done" size="large" behavior="fill" onPress={() => sheet.current?.close()} />
        </Box>
      </SheetPartial>
    </>
  );
}

/**
 * Seven cells of 14.28% take 99.96% of the width, just short of full, so rounding doesn't push the
 * seventh to the next row. The cell, not the smaller circle in it, takes the press.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56 },
  text: { flexGrow: 1, flexShrink: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '14.28%', height: 48, alignItems: 'center', justifyContent: 'center' },
  day: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
});
