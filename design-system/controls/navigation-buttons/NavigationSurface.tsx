import type { ReactNode, Ref } from 'react';
import { type HostInstance, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ButtonType } from '../../chrome/chrome-rules';
import { Shadow } from '../../shadows/Shadow';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { PressableWrapper } from '../buttons/PressableWrapper';
import type { NavigationButtonProps } from './ButtonNavigation';

type NavigationSurfaceProps = Omit<NavigationButtonProps, 'icon'> & {
  ref?: Ref<HostInstance>;
  isFloating?: boolean;
  isExpanded?: boolean;
  buttonType?: ButtonType;
  /** Drawn over the whole surface, around the content. */
  rim?: ReactNode;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

export const NAVIGATION_HEIGHT = 48;

/** The raised pill that all navigation buttons are drawn on. */
export function NavigationSurface({
  ref,
  isFloating = true,
  isExpanded,
  isDisabled = false,
  buttonType = ButtonType.Navigation,
  accessibilityLabel,
  rim,
  style,
  children,
  ...button
}: NavigationSurfaceProps) {
  const { color } = useZelkTheme().newTheme;
  const surface = (
    <PressableWrapper
      {...button}
      buttonType={buttonType}
      size="small"
      isDisabled={isDisabled}
      aria-label={accessibilityLabel}
      aria-expanded={isExpanded}
      style={[
        styles.surface,
        { backgroundColor: color[isFloating ? 'element/background/surface-bright' : 'element/background/container'] },
        style,
      ]}
    >
      {rim}
      <View style={[styles.content, isDisabled && styles.disabled]}>{children}</View>
    </PressableWrapper>
  );
  return (
    <View ref={ref} collapsable={false} style={styles.place}>
      {isFloating && !isDisabled ? (
        <Shadow token="soft" mode="mediumBottom" borderRadius={NAVIGATION_HEIGHT / 2}>
          {surface}
        </Shadow>
      ) : (
        surface
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignSelf: 'flex-start', flexShrink: 1 },
  surface: { minHeight: NAVIGATION_HEIGHT, minWidth: NAVIGATION_HEIGHT, borderRadius: NAVIGATION_HEIGHT / 2 },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  disabled: { opacity: 0.38 },
});
