import { FieldMessage } from '@kit/controls/text-entries/FieldMessage';
import { InputLabel } from '@kit/controls/text-entries/InputLabel';
import { TextEntryPhone } from '@kit/controls/text-entries/TextEntryPhone';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { type Ref, useId } from 'react';
import { StyleSheet, type TextInputInstance } from 'react-native';
import { CountryCodeContainer } from './CountryCodeContainer';

interface Props {
  ref?: Ref<TextInputInstance>;
  /** The digits without the country code. */
  value: string;
  onChange: (digits: string) => void;
  onSubmit: () => void;
  onPressCode: () => void;
  error?: string;
}

export function PhoneField({ ref, value, onChange, onSubmit, onPressCode, error }: Props) {
  const labelId = useId();
  return (
    <Box gap="between-sm">
      <InputLabel label="Phone number" labelId={labelId} />
      <Box flexDirection="row">
        <CountryCodeContainer
          onPress={onPressCode}
          accessibilityLabel="Country code +1, United States"
          style={styles.code}
        >
          <Label.Md>+1</Label.Md>
        </CountryCodeContainer>
        <TextEntryPhone
          ref={ref}
          label="Phone number"
          aria-labelledby={labelId}
          variant="simple"
          value={value}
          // Phones fill in the whole number, and the country's part stands in front of the field already.
          onChangeUnmasked={(typed) => onChange(typed.replace(/^\+1/, ''))}
          hasError={error !== undefined}
          autoComplete="tel-national"
          returnKeyType="next"
          onSubmitEditing={onSubmit}
          style={styles.field}
        />
      </Box>
      <FieldMessage text={error} hasError />
    </Box>
  );
}

const styles = StyleSheet.create({
  code: { height: 'auto', minHeight: 52, marginTop: 0, marginRight: 8, borderRadius: 12 },
  field: { flex: 1 },
});
