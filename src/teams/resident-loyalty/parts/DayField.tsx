import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Calendar } from '@kit/calendar/Calendar';
import { LinkRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';

interface Props {
  label: string;
  day?: string;
  minDay?: string;
  onChange: (day: string) => void;
}

/** A row that unfolds a calendar. Past days can't be chosen. */
export function DayField({ label, day, minDay, onChange }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const today = useToday();
  const firstDay = minDay || today;
  return (
    <Box>
      <LinkRow
        icon="calendar-blank-regular"
        title={label}
        note={day ? formatCalendarDate(day, 'MMM D, YYYY') : 'Choose a date'}
        onPress={() => setIsOpen(!isOpen)}
      />
      {isOpen && (
        <Calendar
          selected={day}
          minDay={firstDay}
          initialMonth={(day || firstDay).slice(0, 7)}
          onDayPress={(chosen) => {
            onChange(chosen);
            setIsOpen(false);
          }}
        />
      )}
    </Box>
  );
}
