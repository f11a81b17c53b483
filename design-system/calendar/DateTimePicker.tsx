/*
 * Lets a member choose a date, a time or both, inline or in a dialog that reports a result. Each
 * entry point looks in `systemPicker` for the platform's own control and otherwise uses one drawn
 * from `Calendar` and `TimeColumns`. Dates pass through `constrain` on the way in and on the way
 * out, so what is shown and what is reported obey the same rules. The drawn picker keeps no state:
 * a press replaces the day or the minutes, and the new value has to come back as a prop. The sheet
 * holds a draft until "Done".
 */
import { systemPicker } from '@platform/date-time-picker';
import type { DateTimeOptions, DateTimeResult } from '@platform/date-time-picker/types';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../controls/buttons/Button';
import { useScreenInFront } from '../sheets/core/use-screen-in-front';
import { NestedScroll } from '../sheets/NestedScroll';
import { SheetDialog } from '../sheets/SheetDialog';
import { useZelkTheme } from '../theme/ThemeProvider';
import { LAYOUT } from '../tokens/sizes';
import { Heading } from '../typography/families';
import { Calendar } from './Calendar';
import { TimeColumns } from './TimeColumns';
import { constrain, fromWallClock, toWallClock, type WallClock } from './wall-clock';

export interface DateTimePickerProps extends DateTimeOptions {
  /** Always within the bounds and on the minute step. Start from `constrain(value, …)` to hold what is shown. */
  onChange: (date: Date) => void;
}

/** The picker as part of a page or sheet: the system's on iOS, ours elsewhere. */
export function DateTimePicker({ onChange, ...options }: DateTimePickerProps) {
  const theme = useZelkTheme();
  // With a step of 15, a `value` of 10:08 is shown as 10:15. The caller isn't told, so its own
  // state stays at 10:08 until a change.
  const picker = {
    ...options,
    value: constrain(options.value, options),
    // A new day keeps the old time, which may then break a bound: with a minimum of May 5, 10:00,
    // moving from May 6, 09:00 to May 5 must give 10:00.
    onChange: (date: Date) => onChange(constrain(date, options)),
  };
  if (!systemPicker.Inline) return <DrawnPicker {...picker} />;
  const accentColor = theme.newTheme.color['visual/accent/accent-primary'];
  return (
    <NestedScroll>
      <systemPicker.Inline {...picker} colorMode={theme.type} accentColor={accentColor} />
    </NestedScroll>
  );
}

function DrawnPicker({
  mode,
  value,
  minimumDate,
  maximumDate,
  minuteStep = 1,
  timeZone,
  onChange,
}: DateTimePickerProps) {
  const clock = toWallClock(value, timeZone);
  // Bounds are snapped like values, so that no row is offered that `constrain` would move away
  // from. With a step of 15, a minimum of 10:50 becomes 11:00, and one of 23:50 moves `minDay` to
  // the next day.
  const onStep = (bound?: Date) =>
    bound && toWallClock(constrain(bound, { mode, minimumDate, maximumDate, minuteStep, timeZone }), timeZone);
  const [min, max] = [onStep(minimumDate), onStep(maximumDate)];
  const change = (part: Partial<WallClock>) => onChange(fromWallClock({ ...clock, ...part }, timeZone));

  // A bound limits the minutes on its own day only; on other days the columns run from 0 to 1440.
  return (
    <View style={styles.picker}>
      {mode !== 'time' && (
        <Calendar
          selected={clock.day}
          minDay={min?.day}
          maxDay={max?.day}
          today={toWallClock(new Date(), timeZone).day}
          onDayPress={(day) => change({ day })}
        />
      )}
      {mode !== 'date' && (
        <TimeColumns
          minutes={clock.minutes}
          earliest={min?.day === clock.day ? min.minutes : 0}
          latest={max?.day === clock.day ? max.minutes : 24 * 60}
          step={minuteStep}
          visibleRows={mode === 'time' ? 4.5 : 3.5}
          onChange={(minutes) => change({ minutes })}
        />
      )}
    </View>
  );
}

export interface DateTimePickerDialogProps extends DateTimeOptions {
  isOpen: boolean;
  /**
   * Shown by the sheet only; the system's dialog doesn't get it.
   */
  title: string;
  /** Called once for each opening; set `isOpen` to false in it. */
  onResult: (result: DateTimeResult) => void;
}

/** Holds the choice until the member confirms it: the system's dialog on Android, a sheet elsewhere. */
export const DateTimePickerDialog = (props: DateTimePickerDialogProps) =>
  systemPicker.openDialog ? <SystemDialog {...props} /> : <SheetPicker {...props} />;

function SystemDialog({ isOpen, title: _title, onResult, ...options }: DateTimePickerDialogProps) {
  // An effect event reads the props of the latest render without being a dependency, so a new
  // `options` object doesn't close and reopen the dialog.
  const open = useEffectEvent(async (signal: AbortSignal) => {
    const result = await systemPicker.openDialog?.({ ...options, value: constrain(options.value, options) }, signal);
    // An abort must stay silent: reported as a result, it would make the parent set `isOpen` to
    // false, and the dialog couldn't come back with its screen.
    if (!result || signal.aborted) return;
    // Android's time dialog ignores bounds.
    onResult(result.type === 'set' ? { type: 'set', date: constrain(result.date, options) } : result);
  });

  // The system draws it above all screens, also one that a notification opens. It comes back with its own.
  const isShown = useScreenInFront() && isOpen;
  useEffect(() => {
    if (!isShown) return;
    const showing = new AbortController();
    void open(showing.signal);
    return () => showing.abort();
  }, [isShown]);
  return null;
}

function SheetPicker({ isOpen, title, onResult, ...options }: DateTimePickerDialogProps) {
  const [draft, setDraft] = useState<Date>();
  const [wasOpen, setWasOpen] = useState(isOpen);
  // Resetting during render means the sheet never paints the last opening's draft. Closing leaves
  // the draft alone, so the choice doesn't jump back while the sheet goes away.
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) setDraft(undefined);
  }

  const value = draft ?? options.value;
  const dismiss = () => onResult({ type: 'dismissed' });
  // Without a draft this is the caller's raw value, so it is constrained here to match what the
  // picker showed.
  const confirm = () => onResult({ type: 'set', date: constrain(value, options) });
  const actions = (
    <View style={styles.actions}>
      <Button content="Cancel" color="secondary" size="large" style={styles.action} onPress={dismiss} />
      <Button content="Done" size="large" style={styles.action} onPress={confirm} />
    </View>
  );
  return (
    <SheetDialog show={isOpen} close={dismiss} accessibilityLabel={title} actionRails={actions}>
      <View style={styles.dialog}>
        <Heading.Sm style={styles.title}>{title}</Heading.Sm>
        <DateTimePicker {...options} value={value} onChange={setDraft} />
      </View>
    </SheetDialog>
  );
}

const styles = StyleSheet.create({
  picker: { gap: 12 },
  dialog: { gap: 16, paddingTop: 20 },
  title: { paddingHorizontal: 6 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 12,
    paddingTop: 8,
    paddingHorizontal: LAYOUT.body['margin-standard'],
    paddingBottom: 20,
  },
  action: { flexGrow: 1 },
});
