import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ReachByKeys } from '@kit/layout/ReachByKeys';
import { SplitRow } from '@kit/layout/SplitRow';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Secondary } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';

interface Props {
  hasMore: boolean;
  isLoading: boolean;
  hasFailed: boolean;
  onRetry: () => unknown;
}

/** Stands above a chat’s messages, where the earlier ones load. */
export function EarlierMessages({ hasMore, isLoading, hasFailed, onRetry }: Props) {
  return (
    <View style={hasMore && styles.place}>
      <ReachByKeys />
      {isLoading && <ActivityIndicator />}
      {hasFailed && !isLoading && (
        <SplitRow end={<RetryButton size="small" color="secondary" onRetry={onRetry} />}>
          <Secondary.Sm role="alert">We couldn’t load earlier messages.</Secondary.Sm>
        </SplitRow>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ place: { minHeight: 50, justifyContent: 'center' } });
