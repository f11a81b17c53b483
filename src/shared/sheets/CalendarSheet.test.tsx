import type { SheetHandle } from '@kit/sheets/core/types';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useRef, useState } from 'react';
import { Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { CalendarSheet } from './CalendarSheet';

function Form() {
  const sheet = useRef<SheetHandle>(null);
  const [start, setStart] = useState('');
  const [end, setEnd] = useState('');
  return (
    <GestureHandlerRootView>
      <Text role="button" onPress={() => sheet.current?.open()}>
        Dates
      </Text>
      <Text testID="dates">{`${start} ${end}`}</Text>
      <CalendarSheet
        ref={sheet}
        selectionType="range"
        allowSameDayRange
        initialMonth="2027-01"
        today="2027-01-01"
        startDate={start}
        endDate={end}
        onSelectStartDate={setStart}
        onSelectEndDate={setEnd}
        closeCalendar={() => sheet.current?.close()}
      />
    </GestureHandlerRootView>
  );
}

const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));

async function choose(...days: number[]) {
  act(() => press('Dates'));
  await screen.findByRole('dialog');
  for (const day of days) press(new RegExp(`January ${day}, 2027`));
  press('Done');
}

test('the last day can be chosen after the first one, and a longer period doesn’t become one day unnoticed', async () => {
  render(<Form />);
  const dates = () => screen.getByTestId('dates').textContent;
  await choose(4);
  expect(dates()).toBe('2027-01-04 2027-01-04');
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  await choose(9);
  expect(dates()).toBe('2027-01-04 2027-01-09');
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  await choose(12);
  expect(dates()).toBe('2027-01-04 2027-01-09');
  expect(screen.getByText('Choose the last day')).toBeTruthy();
  press(/January 15, 2027/);
  press('Done');
  expect(dates()).toBe('2027-01-12 2027-01-15');
});
