import type { PickerOptions } from '@core/features/rides/pickup-times';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { DateTimePicker, type DateTimePickerHandle } from './DateTimePicker';

test('the closing sheet still shows the days that were offered', async () => {
  const picker = createRef<DateTimePickerHandle>();
  const [min, max] = ['2026-12-31T15:00:00Z', '2027-01-30T15:00:00Z'];
  const getOptions = () => ({ min, max, timezone: 'America/New_York' }) as PickerOptions;
  render(
    <GestureHandlerRootView>
      <DateTimePicker ref={picker} title="Pickup time" getOptions={getOptions} onChange={() => {}} />
    </GestureHandlerRootView>,
  );
  act(() => picker.current?.open());
  const sheet = await screen.findByRole('dialog');
  const shown = sheet.textContent;
  expect(shown).toContain('December 2026');
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  expect(sheet.isConnected).toBe(true);
  expect(sheet.textContent).toBe(shown);
});
