import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';

export const SwagPdpErrorState = ({ message, onGoBack }: { message: string; onGoBack: () => void }) => (
  <View role="alert" style={styles.page}>
    <Secondary.Md style={styles.message}>{message}</Secondary.Md>
    <Button content="Go back" color="contrast" size="medium" style={styles.action} onPress={onGoBack} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  message: { textAlign: 'center' },
  action: { alignSelf: 'center' },
});
