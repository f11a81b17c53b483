import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { type CardLayout, CUTOUT_LAYOUT_CONFIG, CUTOUT_RADIUS_CONFIG, cornerStyle, paddingStyle } from './card-layout';

interface CutoutProps {
  layout?: CardLayout;
  children?: ReactNode;
}

/** A second surface right under a card: what the card's content brings, such as its points. */
export function Cutout({ layout = 'balanced', children }: CutoutProps) {
  const theme = useZelkTheme();
  return (
    <View
      style={[
        { backgroundColor: theme.newTheme.color['element/background/container'] },
        paddingStyle(CUTOUT_LAYOUT_CONFIG[layout], theme),
        cornerStyle(CUTOUT_RADIUS_CONFIG[layout], theme),
      ]}
    >
      {children}
    </View>
  );
}
