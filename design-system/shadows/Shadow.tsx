import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';
import type { ShadowKind, ShadowSize } from '../tokens/shadows';
import type { RadiusToken } from '../tokens/sizes';
import { getShadow } from './shadow-text';

export interface ShadowProps {
  token?: ShadowKind;
  mode?: ShadowSize;
  borderRadius?: RadiusToken | number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** All layers of a token at once, inset ones included. */
export function Shadow({ token = 'soft', mode = 'smallBottom', borderRadius, style, children }: ShadowProps) {
  const { type, newTheme } = useZelkTheme();
  const radius = typeof borderRadius === 'string' ? newTheme.radius[borderRadius] : borderRadius;
  const boxShadow = getShadow({ mode: type }).createShadowString(token, mode);
  return <View style={[{ boxShadow, borderRadius: radius }, style]}>{children}</View>;
}
