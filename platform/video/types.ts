import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface VideoHandle {
  seekTo(seconds: number): void;
}

export interface VideoProgress {
  /** In seconds. */
  currentTime: number;
  /** In seconds; 0 while unknown. */
  duration: number;
}

/** Plays as soon as it can, unless paused. Transparent until the first frame, so a still picture can lie behind it. */
export interface VideoProps {
  ref?: Ref<VideoHandle>;
  uri: string;
  /** Leave out for a decorative video. */
  accessibilityLabel?: string;
  isPaused?: boolean;
  /** A browser that refuses sound before the member's first press plays the video muted instead. */
  isMuted?: boolean;
  isLooping?: boolean;
  /** The system's own controls, to seek and to enlarge. From its start on the member decides whether it plays; `isPaused` only stops it. */
  hasControls?: boolean;
  contentFit?: 'cover' | 'contain';
  /** The first frame can be shown. */
  onReady?: () => void;
  /** Called while playing, about every `progressInterval`. */
  onProgress?: (progress: VideoProgress) => void;
  /** Milliseconds between two reports. Default 250, which is also the least. */
  progressInterval?: number;
  /** Never called while looping. */
  onEnd?: () => void;
  onError?: (error: Error) => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}
