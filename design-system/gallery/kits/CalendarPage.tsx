/*
 * Demonstrates the calendar in three uses: a single day with limits, a range, and cells drawn by
 * the caller. Days travel as 'YYYY-MM-DD' strings, and each calendar reports a press to its own
 * piece of state here, which returns to it as the selection.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Calendar } from '../../calendar/Calendar';
import { type DayRange, extendRange, formatFullDay } from '../../calendar/days';
import { DayCell, type DayState } from '../../calendar/MonthGrid';
import { Label } from '../../typography/families';
import { Surface } from '../controls/Surface';
import { Specimen } from '../frame/Specimen';
import { Outcome } from './parts';

const TODAY = '2027-03-09';
const MARKS = {
  '2027-03-15': { label: 'Autopay' },
  '2027-03-31': { label: 'Rent due', color: 'visual/accent/accent-warning' },
} as const;

/**
 * A date-only string is parsed as midnight UTC, so it must be formatted in UTC too. In an American
 * time zone '2027-03-18' would otherwise print as Mar 17.
 */
const shortDay = (day = TODAY) =>
  new Date(day).toLocaleDateString('en-US', { month: 'short', day: 'numeric', timeZone: 'UTC' });

/**
 * Sunday is 0 and Saturday is 6, the only weekday numbers that 6 divides: 2027-03-13 gives 6 and
 * is disabled.
 */
const isWeekend = (day: string) => new Date(day).getUTCDay() % 6 === 0;

/**
 * Fares are made up from the day of the month and stay between $119 and $208; the 10th gives 370 %
 * 90 = 10, so $129. A disabled day gets a blank in place of a price, so its cell keeps the same
 * height.
 */
const dayWithFare = (state: DayState) => (
  <View style={{ alignItems: 'center', paddingBottom: 6 }}>
    <DayCell {...state} />
    <Label.Xs color="element/foreground/content/on-surface-alternate" maxFontSizeMultiplier={1.2}>
      {state.isDisabled ? ' ' : `$${119 + ((state.dayOfMonth * 37) % 90)}`}
    </Label.Xs>
  </View>
);

export default function CalendarPage() {
  const [paymentDay, setPaymentDay] = useState('2027-03-11');
  const [stay, setStay] = useState<DayRange>({ start: '2027-03-18', end: '2027-03-23' });
  const [flightDay, setFlightDay] = useState<string>();
  const bounds = { today: TODAY, minDay: TODAY, maxDay: '2027-04-20' };
  return (
    <>
      <Specimen title="One day, with bounds, marks and no weekends">
        <Surface>
          <Calendar
            {...bounds}
            testID="one-day"
            selected={paymentDay}
            marks={MARKS}
            isDayDisabled={isWeekend}
            onDayPress={setPaymentDay}
          />
          <Outcome>{`Pays on ${formatFullDay(paymentDay)}`}</Outcome>
        </Surface>
      </Specimen>
      <Specimen title="A range">
        <Surface>
          <Calendar {...bounds} testID="range" selected={stay} onDayPress={(day) => setStay(extendRange(stay, day))} />
          <Outcome>
            {stay.end ? `${shortDay(stay.start)} to ${shortDay(stay.end)}` : 'Now pick your check-out day'}
          </Outcome>
        </Surface>
      </Specimen>
      <Specimen title="A custom day cell">
        <Surface>
          <Calendar {...bounds} selected={flightDay} renderDay={dayWithFare} onDayPress={setFlightDay} />
        </Surface>
      </Specimen>
    </>
  );
}
