import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Row } from '@kit/layout/Row';
import { Strong } from '@kit/screen/text';
import { useTextScale } from '@kit/typography/text-scale';
import type { Ref } from 'react';
import { StyleSheet, type TextInputInstance, type TextInputProps } from 'react-native';
import { depositDigits } from './rules';

interface Props {
  ref?: Ref<TextInputInstance>;
  /** What a screen reader calls it. */
  label: string;
  value: string;
  onChange: (digits: string) => void;
  onBlur?: () => void;
  onSubmitEditing?: () => void;
  isDisabled?: boolean;
  hasError?: boolean;
  returnKeyType?: TextInputProps['returnKeyType'];
}

/** What “$0.” and two digits take at the usual text size. */
const LEAST_WIDTH = 50;

/** The cents of one small deposit. */
export function DepositAmountInput({ label, value, onChange, returnKeyType = 'done', ...entry }: Props) {
  const minWidth = LEAST_WIDTH * useTextScale();
  return (
    <Row style={[styles.amount, { minWidth }]}>
      <Strong.Md aria-hidden>$0.</Strong.Md>
      <TextEntry
        {...entry}
        accessibilityLabel={label}
        variant="simple"
        size="compact"
        placeholder="00"
        value={value}
        onChangeText={(typed) => onChange(depositDigits(typed))}
        keyboardType="numeric"
        inputMode="numeric"
        returnKeyType={returnKeyType}
        submitBehavior={returnKeyType === 'next' ? 'submit' : 'blurAndSubmit'}
        hasActionRight={false}
        style={styles.entry}
      />
    </Row>
  );
}

const styles = StyleSheet.create({ amount: { flex: 1, gap: 6 }, entry: { flex: 1 } });
