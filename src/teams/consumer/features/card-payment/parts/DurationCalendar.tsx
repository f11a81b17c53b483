import { useClock } from '@core/services/time/use-time';
import { Calendar } from '@kit/calendar/Calendar';
import { DayCell, type DayState } from '@kit/calendar/MonthGrid';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';
import { paymentToday } from '../rules';

interface Props {
  /** All days are YYYY-MM-DD. */
  selected: string;
  minDay: string;
  maxDay: string;
  dueDate?: string;
  onSelect: (day: string) => void;
}

const DayComponent = (day: DayState) => (
  <Box aria-hidden alignItems="center" style={styles.day}>
    <DayCell {...day} mark={undefined} />
    {day.mark && <Secondary.Xs maxFontSizeMultiplier={1.2}>Due</Secondary.Xs>}
  </Box>
);

/** The days on which a card payment can be made, with the bill's due date labeled. */
export const DurationCalendar = ({ dueDate, onSelect, ...days }: Props) => (
  <Calendar
    {...days}
    today={useClock(paymentToday)}
    marks={dueDate ? { [dueDate]: { label: 'payment due' } } : undefined}
    renderDay={(day) => <DayComponent {...day} />}
    onDayPress={onSelect}
  />
);

const styles = StyleSheet.create({ day: { flexGrow: 1, paddingTop: 2 } });
