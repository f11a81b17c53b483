import NativePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { Platform } from 'react-native';
import type { DateTimeOptions, DateTimeResult, SystemInlinePickerProps, SystemPicker } from './types';

const toNativeOptions = ({ value, minimumDate, maximumDate, minuteStep, timeZone }: DateTimeOptions) => ({
  value,
  minimumDate,
  maximumDate,
  minuteInterval: minuteStep,
  timeZoneName: timeZone,
});

const IosPicker = ({ onChange, colorMode, accentColor, ...options }: SystemInlinePickerProps) => (
  <NativePicker
    {...toNativeOptions(options)}
    mode={options.mode}
    display={options.mode === 'date' ? 'inline' : 'spinner'}
    themeVariant={colorMode}
    accentColor={accentColor}
    onValueChange={(_event, date) => onChange(date)}
    style={{ alignSelf: 'center' }}
  />
);

const openAndroidDialog = (mode: 'date' | 'time', options: DateTimeOptions, signal: AbortSignal) =>
  new Promise<DateTimeResult>((resolve) => {
    signal.addEventListener('abort', () => DateTimePickerAndroid.dismiss(mode).catch(() => {}));
    DateTimePickerAndroid.open({
      ...toNativeOptions(options),
      mode,
      onValueChange: (_event, date) => resolve({ type: 'set', date }),
      onDismiss: () => resolve({ type: 'dismissed' }),
      onError: () => resolve({ type: 'dismissed' }),
    });
  });

/** Android has no combined dialog: it asks for the day, then for the time. A chosen day stays when the time is dismissed. */
async function openDialog(options: DateTimeOptions, signal: AbortSignal): Promise<DateTimeResult> {
  if (options.mode !== 'datetime') return openAndroidDialog(options.mode, options, signal);
  const day = await openAndroidDialog('date', options, signal);
  if (day.type !== 'set') return day;
  const time = await openAndroidDialog('time', { ...options, value: day.date }, signal);
  return time.type === 'set' ? time : day;
}

export const systemPicker: SystemPicker = Platform.OS === 'ios' ? { Inline: IosPicker } : { openDialog };
