import { StyleSheet, View } from 'react-native';
import { Skeleton } from '../controls/skeletons/Skeleton';
import { LAYOUT } from '../tokens/sizes';

const lines = ['100%', '94%', '98%', '62%'] as const;

/** The shape of a page with a picture, a title and text. */
export const ArticleLoading = () => (
  <View accessible style={styles.page} role="progressbar" aria-label="Loading">
    <Skeleton height={220} width="100%" borderRadius={16} />
    <Skeleton height={28} width="72%" borderRadius={8} />
    {[...lines, ...lines].map((width, index) => (
      <Skeleton key={index} height={14} width={width} borderRadius={6} />
    ))}
  </View>
);

const styles = StyleSheet.create({ page: { gap: 14, padding: LAYOUT.body['margin-standard'] } });
