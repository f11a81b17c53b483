import { Calendar } from '@kit/calendar/Calendar';
import type { StyleProp, ViewStyle } from 'react-native';

/** By day, as YYYY-MM-DD. */
export type CalendarMarking = Readonly<Record<string, { disabled?: boolean; disableTouchEvent?: boolean }>>;

interface Props {
  /** Marked in the month. Default: the device's. */
  today?: string;
  selectedDate?: string;
  /** A day of the month that is shown first. */
  current?: string;
  minDate?: string;
  maxDate?: string;
  disabledDatesMarking?: CalendarMarking;
  onDayPress: (day: string) => void;
  /** Gets the new month as YYYY-MM. */
  onMonthChange?: (month: string) => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A month of days to choose from. The chosen day stays pressable, whatever the markings say. */
export const SharedCalendar = ({ selectedDate, current, disabledDatesMarking = {}, ...props }: Props) => (
  <Calendar
    today={props.today}
    selected={selectedDate}
    initialMonth={current?.slice(0, 7)}
    minDay={props.minDate}
    maxDay={props.maxDate}
    isDayDisabled={(day) => {
      const { disabled, disableTouchEvent } = disabledDatesMarking[day] ?? {};
      return day !== selectedDate && Boolean(disabled || disableTouchEvent);
    }}
    onDayPress={props.onDayPress}
    onMonthChange={props.onMonthChange}
    style={props.containerStyle}
  />
);
