import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Heading, Label } from '../../typography/families';

/** One titled group of a gallery page. */
export function Specimen({
  title,
  note,
  isRow = false,
  style,
  children,
}: {
  title: string;
  note?: string;
  isRow?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}) {
  return (
    <View style={styles.specimen}>
      <View>
        <Heading.Xxs>{title}</Heading.Xxs>
        {note && <Label.Sm color="element/foreground/content/on-surface-alternate">{note}</Label.Sm>}
      </View>
      <View style={[isRow ? styles.row : styles.column, style]}>{children}</View>
    </View>
  );
}

/** The card that most controls stand on in the app. */
export function Surface({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  const { color, radius } = useZelkTheme().newTheme;
  return (
    <View
      style={[
        styles.surface,
        {
          backgroundColor: color['element/background/surface'],
          borderColor: color['element/foreground/contour/outline-container'],
          borderRadius: radius['radius-lg'],
        },
        style,
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  specimen: { gap: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  column: { gap: 12 },
  surface: { borderWidth: 1, padding: 16, gap: 12 },
});
