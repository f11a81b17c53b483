import { formatNumber } from '@core/services/format/shared-formatters';
import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { Amount } from '@kit/typography/Amount';
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { BlinkingCursor } from '../../rent-credit/parts/BlinkingCursor';
import { type DollarAmounts, isAmountSold, stepAmount } from '../rules';

interface Props {
  amounts: DollarAmounts;
  value: number;
  onChange: (value: number) => void;
}

/** Steps through the amounts that a brand sells. Where it sells a range, the amount can also be typed. */
export function AmountStepper({ amounts, value, onChange }: Props) {
  const [isFocused, setIsFocused] = useState(false);
  const [less, more] = [stepAmount(amounts, value, -1), stepAmount(amounts, value, 1)];
  const isTyped = amounts.fixedLoadAmounts.length === 0;

  /** An amount between two steps becomes the next lower one that is sold. */
  function settle() {
    setIsFocused(false);
    if (isAmountSold(amounts, value)) return;
    onChange(value > amounts.maxDollarAmount ? stepAmount(amounts, value, 1) : less);
  }

  return (
    <View style={styles.stepper}>
      <ButtonIconCore
        icon="minus-bold"
        size="large"
        color="secondary"
        accessibilityLabel="Lower amount"
        isDisabled={less >= value}
        onPress={() => onChange(less)}
      />
      <View aria-live="polite" style={styles.amount}>
        <Amount>{`$${formatNumber(value)}`}</Amount>
        {isFocused && <BlinkingCursor />}
        {isTyped && (
          <TextInput
            aria-label="Gift card amount in dollars"
            caretHidden
            inputMode="numeric"
            maxLength={4}
            value={value ? String(value) : ''}
            onChangeText={(typed) => onChange(Number(typed.replace(/\D/g, '')))}
            onFocus={() => setIsFocused(true)}
            onBlur={settle}
            style={styles.input}
          />
        )}
      </View>
      <ButtonIconCore
        icon="plus-bold"
        size="large"
        color="secondary"
        accessibilityLabel="Higher amount"
        isDisabled={more <= value}
        onPress={() => onChange(more)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  stepper: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', alignSelf: 'stretch' },
  amount: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', flex: 1, height: 64 },
  /** Takes the keys; the amount under it is what shows. iOS sends no touches to a fully transparent view. */
  input: {
    ...StyleSheet.absoluteFill,
    opacity: 0.02,
    color: 'transparent',
    outlineWidth: 0,
    outlineColor: 'transparent',
    outlineStyle: 'solid',
  },
});
