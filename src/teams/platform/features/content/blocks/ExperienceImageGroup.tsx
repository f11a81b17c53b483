import { CoreImage } from '@kit/images/CoreImage';
import { FlatList, StyleSheet } from 'react-native';
import type { ImageGroupRecord } from '../types';

/** The pictures of an experience page, to swipe through. */
export function ExperienceImageGroup({ imageGroup }: { imageGroup: ImageGroupRecord }) {
  return (
    <FlatList
      horizontal
      data={imageGroup.images}
      keyExtractor={({ url }, index) => `${index}-${url}`}
      renderItem={({ item }) => <CoreImage source={{ uri: item.url }} resizeMode="cover" style={styles.picture} />}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, gap: 16, alignItems: 'center' },
  picture: { width: 280, height: 280, borderRadius: 8 },
});
