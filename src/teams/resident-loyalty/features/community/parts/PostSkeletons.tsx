import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import { StyleSheet, View } from 'react-native';

/** The shape of posts that are loading. */
export const PostSkeletons = () => (
  <LoadingState label="Loading posts">
    {[0, 1, 2].map((index) => (
      <Box key={index} gap="between-md" style={styles.post}>
        <View style={styles.head}>
          <Skeleton width={40} height={40} borderRadius={20} />
          <Box flex={1} gap="between-sm">
            <Skeleton width="40%" height={14} />
            <Skeleton width="25%" height={12} />
          </Box>
        </View>
        <Skeleton width="100%" height={14} />
        <Skeleton width="70%" height={14} />
      </Box>
    ))}
  </LoadingState>
);

const styles = StyleSheet.create({
  post: { paddingTop: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
