/*
 * Draws placeholder blocks while an order loads: a row with a square and two lines, a centered
 * amount and two tall cards. It holds no state and takes no props, so it can stand in before any
 * session is there.
 */
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Row } from '@kit/layout/Row';
import { LoadingState } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

/** The shape of an order: from whom, how much, and the cards below. */
export const CheckoutSkeleton = () => (
  <LoadingState label="Loading your order">
    <Row style={styles.merchant}>
      <Skeleton width={48} height={48} borderRadius={12} />
      <Box gap="between-xs">
        <Skeleton width={140} height={20} />
        <Skeleton width={180} height={14} />
      </Box>
    </Row>
    <Box alignItems="center" gap="between-xs">
      <Skeleton width={52} height={12} />
      <Skeleton width={170} height={44} borderRadius={12} />
    </Box>
    <Skeleton height={150} borderRadius={16} />
    <Skeleton height={190} borderRadius={16} />
  </LoadingState>
);

/**
 * Separates the square from the two lines beside it.
 */
const styles = StyleSheet.create({ merchant: { gap: 12 } });
