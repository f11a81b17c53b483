import { StyleSheet } from 'react-native';
import { Icon } from '../../icons/Icon';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { NavigationButtonProps } from './ButtonNavigation';
import { NavigationSurface } from './NavigationSurface';

export function ButtonNavigationDefault({ icon, hasGlow, ...button }: NavigationButtonProps & { hasGlow?: boolean }) {
  const { color } = useZelkTheme().newTheme;
  const glow = { boxShadow: `0 0 18px ${color['visual/accent/accent-context']}` };
  return (
    <NavigationSurface {...button} style={[styles.round, hasGlow && glow]}>
      <Icon token={icon} size="content-sm" />
    </NavigationSurface>
  );
}

const styles = StyleSheet.create({ round: { width: 48 } });
