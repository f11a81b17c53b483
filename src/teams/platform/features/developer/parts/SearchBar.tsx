import { type CoreTextInputProps, TextInput } from '@kit/controls/older/CoreTextInput';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The head of a team's list of screens. */
export function SearchBarContainer({ children }: { children: ReactNode }) {
  const { backgroundSecondary } = useZelkTheme();
  return <View style={[styles.bar, { backgroundColor: backgroundSecondary }]}>{children}</View>;
}

/** The kit's entry, whose text has the theme's primary content color. */
export function SearchBarTextInput(input: CoreTextInputProps) {
  return (
    <View style={styles.entry}>
      <TextInput autoCapitalize="none" autoCorrect={false} {...input} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', width: '100%', paddingHorizontal: 20, paddingVertical: 8 },
  entry: { flex: 1 },
});
