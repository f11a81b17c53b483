import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Video } from '@platform/video';
import type { VideoHandle } from '@platform/video/types';
import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  uri: string;
  thumbnailUrl: string;
  title: string;
  startsPlaying?: boolean;
  /** Once started, the system's controls take the place of a press. */
  hasControls?: boolean;
  /** Another screen covers this one. */
  isHidden?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A video with sound. A press plays and pauses it; it loads when it is first played. */
export function VideoFrame({
  uri,
  thumbnailUrl,
  title,
  startsPlaying = false,
  hasControls = false,
  isHidden = false,
  style,
}: Props) {
  const video = useRef<VideoHandle>(null);
  const [status, setStatus] = useState<'new' | 'playing' | 'paused' | 'ended' | 'failed'>(
    startsPlaying ? 'playing' : 'new',
  );
  const [hasFrame, setHasFrame] = useState(false);
  const isPlaying = status === 'playing';

  function toggle() {
    if (status === 'ended') video.current?.seekTo(0);
    setStatus(isPlaying ? 'paused' : 'playing');
  }

  const isLoaded = status !== 'new' && status !== 'failed';
  const picture = (
    <>
      {!hasFrame && (
        <CoreImage source={{ uri: thumbnailUrl }} alt="" resizeMode="cover" style={StyleSheet.absoluteFill} />
      )}
      {isLoaded && (
        <Video
          ref={video}
          uri={uri}
          accessibilityLabel={hasControls ? title : undefined}
          contentFit="contain"
          hasControls={hasControls}
          isPaused={!isPlaying || isHidden}
          onReady={() => setHasFrame(true)}
          onEnd={hasControls ? undefined : () => setStatus('ended')}
          onError={() => {
            setHasFrame(false);
            setStatus('failed');
          }}
          style={StyleSheet.absoluteFill}
        />
      )}
    </>
  );
  if (hasControls && isLoaded) {
    return (
      <View style={style}>
        <View style={styles.frame}>{picture}</View>
      </View>
    );
  }
  return (
    <View style={style}>
      <PressTarget onPress={toggle} aria-label={`${isPlaying ? 'Pause' : 'Play'} ${title}`} style={styles.frame}>
        {picture}
        {!isPlaying && (
          <Box
            alignItems="center"
            justifyContent="center"
            width="content-5xl"
            height="content-5xl"
            radius="radius-max"
            bg="element/background/surface"
          >
            <Icon token={status === 'ended' ? 'arrow-counter-clockwise-regular' : 'play-fill'} size="content-md" />
          </Box>
        )}
      </PressTarget>
      {status === 'failed' && (
        <Secondary.Xs role="alert">We couldn’t play this video. Press to try again.</Secondary.Xs>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    overflow: 'hidden',
    backgroundColor: '#000',
  },
});
