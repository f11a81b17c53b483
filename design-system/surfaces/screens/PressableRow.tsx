import { Pressable, StyleSheet } from 'react-native';
import { roleOr } from '../../controls/press/PressTarget';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { PressableCardProps } from './PressableCard';

/** @deprecated Use `ItemRow` or `LinkRow` from `screen/rows`. */
export function PressableRow({ style, ...props }: Omit<PressableCardProps, 'activeOpacity'>) {
  const { newTheme } = useZelkTheme();
  const pressed = { backgroundColor: newTheme.color['visual/background/scrim/scrim-contrast-alpha/scrim-contrast-25'] };
  return (
    <Pressable
      {...props}
      role={roleOr('button', props)}
      style={(state) => [styles.row, state.pressed && pressed, typeof style === 'function' ? style(state) : style]}
    />
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, gap: 12 } });
