import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Row } from '@kit/layout/Row';
import { Secondary } from '@kit/screen/text';
import { StyleSheet } from 'react-native';

interface Props {
  text?: string;
  /** Only while the bookings can't be read. */
  onRetry?: () => void;
}

/** Stands by the buttons of classes that may be booked already. */
export function UnknownBookings({ text = 'We couldn’t check which classes you’ve booked.', onRetry }: Props) {
  if (!onRetry) return null;
  return (
    <Row alignItems="center" justifyContent="space-between" style={styles.row}>
      <Secondary.Sm style={styles.text}>{text}</Secondary.Sm>
      <RetryButton size="small" color="secondary" onRetry={onRetry} />
    </Row>
  );
}

const styles = StyleSheet.create({ row: { gap: 12 }, text: { flexShrink: 1 } });
