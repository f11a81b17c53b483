import { onAppStateChange } from '@platform/app-state';
import { useEventListener } from 'expo';
import { setIsAudioActiveAsync } from 'expo-audio';
import { useVideoPlayer, type VideoPlayer, VideoView } from 'expo-video';
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { useIsSystemViewOpen } from '../window-overlay/system-views';
import type { VideoProps } from './types';

interface Settings {
  isMuted: boolean;
  isLooping: boolean;
  progressInterval: number;
}

/** What stops an Android phone's music stops it for good, so there it only becomes quieter for as long as a video plays. */
const besideMusic = Platform.select({ android: 'duckOthers', default: 'auto' } as const);

let withSound = 0;

/**
 * For a video with sound, from its start until it is paused or gone. An iPhone lets the music that it has stopped go on once
 * the app says that it has no more use for the sound. Another clip may follow at once.
 */
function holdSound() {
  withSound += 1;
  return () => {
    withSound -= 1;
    setTimeout(() => {
      if (withSound === 0) setIsAudioActiveAsync(false).catch(() => {});
    }, 500);
  };
}

function configure(player: VideoPlayer, { isMuted, isLooping, progressInterval }: Settings) {
  player.muted = isMuted;
  player.loop = isLooping;
  player.timeUpdateEventInterval = progressInterval / 1000;
  // A silent video must not stop the member's music.
  player.audioMixingMode = isMuted ? 'mixWithOthers' : besideMusic;
  // What repeats for ever is decoration, and a phone left lying beside it must still lock.
  player.keepScreenOnWhilePlaying = !isLooping;
}

/** Each address gets a player of its own, so no state or late event carries over. */
export const Video = (props: VideoProps) => <Player key={props.uri} {...props} />;

function Player({
  ref,
  uri,
  accessibilityLabel,
  isPaused: isStopped = false,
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
  const player = useVideoPlayer(uri);
  // An iPhone draws its browser, which a link may open, over the app, and the sound would go on beneath it.
  const isPaused = useIsSystemViewOpen() || isStopped;
  const [isReady, setReady] = useState(false);

  useEffect(
    () => configure(player, { isMuted, isLooping, progressInterval }),
    [player, isMuted, isLooping, progressInterval],
  );
  const hasEnded = useRef(false);
  const hasStarted = useRef(false);
  useEffect(() => {
    if (isPaused) return player.pause();
    if (hasControls && hasStarted.current) return undefined;
    hasStarted.current = true;
    player.play();
    if (hasControls) return undefined;
    // The system pauses whatever plays when the member leaves the app, and leaves it so.
    return onAppStateChange((state) => {
      if (state === 'active' && !hasEnded.current) player.play();
    });
  }, [player, isPaused, hasControls]);
  const isSilent = isMuted || isPaused || Platform.OS !== 'ios';
  useEffect(() => (isSilent ? undefined : holdSound()), [isSilent]);
  useImperativeHandle(ref, () => ({
    seekTo(seconds) {
      hasEnded.current = false;
      player.seekBy(seconds - player.currentTime);
    },
  }));

  useEventListener(player, 'timeUpdate', ({ currentTime }) => onProgress?.({ currentTime, duration: player.duration }));
  useEventListener(player, 'playToEnd', () => {
    if (isLooping) return;
    hasEnded.current = true;
    onEnd?.();
  });
  useEventListener(player, 'statusChange', ({ status, error }) => {
    if (status === 'error') onError?.(new Error(error?.message ?? 'The video could not be played'));
    if (status !== 'readyToPlay' || isReady) return;
    setReady(true);
    onReady?.();
  });

  return (
    <VideoView
      player={player}
      nativeControls={hasControls}
      contentFit={contentFit}
      // Android's default surface ignores opacity and rounded corners.
      surfaceType="textureView"
      // As one element, it would keep its controls from screen readers.
      accessible={Boolean(accessibilityLabel) && !hasControls}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={[style, !isReady && { opacity: 0 }]}
    />
  );
}
