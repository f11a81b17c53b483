import { StyleSheet, View, type ViewProps } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';

export interface RadioButtonProps extends ViewProps {
  isSelected?: boolean;
  /** Diameter of the dot; the ring follows it. */
  size?: number;
  innerColor?: string;
  outerColor?: string;
}

/** The older kit's radio mark. It takes no presses: its row does. */
export function RadioButton({
  isSelected = false,
  size = 12,
  innerColor,
  outerColor,
  style,
  ...view
}: RadioButtonProps) {
  const { contentAccent, contentTertiary } = useZelkTheme();
  const ring = size + 8;
  return (
    <View
      {...view}
      style={[
        styles.ring,
        { width: ring, height: ring, borderRadius: ring / 2 },
        { borderColor: outerColor ?? (isSelected ? contentAccent : contentTertiary) },
        style,
      ]}
    >
      {isSelected && (
        <View
          style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: innerColor ?? contentAccent }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { borderWidth: 1.5, alignItems: 'center', justifyContent: 'center', flexShrink: 0 },
});
