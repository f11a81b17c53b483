import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { StyleSheet, View } from 'react-native';

export const BrandCardSkeleton = ({ width = 110, height = 60 }: { width?: number; height?: number }) => (
  <Skeleton width={width} height={height} borderRadius={20} />
);

export const FitnessBrandsBannerSkeleton = ({ cardCount = 5 }: { cardCount?: number }) => (
  <LoadingState label="Loading studios">
    <View style={styles.row}>
      {Array.from({ length: cardCount }, (_, index) => (
        <BrandCardSkeleton key={index} />
      ))}
    </View>
  </LoadingState>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 16, paddingVertical: 6, overflow: 'hidden' } });
