import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { LoadingState } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';

export const FitnessClassSectionCardSkeleton = () => (
  <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-2xl">
    <Skeleton width={62} height={32} />
    <Box flex={1} gap="between-xs">
      <Skeleton width="60%" />
      <Skeleton width="75%" height={14} />
    </Box>
    <Skeleton width={72} height={36} borderRadius={18} />
  </Box>
);

export const FitnessStudioSectionCardSkeleton = () => (
  <Box gap="between-md" py="padding-2xl">
    <Box flexDirection="row" alignItems="center" gap="between-md">
      <Skeleton width={72} height={72} borderRadius={12} />
      <Box flex={1} gap="between-xs">
        <Skeleton width="55%" height={18} />
        <Skeleton width="40%" height={14} />
      </Box>
    </Box>
    <Box flexDirection="row" gap="between-sm">
      <Skeleton width={104} height={48} borderRadius={12} />
      <Skeleton width={104} height={48} borderRadius={12} />
      <Skeleton width={104} height={48} borderRadius={12} />
    </Box>
  </Box>
);

interface ListProps {
  rowCount?: number;
}

const listOf = (Row: ComponentType) =>
  function SkeletonList({ rowCount = 3 }: ListProps) {
    return (
      <LoadingState label="Loading classes">
        <View style={styles.list}>
          {Array.from({ length: rowCount }, (_, index) => (
            <View key={index}>
              {index > 0 && <Divider />}
              <Row />
            </View>
          ))}
        </View>
      </LoadingState>
    );
  };

export const FitnessClassSectionCardListSkeleton = listOf(FitnessClassSectionCardSkeleton);
export const FitnessStudioSectionCardListSkeleton = listOf(FitnessStudioSectionCardSkeleton);

const styles = StyleSheet.create({ list: { alignSelf: 'stretch' } });
