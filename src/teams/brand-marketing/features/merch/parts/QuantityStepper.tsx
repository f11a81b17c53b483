import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Body } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  value: number;
  onChange: (value: number) => void;
  min: number;
  max: number;
  /** What is counted, where others stand beside it. A phone's screen reader says it with the buttons. */
  itemName?: string;
}

export function QuantityStepper({ value, onChange, min, max, itemName }: Props) {
  const isAtMinimum = value <= min;
  return (
    <View style={styles.row}>
      <ButtonIcon
        icon="minus-bold"
        size="small"
        color={isAtMinimum ? 'secondary' : 'contrast'}
        treatment={isAtMinimum ? 'ghost' : 'solid'}
        isDisabled={isAtMinimum}
        accessibilityLabel="Decrease quantity"
        accessibilityHint={itemName}
        onPress={() => onChange(Math.max(min, value - 1))}
      />
      <Body.Md tabular aria-live="polite" style={styles.value}>
        {value}
      </Body.Md>
      <ButtonIcon
        icon="plus-bold"
        size="small"
        color="contrast"
        isDisabled={value >= max}
        accessibilityLabel="Increase quantity"
        accessibilityHint={itemName}
        onPress={() => onChange(Math.min(max, value + 1))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 8 },
  value: { minWidth: 24, textAlign: 'center' },
});
