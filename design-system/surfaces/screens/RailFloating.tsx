import type { ReactNode } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ChromeMaterial } from '../../chrome/ChromeMaterial';
import { Shadow } from '../../shadows/Shadow';
import { useZelkTheme } from '../../theme/ThemeProvider';

interface RailFloatingProps {
  alignment?: 'right' | 'center';
  /** "material" lets the screen shine through; anything else but "solid" is transparent. */
  treatment?: 'solid' | 'material' | (string & {});
  style?: StyleProp<ViewStyle>;
  onLayout?: (event: LayoutChangeEvent) => void;
  children?: ReactNode;
}

/** Keeps the rail clear of the screen's foot where the device leaves no room of its own. */
const LEAST_FOOT = 28;

/** Actions that float over a screen's foot. */
export function RailFloating({
  alignment = 'right',
  treatment = 'solid',
  style,
  onLayout,
  children,
}: RailFloatingProps) {
  const { layout, space, color } = useZelkTheme().newTheme;
  return (
    <View pointerEvents="box-none" style={styles.layer}>
      <Shadow mode="smallBottom" token="soft">
        <View
          onLayout={onLayout}
          style={[
            styles.row,
            {
              paddingTop: layout.rail['inset-top-horizontal'],
              paddingBottom: Math.max(LEAST_FOOT, layout.rail['inset-bottom-horizontal']),
              paddingHorizontal: layout.rail['margin-standard'],
              gap: space.between['between-xl'],
              justifyContent: alignment === 'center' ? 'center' : 'flex-end',
              backgroundColor: treatment === 'solid' ? color['element/background/surface'] : 'transparent',
            },
            style,
          ]}
        >
          {treatment === 'material' && (
            <ChromeMaterial variant="harmony" thickness="ultrathick" translucence="low" frost="heavy" />
          )}
          {children}
        </View>
      </Shadow>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingBottom: 0 },
  row: { flexDirection: 'row', alignItems: 'center' },
});
