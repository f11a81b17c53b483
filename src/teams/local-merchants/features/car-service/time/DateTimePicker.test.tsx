import type { PickerOptions } from '@core/features/rides/pickup-times';
import type { DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import { act, render } from '@testing-library/react';
import { type ComponentProps, createRef } from 'react';
import { DateTimePicker, type DateTimePickerHandle } from './DateTimePicker';

const mockShown: ComponentProps<typeof DateTimePickerDialog>[] = [];
jest.mock('@kit/calendar/DateTimePicker', () => ({
  DateTimePickerDialog(props: ComponentProps<typeof DateTimePickerDialog>) {
    mockShown.push(props);
    return null;
  },
}));

test('the closing sheet still shows the days that were offered', () => {
  const picker = createRef<DateTimePickerHandle>();
  const [min, max] = ['2026-12-31T15:00:00Z', '2027-01-30T15:00:00Z'];
  const getOptions = () => ({ min, max, timezone: 'America/New_York' }) as PickerOptions;
  render(<DateTimePicker ref={picker} title="Pickup time" getOptions={getOptions} onChange={() => {}} />);
  act(() => picker.current?.open());
  act(() => mockShown.at(-1)?.onResult({ type: 'dismissed' }));
  expect(mockShown.at(-1)).toMatchObject({ isOpen: false, minimumDate: new Date(min), maximumDate: new Date(max) });
});
