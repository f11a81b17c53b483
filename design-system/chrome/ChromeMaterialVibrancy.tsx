import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Frost, Thickness, Translucence } from '../tokens/materials';
import { MaterialBlurView } from './MaterialBlurView';
import { getMaterialVibrancyVisualParams } from './material-params';

export interface ChromeMaterialVibrancyProps {
  thickness?: Thickness;
  translucence?: Translucence;
  frost?: Frost;
  isDarkMode?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function ChromeMaterialVibrancy({
  thickness = 'regular',
  translucence = 'medium',
  frost = 'medium',
  isDarkMode = false,
  style,
}: ChromeMaterialVibrancyProps) {
  const params = getMaterialVibrancyVisualParams(translucence, frost, thickness, isDarkMode);
  return (
    // A browser cuts a blur off by its own corners only, not by those of what is around it.
    <View style={[StyleSheet.absoluteFill, styles.surface, style]}>
      {thickness !== 'solid' && (
        <MaterialBlurView
          blurType="light"
          blurAmount={params.blurAmount}
          style={[StyleSheet.absoluteFill, { borderRadius: StyleSheet.flatten(style)?.borderRadius }]}
        />
      )}
      <View style={[StyleSheet.absoluteFill, { opacity: params.groupOpacity }]}>
        <View style={[StyleSheet.absoluteFill, { backgroundColor: params.overlayColor }]} />
        {params.colorDodgeColor && (
          <View style={[StyleSheet.absoluteFill, styles.dodge, { backgroundColor: params.colorDodgeColor }]} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  surface: { overflow: 'hidden', pointerEvents: 'none' },
  dodge: { mixBlendMode: 'color-dodge' },
});
