import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { StyleSheet } from 'react-native';
import type { ImageGroupRecord } from '../types';

/** The pictures of an experience page, to swipe through. */
export function ExperienceImageGroup({ imageGroup }: { imageGroup: ImageGroupRecord }) {
  return (
    <HorizontalScroller contentContainerStyle={styles.content}>
      {imageGroup.images.map(({ url }, index) => (
        <CoreImage key={`${index}-${url}`} source={{ uri: url }} resizeMode="cover" style={styles.picture} />
      ))}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, gap: 16, alignItems: 'center' },
  picture: { width: 280, height: 280, borderRadius: 8 },
});
