import { spellOutCode } from '@core/services/text/words';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { BladeRefundMethod } from '@travel/blade/enums';
import { View } from 'react-native';

const TEXTS: Partial<Record<string, { title: string; note?: string }>> = {
  [BladeRefundMethod.ORIGINAL_PAYMENT]: { title: 'The way you paid', note: 'Cards can take up to 10 days' },
  [BladeRefundMethod.BLADE_CREDIT]: { title: 'BLADE credit', note: 'Right away, for your next flight' },
};

/** The service may add a method. */
const describe = (method: BladeRefundMethod) => TEXTS[method] ?? { title: spellOutCode(method) };

interface Props {
  methods: BladeRefundMethod[];
  selected: BladeRefundMethod;
  isDisabled: boolean;
  onSelect: (method: BladeRefundMethod) => void;
}

/** How a refund comes back. */
export const RefundMethods = ({ methods, selected, isDisabled, onSelect }: Props) => (
  <View role="radiogroup" aria-label="Refund method">
    <RowGroup title="Refund to">
      {methods.map((method) => (
        <ItemRow
          key={method}
          {...describe(method)}
          trailing={
            <Radio
              accessibilityLabel={describe(method).title}
              isSelected={method === selected}
              isDisabled={isDisabled}
              onPress={() => onSelect(method)}
            />
          }
        />
      ))}
    </RowGroup>
  </View>
);
