import { wholeDigits } from '@core/services/format/decimals';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { liveRegion } from '@kit/toasts/live-region';
import { Amount } from '@kit/typography/Amount';
import { Announcement } from '@kit/typography/Announcement';
import { StyleSheet, View } from 'react-native';
import { TypedAmount } from '../../rent-credit/parts/TypedAmount';
import { type DollarAmounts, isAmountSold, stepAmount } from '../rules';

/** A `maxLength` would cut a pasted "$1,000" before it is read. */
const MOST_DIGITS = 4;

interface Props {
  amounts: DollarAmounts;
  value: number;
  onChange: (value: number) => void;
}

/** Steps through the amounts that a brand sells. Where it sells a range, the amount can also be typed. */
export function AmountStepper({ amounts, value, onChange }: Props) {
  const [less, more] = [stepAmount(amounts, value, -1), stepAmount(amounts, value, 1)];
  const isTyped = amounts.fixedLoadAmounts.length === 0;
  const text = `$${formatNumber(value)}`;

  /** An amount between two steps becomes the next lower one that is sold. */
  function settle() {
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
      <View {...liveRegion} style={styles.amount}>
        {isTyped ? (
          <TypedAmount
            aria-label="Gift card amount in dollars"
            text={text}
            value={value ? String(value) : ''}
            onChangeText={(typed) => onChange(Number(wholeDigits(typed).slice(0, MOST_DIGITS)))}
            onBlur={settle}
          />
        ) : (
          <Amount>{text}</Amount>
        )}
        <Announcement>{text}</Announcement>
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
});
