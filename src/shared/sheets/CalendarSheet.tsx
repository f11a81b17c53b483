import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Calendar, type CalendarProps } from '@kit/calendar/Calendar';
import { DayCell, type DayState } from '@kit/calendar/MonthGrid';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { useIsWidestText } from '@kit/typography/larger-text';
import { type Ref, useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { SheetCloseToolBar } from './SheetCloseToolBar';
import { type DateMark, useDateRange } from './use-date-range';

interface Props extends Pick<CalendarProps, 'minDay' | 'maxDay' | 'isDayDisabled' | 'today' | 'initialMonth'> {
  ref: Ref<SheetHandle>;
  /** A single day is reported at once, and the caller closes the sheet. A range is reported on Done. */
  selectionType: 'single' | 'range';
  startDate?: string;
  endDate?: string;
  startDateLabel?: string;
  endDateLabel?: string;
  allowSameDayRange?: boolean;
  onSelectStartDate: (day: string) => void;
  onSelectEndDate?: (day: string) => void;
  closeCalendar: () => void;
}

const formatDay = (day: string) => formatCalendarDate(day, 'MMM D, YYYY');

function DateDisplay({ label, day, align }: { label: string; day?: string; align: 'flex-start' | 'flex-end' }) {
  return (
    <Box flex={1} alignItems={align}>
      <Secondary.Xs>{label}</Secondary.Xs>
      <Strong.Sm aria-disabled={!day} style={[align === 'flex-end' && styles.atEnd, !day && styles.unset]}>
        {day ? formatDay(day) : '—'}
      </Strong.Sm>
    </Box>
  );
}

function MarkedDay({ state, mark }: { state: DayState; mark?: DateMark }) {
  // The ends of the period are drawn by the grid, as filled circles.
  const isInside = mark && !mark.startingDay && !mark.endingDay;
  return (
    <Box aria-hidden bg={isInside ? mark.color : undefined} style={styles.day}>
      <DayCell {...state} />
    </Box>
  );
}

export function CalendarSheet({
  ref,
  selectionType,
  startDate,
  endDate,
  startDateLabel = 'Start date',
  endDateLabel = 'End date',
  allowSameDayRange,
  onSelectStartDate,
  onSelectEndDate,
  closeCalendar,
  ...bounds
}: Props) {
  const range = useDateRange({ markerColor: 'element/background/container-high', allowSameDayRange });
  const { selectedStartDate: start, selectedEndDate: end } = range;
  const isSingle = selectionType === 'single';
  const hasColumns = !useIsWidestText();
  // Whoever has chosen one day so far opens the sheet again to choose the last one.
  const chosenEnd = endDate === startDate ? undefined : endDate;
  const restore = () => range.setRange({ newStartDate: startDate, newEndDate: chosenEnd });
  const followCaller = useEffectEvent((newStartDate?: string, newEndDate?: string) =>
    range.setRange({ newStartDate, newEndDate }),
  );
  useEffect(() => followCaller(startDate, chosenEnd), [startDate, chosenEnd]);

  // Where a range may be one day long, choosing that day once is enough, but not in place of a longer one.
  const lastDay = end ?? (allowSameDayRange && !chosenEnd ? start : undefined);
  function confirm() {
    if (!start || !lastDay) return;
    onSelectStartDate(start);
    onSelectEndDate?.(lastDay);
    closeCalendar();
  }

  const actions = (
    <Box p="padding-3xl" borderColor="element/foreground/contour/divider" style={styles.actions}>
      <ButtonRow>
        <Button content="Clear" color="secondary" size="large" behavior="fill" onPress={() => range.setRange({})} />
        <Button
          content="Done"
          size="large"
          behavior="fill"
          offReason={!lastDay && (start ? 'Choose the last day' : 'Choose a day')}
          onPress={confirm}
        />
      </ButtonRow>
    </Box>
  );
  const title = isSingle ? 'Choose a date' : 'Choose your dates';
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel={title}
      head={<SheetCloseToolBar title={title} onClose={closeCalendar} />}
      actionRails={isSingle ? undefined : actions}
      onClosed={restore}
    >
      <Box gap="between-lg">
        <Box {...liveRegion} flexDirection={hasColumns ? 'row' : 'column'} columnGap="between-sm">
          <DateDisplay label={startDateLabel} day={start} align="flex-start" />
          {!isSingle && <DateDisplay label={endDateLabel} day={end} align={hasColumns ? 'flex-end' : 'flex-start'} />}
          {/* A press may begin the range, end it or take back a day. */}
          <Announcement>
            {start && `${startDateLabel} ${formatDay(start)}`} {end && `${endDateLabel} ${formatDay(end)}`}
          </Announcement>
        </Box>
        <Calendar
          {...bounds}
          selected={{ start, end }}
          renderDay={(state) => <MarkedDay state={state} mark={range.markedDates[state.day]} />}
          onDayPress={isSingle ? onSelectStartDate : range.onDayPress}
        />
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  atEnd: { textAlign: 'right' },
  unset: { opacity: 0.5 },
  day: { alignSelf: 'stretch', alignItems: 'center' },
  actions: { borderTopWidth: StyleSheet.hairlineWidth },
});
