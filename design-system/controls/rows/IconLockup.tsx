import { StyleSheet, View } from 'react-native';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body } from '../../typography/families';

export interface IconLockupProps {
  size?: 'xs' | 'sm' | 'md';
  token: IconToken;
  content: string;
  color?: ColorToken;
}

const lockups = {
  xs: { Text: Body.Xs, icon: 'icon-sm', gap: 'between-3xs' },
  sm: { Text: Body.Sm, icon: 'icon-md', gap: 'between-2xs' },
  md: { Text: Body.Md, icon: 'icon-md', gap: 'between-xs' },
} as const;

/** An icon and the text that it stands for, in one color. */
export function IconLockup({
  size = 'sm',
  token,
  content,
  color = 'element/foreground/content/on-surface-alternate',
}: IconLockupProps) {
  const { newTheme } = useZelkTheme();
  const { Text, icon, gap } = lockups[size];
  return (
    <View style={[styles.lockup, { gap: newTheme.space.between[gap] }]}>
      <Icon token={token} size={icon} color={color} />
      <Text color={color} style={styles.text}>
        {content}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  lockup: { flexDirection: 'row', alignItems: 'center' },
  text: { flexShrink: 1 },
});
