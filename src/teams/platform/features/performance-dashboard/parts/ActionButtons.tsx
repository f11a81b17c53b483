/*
 * Shows three buttons in a row that wraps when space is short, built from one table of text,
 * colors and handler. It keeps no state and asks for no confirmation: a press calls the parent's
 * handler straight away.
 */
import { PressTarget } from '@kit/controls/press/PressTarget';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  onExport: () => void;
  onClear: () => void;
  onReset: () => void;
}

/**
 * These two colors are fixed and paired with black text, so they look the same in every theme.
 */
const ORANGE = '#FF9800';
const RED = '#F44336';

export function ActionButtons({ onExport, onClear, onReset }: Props) {
  const { contentAccent, newTheme } = useZelkTheme();
  // The export button takes its colors from the theme. The text is also the React key, so no two
  // buttons may share it.
  const buttons = [
    { text: 'Export Data', color: contentAccent, ink: newTheme.color['element/background/surface'], press: onExport },
    { text: 'Clear Data', color: ORANGE, ink: '#000000', press: onClear },
    { text: 'Reset All', color: RED, ink: '#000000', press: onReset },
  ];
  return (
    <View style={styles.row}>
      {buttons.map(({ text, color, ink, press }) => (
        <PressTarget
          key={text}
          onPress={press}
          style={[styles.button, { backgroundColor: color }]}
          pressedStyle={styles.pressed}
        >
          <Label.Sm weight="emphasis" style={{ color: ink }}>
            {text}
          </Label.Sm>
        </PressTarget>
      ))}
    </View>
  );
}

/**
 * Buttons grow to fill their line, and the large radius gives them fully round ends.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
  },
  button: {
    flexGrow: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 999,
  },
  pressed: { opacity: 0.8 },
});
