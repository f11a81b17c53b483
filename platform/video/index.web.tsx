import { type SyntheticEvent, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { VideoProps } from './types';

/** Load failures arrive as the element's `error` event, and a pause that interrupts the start is no failure. */
function play(video: HTMLVideoElement, onRefused: (error: Error) => void) {
  video.play().catch((error: Error) => {
    if (error.name !== 'NotAllowedError') return;
    // To save power, some browsers start no video by themselves, not even a muted one.
    if (video.muted) return onRefused(error);
    video.muted = true;
    play(video, onRefused);
  });
}

/** Each address gets an element of its own, so no state or late event carries over. */
export const Video = (props: VideoProps) => <Player key={props.uri} {...props} />;

function Player({
  ref,
  uri,
  accessibilityLabel,
  isPaused = false,
  isMuted = false,
  isLooping = false,
  hasControls = false,
  contentFit = 'cover',
  onReady,
  onProgress,
  progressInterval = 250,
  onEnd,
  onError,
  style,
  testID,
}: VideoProps) {
  const element = useRef<HTMLVideoElement>(null);
  const reportedAt = useRef(Number.NEGATIVE_INFINITY);

  /** Browsers report up to four times a second, and have no setting for it. */
  function report({ currentTarget: { currentTime, duration }, timeStamp }: SyntheticEvent<HTMLVideoElement>) {
    // The events come at uneven times, so one that is a little early still counts.
    if (timeStamp - reportedAt.current < progressInterval - 125) return;
    reportedAt.current = timeStamp;
    onProgress?.({ currentTime, duration: Number.isFinite(duration) ? duration : 0 });
  }

  // Set after mounting: React drops the events of an element it hasn't committed, so an early failure would be lost.
  useEffect(() => {
    if (element.current) element.current.src = uri;
  }, [uri]);

  const onRefused = useEffectEvent((error: Error) => onError?.(error));
  const hasStarted = useRef(false);
  useEffect(() => {
    if (!element.current) return;
    if (isPaused) return element.current.pause();
    if (hasControls && hasStarted.current) return;
    hasStarted.current = true;
    play(element.current, (error) => onRefused(error));
  }, [isPaused, hasControls]);

  useImperativeHandle(ref, () => ({
    seekTo(seconds) {
      if (element.current) element.current.currentTime = seconds;
    },
  }));

  return (
    <View testID={testID} style={style}>
      <video
        ref={element}
        muted={isMuted}
        loop={isLooping}
        controls={hasControls}
        playsInline
        preload="auto"
        disablePictureInPicture
        aria-label={accessibilityLabel}
        aria-hidden={accessibilityLabel ? undefined : true}
        onLoadedData={() => onReady?.()}
        onTimeUpdate={report}
        onEnded={() => onEnd?.()}
        onError={({ currentTarget }) =>
          onError?.(new Error(currentTarget.error?.message || 'The video could not be played'))
        }
        style={{ position: 'absolute', width: '100%', height: '100%', objectFit: contentFit }}
      />
    </View>
  );
}
