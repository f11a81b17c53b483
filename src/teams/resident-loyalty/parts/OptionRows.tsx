import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Rows } from '@kit/screen/rows';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { View } from 'react-native';

interface Props<Value> {
  label: string;
  options: readonly { value: Value; label: string }[];
  selected: unknown;
  onSelect: (value: Value) => void;
}

/** A list to choose one from, with a check mark on the current choice. */
export function OptionRows<Value extends string>({ label, options, selected, onSelect }: Props<Value>) {
  const styles = useThemedStyles(sheet);
  return (
    <View role="radiogroup" aria-label={label}>
      <Rows>
        {options.map((option) => (
          <PressTarget
            key={option.value}
            role="radio"
            aria-checked={option.value === selected}
            style={styles.row}
            pressedStyle={styles.pressed}
            onPress={() => onSelect(option.value)}
          >
            <Label.Md style={styles.label}>{option.label}</Label.Md>
            {option.value === selected && <Icon token="check-bold" size="content-sm" />}
          </PressTarget>
        ))}
      </Rows>
    </View>
  );
}

const sheet = createThemedStyleSheet({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 52 },
  label: { flex: 1 },
  pressed: { backgroundColor: 'theme:element/background/container' },
});
