import { isValidElement, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Checkbox, type CheckboxProps } from './Checkbox';

interface Props extends Omit<CheckboxProps, 'removePadding' | 'accessibilityLabel' | 'onPress'> {
  /** The checkbox's name. A text that only repeats it is passed over by screen readers. */
  accessibilityLabel: string;
  onPress: () => void;
  /** The text. Links in it still open. */
  children: ReactNode;
}

/** A checkbox with its text. A press on either ticks it, while the checkbox alone takes the keyboard's focus. */
export function CheckboxRow({ children, style, ...checkbox }: Props) {
  const words = isValidElement<{ children?: ReactNode }>(children) && children.props.children;
  return (
    <View style={[styles.row, style]}>
      <Checkbox {...checkbox} removePadding />
      <Pressable
        accessible={false}
        tabIndex={-1}
        disabled={checkbox.isDisabled}
        onPress={checkbox.onPress}
        style={styles.text}
      >
        <View aria-hidden={words === checkbox.accessibilityLabel || undefined}>{children}</View>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  /** As high as the mark, so that a single line stands in its middle. The room between them is for presses too. */
  text: { flex: 1, minHeight: 24, justifyContent: 'center', paddingLeft: 12 },
});
