import { LoadingRowGroup } from '@kit/screen/loading';
import { StyleSheet, View } from 'react-native';

/** About as tall as the loaded page, so that what stands below it doesn't move during a press. */
export const LoadingCardPage = () => (
  <View style={styles.page}>
    <LoadingRowGroup count={8} />
  </View>
);

const styles = StyleSheet.create({ page: { minHeight: 1900 } });
