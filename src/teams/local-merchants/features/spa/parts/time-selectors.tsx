import type { SpaPractitioner, SpaTime } from '@core/features/spa/types';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { formatClockTime } from '@core/services/time/date-pattern';
import { Calendar } from '@kit/calendar/Calendar';
import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { SelectBox } from '@kit/controls/selects/SelectBox';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';

interface DateProps {
  today: CalendarDate;
  selected?: CalendarDate;
  /** Undefined while they load. */
  availableDates?: readonly CalendarDate[];
  onSelect: (date: CalendarDate) => void;
  /** "2027-01" */
  onMonthChange: (month: string) => void;
}

export const ServiceDatePicker = ({ today, selected, availableDates, onSelect, onMonthChange }: DateProps) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Calendar
      today={today}
      minDay={today}
      selected={selected}
      isDayDisabled={(day) => !availableDates?.includes(day as CalendarDate)}
      onDayPress={(day) => onSelect(day as CalendarDate)}
      onMonthChange={onMonthChange}
    />
  </Card>
);

const ANY = '';

interface PractitionerProps {
  practitioners: readonly SpaPractitioner[];
  selectedId?: string;
  /** Undefined for any practitioner. */
  onSelect: (practitioner: SpaPractitioner | undefined) => void;
}

export function PractitionerSelector({ practitioners, selectedId, onSelect }: PractitionerProps) {
  const option = { variant: 'select-check', pattern: 'right' } as const;
  return (
    <SelectBox
      variant="stacked"
      label="Practitioner"
      placeholder="Any practitioner"
      menuColor="secondary"
      value={selectedId}
      data={[
        ...(selectedId ? [{ ...option, id: ANY, label: 'Any practitioner' }] : []),
        ...practitioners.map(({ id, name }) => ({ ...option, id, label: name })),
      ]}
      onValueChange={(id) => {
        const practitioner = practitioners.find((each) => each.id === id);
        if (practitioner || id === ANY) onSelect(practitioner);
      }}
    />
  );
}

interface TimeProps {
  times: readonly SpaTime[];
  selected?: SpaTime;
  onSelect: (time: SpaTime) => void;
}

export const ServiceTimeSelector = ({ times, selected, onSelect }: TimeProps) => (
  <Box role="group" aria-label="Time" flexDirection="row" flexWrap="wrap" gap="between-sm">
    {times.map((time) => (
      <ChipSelection
        key={time}
        content={formatClockTime(time)}
        isSelected={time === selected}
        onPress={() => onSelect(time)}
      />
    ))}
  </Box>
);
