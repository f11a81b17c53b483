import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Calendar } from '@kit/calendar/Calendar';
import { LinkRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { View } from 'react-native';
import { useReturnToRow } from './use-return-to-row';

interface Props {
  label: string;
  day?: string;
  /** Where the calendar opens while no day is chosen. */
  near?: string;
  onChange: (day: string) => void;
}

/** A row that unfolds a calendar. Past days can't be chosen. */
export function DayField({ label, day, near, onChange }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const today = useToday();
  const row = useReturnToRow(isOpen);
  return (
    <Box>
      <View ref={row} collapsable={false}>
        <LinkRow
          icon="calendar-blank-regular"
          title={label}
          note={day ? formatCalendarDate(day, 'MMM D, YYYY') : 'Choose a date'}
          aria-expanded={isOpen}
          onPress={() => setIsOpen(!isOpen)}
        />
      </View>
      {isOpen && (
        <Calendar
          selected={day}
          minDay={today}
          initialMonth={(day || near || today).slice(0, 7)}
          onDayPress={(chosen) => {
            onChange(chosen);
            setIsOpen(false);
          }}
        />
      )}
    </Box>
  );
}
