import { maskDateEntry } from '@core/services/time/date-entry';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { TextEntryCurrency } from '@kit/controls/text-entries/TextEntryCurrency';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { Ref } from 'react';
import { type TextInputInstance, View } from 'react-native';

interface FieldProps {
  ref?: Ref<TextInputInstance>;
  label: string;
  value: string;
  onChange: (text: string) => void;
  error?: string;
}

export const DateField = ({ ref, label, value, onChange, error }: FieldProps) => (
  <TextEntry
    ref={ref}
    label={label}
    placeholder="MM/DD/YYYY"
    inputMode="numeric"
    value={value}
    onChangeText={(text) => onChange(maskDateEntry(text, value))}
    hasError={Boolean(error)}
    helperText={error}
  />
);

export const RentAmountInput = ({ ref, label, value, onChange, error }: FieldProps) => (
  <TextEntryCurrency
    ref={ref}
    label={label}
    placeholder="$0.00"
    value={value}
    onChangeUnmasked={onChange}
    hasError={Boolean(error)}
    helperText={error}
  />
);

interface CheckRowProps {
  label: string;
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
}

export const CheckRow = ({ label, isChecked, onChange }: CheckRowProps) => (
  <PressTarget role="checkbox" aria-checked={isChecked} aria-label={label} onPress={() => onChange(!isChecked)}>
    <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-lg">
      <View aria-hidden pointerEvents="none">
        <Checkbox isSelected={isChecked} removePadding />
      </View>
      <Box flex={1}>
        <Secondary.Sm>{label}</Secondary.Sm>
      </Box>
    </Box>
  </PressTarget>
);
