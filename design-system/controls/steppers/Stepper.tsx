import { StyleSheet, View } from 'react-native';
import { Body, Display, Heading } from '../../typography/families';
import { ButtonIconCore } from '../buttons/ButtonIcon';

export interface StepperProps {
  /** What is counted, as written beside it. A screen reader says it with the buttons. */
  label: string;
  value: number;
  onIncrement?: () => void;
  onDecrement?: () => void;
  min?: number;
  max?: number;
  disabled?: boolean;
  size?: 'small' | 'medium' | 'large';
  testID?: string;
}

const valueText = { small: Body.Lg, medium: Heading.Xl, large: Display.Md };

/** A quantity between two buttons. The owner changes the value when a button calls back. */
export function Stepper({
  label,
  value,
  onIncrement,
  onDecrement,
  min,
  max,
  disabled = false,
  size = 'medium',
  testID,
}: StepperProps) {
  const Value = valueText[size];
  const shared = {
    size,
    color: 'primary',
    treatment: 'solid',
    accessibilityHint: label,
    style: styles.button,
  } as const;

  return (
    <View role="group" aria-label={label} style={styles.stepper}>
      <ButtonIconCore
        {...shared}
        icon="minus-bold"
        accessibilityLabel="Decrement"
        isDisabled={disabled || (min !== undefined && value <= min)}
        onPress={onDecrement}
        testID={testID && `${testID}-decrement`}
      />
      <View style={styles.value}>
        <Value
          aria-live="polite"
          isHeading={false}
          color="element/foreground/content/on-surface"
          tabular
          style={styles.text}
        >
          {value}
        </Value>
      </View>
      <ButtonIconCore
        {...shared}
        icon="plus-bold"
        accessibilityLabel="Increment"
        isDisabled={disabled || (max !== undefined && value >= max)}
        onPress={onIncrement}
        testID={testID && `${testID}-increment`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  stepper: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  button: { alignSelf: 'center' },
  /** Room for two figures, so that the buttons stay under the finger from 9 to 10. */
  value: { minWidth: 44 },
  text: { textAlign: 'center' },
});
