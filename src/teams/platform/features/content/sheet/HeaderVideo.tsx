import { CoreImage } from '@kit/images/CoreImage';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Video } from '@platform/video';
import { StyleSheet, View } from 'react-native';

interface HeaderVideoProps {
  streamingUrl: string;
  thumbnailUrl: string;
}

/** A muted loop. The thumbnail shows until it plays, when it fails, and for members who prefer reduced motion. */
export default function HeaderVideo({ streamingUrl, thumbnailUrl }: HeaderVideoProps) {
  const isMotionReduced = useReducedMotion();
  return (
    <View style={styles.frame}>
      <CoreImage source={{ uri: thumbnailUrl }} style={StyleSheet.absoluteFill} />
      {!isMotionReduced && <Video uri={streamingUrl} isMuted isLooping style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { width: '100%', aspectRatio: 1.9 } });
