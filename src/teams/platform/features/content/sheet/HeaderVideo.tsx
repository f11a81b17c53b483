import { CoreImage } from '@kit/images/CoreImage';
import { useVideoPlayer, VideoView } from 'expo-video';
import { StyleSheet, View } from 'react-native';

interface HeaderVideoProps {
  streamingUrl: string;
  thumbnailUrl: string;
}

/** Plays without sound and over again. Until it does, and where it can't, its still picture shows. */
export default function HeaderVideo({ streamingUrl, thumbnailUrl }: HeaderVideoProps) {
  const player = useVideoPlayer(streamingUrl, (fresh) => {
    fresh.loop = true;
    fresh.muted = true;
    fresh.play();
  });
  return (
    <View style={styles.frame}>
      <CoreImage source={{ uri: thumbnailUrl }} style={StyleSheet.absoluteFill} />
      <VideoView player={player} nativeControls={false} contentFit="cover" style={StyleSheet.absoluteFill} />
    </View>
  );
}

const styles = StyleSheet.create({ frame: { width: '100%', aspectRatio: 1.9 } });
