import { Video } from '@platform/video';
import { StyleSheet, View } from 'react-native';

interface Props {
  videoUrl: string;
  onLoad?: () => void;
  onError?: (error: Error) => void;
}

/** Loads a video without showing it, so that it starts at once when a screen needs it. */
export const VideoPreloader = ({ videoUrl, onLoad, onError }: Props) => (
  <View aria-hidden style={styles.hidden}>
    <Video uri={videoUrl} isPaused isMuted onReady={onLoad} onError={onError} style={styles.player} />
  </View>
);

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 0, height: 0, opacity: 0, overflow: 'hidden' },
  player: { width: 1, height: 1 },
});
