import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

interface Props {
  message: string;
  /** Where another try may help. */
  onRetry?: () => unknown;
  onGoBack: () => void;
}

export const SwagPdpErrorState = ({ message, onRetry, onGoBack }: Props) => (
  <Box role="alert" style={styles.page}>
    <Secondary.Md style={styles.message}>{message}</Secondary.Md>
    {onRetry && <RetryButton style={styles.action} onRetry={onRetry} />}
    <Button content="Go back" color="contrast" size="medium" style={styles.action} onPress={onGoBack} />
  </Box>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  message: { textAlign: 'center' },
  action: { alignSelf: 'center' },
});
