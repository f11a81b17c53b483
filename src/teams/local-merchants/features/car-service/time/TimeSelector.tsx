import { getPickerDefaultOptions } from '@core/features/rides/pickup-times';
import { asEpochMs, type EpochMs } from '@core/services/time/date-formats';
import { DAY_AND_TIME, formatDate } from '@core/services/time/date-pattern';
import { toInstant } from '@core/services/time/date-time';
import { Button } from '@kit/controls/buttons/Button';
import { Box } from '@kit/styles/Box';
import { triggerHaptic } from '@platform/haptics';
import { useRef } from 'react';
import { ClickEventName, ComponentName, carServiceEvents } from '../events';
import { type DateChangeEvent, DateTimePicker, type DateTimePickerHandle } from './DateTimePicker';

interface Props {
  /** Nothing: the ride is for now. */
  value?: number | null;
  min?: string;
  max?: string;
  timezone?: string;
  onChange?: (selectedTime: EpochMs) => void;
  /** Absent where a ride has to be planned. */
  onClear?: () => void;
}

/** The pickup time of a ride. */
export function TimeSelector({ value, onChange, onClear, ...bounds }: Props) {
  const picker = useRef<DateTimePickerHandle>(null);

  function select({ isValid, data }: DateChangeEvent) {
    if (!isValid) return;
    triggerHaptic('selection');
    const selectedTime = asEpochMs(toInstant(data.value));
    onChange?.(selectedTime);
    carServiceEvents(ComponentName.TimeSelector).click(ClickEventName.TimeSelected, { selectedTime });
  }

  return (
    <Box flexDirection="row" flexWrap="wrap" gap="between-sm" alignItems="center">
      <Button
        content={value ? formatDate(new Date(value), DAY_AND_TIME) : 'Pick up now'}
        color="secondary"
        size="small"
        leftIcon="clock-regular"
        rightIcon="caret-down-regular"
        accessibilityHint="Changes the pickup time"
        onPress={() => picker.current?.open()}
      />
      {Boolean(value) && onClear && (
        <Button content="Ride now" color="secondary" treatment="ghost" size="small" onPress={onClear} />
      )}
      <DateTimePicker
        ref={picker}
        title="Pickup time"
        value={value}
        getOptions={() => getPickerDefaultOptions(bounds)}
        onChange={select}
      />
    </Box>
  );
}
