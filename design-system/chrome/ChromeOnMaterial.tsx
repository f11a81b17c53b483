import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { MaterialBlurView } from './MaterialBlurView';

type ChromeRole = 'element' | 'action' | (string & {});
type Variant = 'default' | (string & {});

export function getContentLayerOpacity(isDisabled: boolean, isSelected: boolean, _role: ChromeRole, _variant: Variant) {
  if (isDisabled) return 0.36;
  return isSelected ? 1 : 0.72;
}

export function getOverlayToken(
  role: ChromeRole,
  _variant: Variant,
  isDisabled: boolean,
  isSelected: boolean,
): ColorToken | undefined {
  if (isSelected) return 'element/background/surface-bright';
  if (isDisabled) return undefined;
  return role === 'action' ? 'visual/background/scrim/scrim-contrast-alpha/scrim-contrast-50' : undefined;
}

export function getBlendVibrantToken(
  _role: ChromeRole,
  _variant: Variant,
  isDisabled: boolean,
  isSelected: boolean,
): ColorToken | undefined {
  return isSelected && !isDisabled ? 'visual/background/scrim/scrim-contrast-alpha/scrim-contrast-25' : undefined;
}

export interface ChromeOnMaterialProps {
  isDisabled?: boolean;
  isSelected?: boolean;
  variant?: Variant;
  chromeRole?: ChromeRole;
  children?: ReactNode;
}

/** The state layers of a control that sits on a material. */
export function ChromeOnMaterial({
  isDisabled = false,
  isSelected = false,
  variant = 'default',
  chromeRole = 'element',
  children,
}: ChromeOnMaterialProps) {
  const { color } = useZelkTheme().newTheme;
  const overlay = getOverlayToken(chromeRole, variant, isDisabled, isSelected);
  const vibrant = getBlendVibrantToken(chromeRole, variant, isDisabled, isSelected);
  const opacity = getContentLayerOpacity(isDisabled, isSelected, chromeRole, variant);
  return (
    <View style={styles.surface}>
      <MaterialBlurView blurAmount={22.5} />
      {overlay && <View style={[StyleSheet.absoluteFill, { backgroundColor: color[overlay], opacity }]} />}
      {vibrant && <View style={[StyleSheet.absoluteFill, styles.vibrant, { backgroundColor: color[vibrant] }]} />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  surface: { overflow: 'hidden', pointerEvents: 'none' },
  vibrant: { mixBlendMode: 'overlay' },
});
