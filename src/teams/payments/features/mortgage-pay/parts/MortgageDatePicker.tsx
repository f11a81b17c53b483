/*
 * Shows the calendar from which a member picks the day of a mortgage payment or of autopay. The
 * picker turns the balance and the date rules into one set of props shared by the days, and
 * `CustomDay` works out the status, label and colors of its own day from them. `Calendar` deals in
 * calendar-day strings, whereas the rules and `onChange` use `Date`, so days are converted on the
 * way in and on the way out.
 */
import {
  type DateRules,
  type DayQuestion,
  LAST_AUTOPAY_DAY,
  useMortgageDateStatus,
  validateMortgageDate,
} from '@core/features/mortgage/dates';
import { toEasternDay, useTodayInET } from '@core/features/mortgage/eastern-time';
import type { MortgageLoanBalance } from '@core/features/mortgage/types';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { Calendar } from '@kit/calendar/Calendar';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { StyleSheet, View } from 'react-native';
import { getDateCellLabel, getDateCellStyles, getDateCellTextColor, UNAVAILABLE } from '../date-cell';

/** Seven columns can't widen. */
const MAX_TEXT_SCALE = 1.2;
/**
 * Used for both the calendar's rows and the cell style, which have to agree. After 4 of padding,
 * the 32 circle and a gap of 2, there are 18 left for the label.
 */
const DAY_HEIGHT = 56;

interface CustomDayProps extends DayQuestion {
  isSelectedDateInvalid: boolean;
  isPressed?: boolean;
}

/**
 * What remains in `question` is passed whole to the status hook, so a new field of `DayQuestion`
 * reaches it without a change here.
 */
function CustomDay({ isSelectedDateInvalid, isPressed, ...question }: CustomDayProps) {
  const { color } = useZelkTheme().newTheme;
  const cell = { ...useMortgageDateStatus(question), isAutopay: question.isAutopay, isSelectedDateInvalid, isPressed };
  const label = getDateCellLabel(cell);
  // That color vanishes on a light page and is the brightest on a dark one, so these days are dimmed or struck out.
  const textColor = getDateCellTextColor(cell);
  // `UNAVAILABLE` serves as a marker here: it is compared, then replaced by the secondary color,
  // and never drawn itself.
  const isUnavailable = textColor === UNAVAILABLE;
  // A day that the calendar disables is dimmed. One that is unavailable for another reason keeps
  // its strength and is struck through, so the two can be told apart.
  const mark = cell.isDisabled ? styles.dimmed : styles.struck;
  return (
    <View style={styles.cell}>
      <View aria-hidden style={[styles.circle, getDateCellStyles(cell, color)]}>
        <Label.Md
          color={isUnavailable ? SECONDARY_COLOR : textColor}
          maxFontSizeMultiplier={MAX_TEXT_SCALE}
          style={[styles.number, isUnavailable && mark]}
        >
          {question.day.getDate()}
        </Label.Md>
      </View>
      {cell.isBlockedByRestrictions && <Label.Xs style={styles.spokenOnly}>unavailable</Label.Xs>}
      {label && (
        <Label.Xs color={label.color} maxFontSizeMultiplier={MAX_TEXT_SCALE} style={styles.label}>
          {label.text}
        </Label.Xs>
      )}
    </View>
  );
}

export interface DatePickerProps {
  balance: MortgageLoanBalance;
  rules: DateRules;
  minDate: Date;
  /** How far the calendar pages, when that is past the last selectable day. */
  displayMaxDate?: Date;
  date?: Date;
  onChange: (date: Date) => void;
}

export function MortgageDatePicker({ balance, rules, minDate, displayMaxDate, date, onChange }: DatePickerProps) {
  const { isAutopay, maxSelectableDate } = rules;
  // With a later `displayMaxDate` the member can page on and see the days past the last selectable
  // one, but `isDayDisabled` keeps those from being chosen.
  const lastShown = displayMaxDate ?? maxSelectableDate;
  // Stays undefined when the rules set no last day, and then no day is disabled for being too
  // late.
  const lastSelectable = maxSelectableDate && toCalendarDate(maxSelectableDate);
  // Worked out once for the whole calendar. Whether the selected date is invalid concerns every
  // cell, not just the selected one, so it is passed along with the rest.
  const shared = {
    ...rules,
    dueDate: balance.dueDate ? toEasternDay(balance.dueDate) : undefined,
    // Autopay always runs within the grace period.
    lateDate: balance.lateDate && !isAutopay ? toEasternDay(balance.lateDate) : undefined,
    selectedPaymentDate: date,
    isSelectedDateInvalid: !validateMortgageDate({ ...rules, date }).isValid,
  };
  // Days are strings with the year first, so `slice(8)` of '2027-04-25' gives 25 for the autopay
  // limit, and a plain `>` between two strings follows the order of time.
  return (
    <Calendar
      dayHeight={DAY_HEIGHT}
      today={toCalendarDate(useTodayInET())}
      selected={date && toCalendarDate(date)}
      minDay={toCalendarDate(minDate)}
      maxDay={lastShown && toCalendarDate(lastShown)}
      isDayDisabled={(day) =>
        (isAutopay && Number(day.slice(8)) > LAST_AUTOPAY_DAY) || (lastSelectable !== undefined && day > lastSelectable)
      }
      renderDay={({ day, isDisabled, isPressed }) => (
        <CustomDay {...shared} day={toEasternDay(day)} disabled={isDisabled} isPressed={isPressed} />
      )}
      onDayPress={(day) => onChange(toEasternDay(day))}
    />
  );
}

/**
 * `spokenOnly` is positioned absolutely so that the hidden word takes no room in the cell. Both
 * font sizes are adjusted with the same cap that limits scaling in the cells.
 */
const styles = StyleSheet.create({
  cell: { height: DAY_HEIGHT, alignItems: 'center', paddingTop: 4, gap: 2 },
  circle: { width: 32, height: 32, borderRadius: 16, borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
  spokenOnly: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
  dimmed: { opacity: 0.35 },
  struck: { textDecorationLine: 'line-through' },
  number: { fontSize: getAdjustedFontSize(16, MAX_TEXT_SCALE) },
  label: { fontSize: getAdjustedFontSize(12, MAX_TEXT_SCALE) },
});
