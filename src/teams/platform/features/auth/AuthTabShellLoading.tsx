import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet, View } from 'react-native';

/** Takes a whole tab while it is not known yet whose it is. */
export function AuthTabShellLoading() {
  const { backgroundPrimary } = useZelkTheme();
  return (
    <View aria-busy style={[styles.page, { backgroundColor: backgroundPrimary }]}>
      <ActivityIndicator size="large" />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
