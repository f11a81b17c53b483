import { closestStepMinutes, type PickerOptions } from '@core/features/rides/pickup-times';
import { DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import type { DateTimeResult, MinuteStep } from '@platform/date-time-picker/types';
import { type Ref, useImperativeHandle, useState } from 'react';

export interface DateTimePickerHandle {
  open: () => void;
  close: () => void;
}

export interface DateChangeEvent {
  isValid: boolean;
  data: { value: string };
}

interface Props {
  ref?: Ref<DateTimePickerHandle>;
  title: string;
  value?: number | null;
  /** Asked for at each opening: bounds that were worked out earlier may have passed. */
  getOptions: () => PickerOptions;
  minuteStep?: number;
  onChange: (event: DateChangeEvent) => void;
}

/** A day and a time in a sheet. */
export function DateTimePicker({ ref, title, value, getOptions, minuteStep = 5, onChange }: Props) {
  const [options, setOptions] = useState<PickerOptions>();
  const close = () => setOptions(undefined);
  const open = () => setOptions(getOptions());
  useImperativeHandle(ref, () => ({ open, close }));

  const minimumDate = new Date(options?.min ?? 0);
  function finish(result: DateTimeResult) {
    close();
    if (result.type === 'set') onChange({ isValid: true, data: { value: result.date.toISOString() } });
  }
  return (
    <DateTimePickerDialog
      isOpen={options !== undefined}
      title={title}
      mode="datetime"
      value={value ? new Date(value) : minimumDate}
      minimumDate={minimumDate}
      maximumDate={new Date(options?.max ?? 0)}
      minuteStep={closestStepMinutes(minuteStep) as MinuteStep}
      timeZone={options?.timezone}
      onResult={finish}
    />
  );
}
