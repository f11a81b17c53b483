/*
 * Shows the date and time picker as a dialog and inline, both bound to Chicago time and the same
 * limits. Three buttons share one dialog and one value: a button picks the mode, then the dialog
 * opens with it.
 */
import type { DateTimeOptions } from '@platform/date-time-picker/types';
import { useState } from 'react';
import { DateTimePicker, DateTimePickerDialog } from '../../calendar/DateTimePicker';
import { Button } from '../../controls/buttons/Button';
import { Surface } from '../controls/Surface';
import { Specimen } from '../frame/Specimen';
import { Actions, Outcome } from './parts';

/**
 * The limits carry different offsets because daylight saving time starts in Chicago between them.
 * Each names an exact instant, whatever zone the device is in.
 */
const RULES = {
  timeZone: 'America/Chicago',
  minimumDate: new Date('2027-03-09T09:20:00-06:00'),
  maximumDate: new Date('2027-04-08T18:00:00-05:00'),
  minuteStep: 15,
} as const;
const START = new Date('2027-03-12T07:30:00-06:00');
const TITLES = { date: 'Pickup date', time: 'Pickup time', datetime: 'Date and time' };

/**
 * Formats in the pickers' zone and not the device's, so the text matches what was picked.
 */
const describe = (date: Date) =>
  date.toLocaleString('en-US', { dateStyle: 'medium', timeStyle: 'short', timeZone: RULES.timeZone });

export default function DateTimePage() {
  const [pickup, setPickup] = useState(START);
  const [arrival, setArrival] = useState(START);
  const [mode, setMode] = useState<DateTimeOptions['mode']>('date');
  const [isOpen, setOpen] = useState(false);

  function open(next: DateTimeOptions['mode']) {
    setMode(next);
    setOpen(true);
  }

  // The inline picker sets minuteStep after the spread, so its 5 wins over the shared 15.
  return (
    <>
      <Specimen title="In a dialog: Chicago time, steps of 15 minutes">
        <Surface>
          <Actions>
            {(['date', 'time', 'datetime'] as const).map((each) => (
              <Button key={each} content={TITLES[each]} color="secondary" onPress={() => open(each)} />
            ))}
          </Actions>
          <Outcome>{`Pickup: ${describe(pickup)}`}</Outcome>
        </Surface>
        <DateTimePickerDialog
          {...RULES}
          isOpen={isOpen}
          title={TITLES[mode]}
          mode={mode}
          value={pickup}
          onResult={(result) => {
            setOpen(false);
            // Any result closes the dialog, but only 'set' changes the pickup; otherwise the
            // earlier value stands.
            if (result.type === 'set') setPickup(result.date);
          }}
        />
      </Specimen>
      <Specimen title="Inline">
        <Surface>
          <DateTimePicker {...RULES} mode="datetime" minuteStep={5} value={arrival} onChange={setArrival} />
          <Outcome>{`Arrival: ${describe(arrival)}`}</Outcome>
        </Surface>
      </Specimen>
    </>
  );
}
