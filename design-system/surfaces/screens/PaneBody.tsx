import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { ZelkTheme } from '../../theme/theme-object';

export type PaneVariant = 'elevated' | 'base' | (string & {});
export type PaneBehavior = 'hug' | 'fill' | (string & {});

interface PaneBodyProps {
  variant?: PaneVariant;
  behavior?: PaneBehavior;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The column of a pane: its blocks with the room between and around them. */
export function PaneBody({ variant = 'elevated', behavior = 'hug', style, children }: PaneBodyProps) {
  const theme = useZelkTheme();
  return <View style={[getStyle(behavior, variant, theme), style]}>{children}</View>;
}

export function getStyle(behavior: PaneBehavior, variant: PaneVariant, { newTheme }: ZelkTheme): ViewStyle {
  const { layout, space } = newTheme;
  const [top, bottom] = insetsOf(behavior, variant);
  const fills = behavior === 'fill';
  return {
    gap: space.between['between-2xl'],
    paddingTop: layout.body[top],
    paddingBottom: layout.body[bottom],
    flexDirection: 'column',
    flex: fills ? 1 : undefined,
    justifyContent: fills ? 'center' : 'flex-start',
  };
}

function insetsOf(behavior: PaneBehavior, variant: PaneVariant) {
  if (variant === 'base' && behavior === 'fill') return ['inset-centered', 'inset-centered'] as const;
  if (variant === 'base' && behavior === 'hug') return ['inset-top', 'inset-bottom'] as const;
  return ['inset-small', 'inset-small'] as const;
}
