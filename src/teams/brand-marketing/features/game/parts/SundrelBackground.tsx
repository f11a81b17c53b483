import { CoreImage } from '@kit/images/CoreImage';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { resolveServiceUrl } from '@platform/http/service-origin';
import { Video } from '@platform/video';
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { VideoPlaybackContext } from '../playback';

export interface VideoBackground {
  type: 'video';
  videoUrl: string;
  /** Takes the video's place for members who prefer reduced motion. */
  stillUrl?: string;
  scrim?: 'landing' | 'reveal-round';
  muted?: boolean;
  repeat?: boolean;
}

export interface ImageBackground {
  type: 'blurred-image';
  imageUrl: string;
}

export type BackgroundConfig = VideoBackground | ImageBackground | { type: 'none' };

const SURFACE = 'element/background/surface' satisfies ColorToken;
const scrim = (step: 100 | 400 | 600) =>
  `visual/background/scrim/scrim-harmony-alpha/scrim-harmony-${step}` as const satisfies ColorToken;

const SCRIM_STOPS = { landing: [0, 0.4, 0.8365], 'reveal-round': [0, 0.4, 0.84] } as const;

/** Transparent until the medium can be shown. */
function useFadeIn() {
  const opacity = useSharedValue(0);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return { style, fadeIn: () => opacity.set(withTiming(1, { duration: 500 })) };
}

function VideoLayer({ videoUrl, stillUrl, scrim: name, muted, repeat, isPaused }: VideoBackground & Pausable) {
  const { color } = useZelkTheme().newTheme;
  const notifier = use(VideoPlaybackContext);
  const isMotionReduced = useReducedMotion();
  const { style, fadeIn } = useFadeIn();
  return (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, style]}>
        {isMotionReduced ? (
          <CoreImage source={{ uri: stillUrl }} alt="" onLoad={fadeIn} style={StyleSheet.absoluteFill} />
        ) : (
          <Video
            uri={resolveServiceUrl(videoUrl)}
            isPaused={isPaused}
            isMuted={muted}
            isLooping={repeat}
            onReady={fadeIn}
            progressInterval={1000}
            onProgress={({ currentTime }) => notifier?.notifyProgress(currentTime)}
            onEnd={() => notifier?.notifyEnd()}
            // A clip that can't be played must not stop the reveal.
            onError={() => notifier?.notifyEnd()}
            style={StyleSheet.absoluteFill}
          />
        )}
      </Animated.View>
      {name && Object.hasOwn(SCRIM_STOPS, name) && (
        <LinearGradient
          colors={[color[scrim(100)], 'transparent', color[scrim(600)]]}
          locations={SCRIM_STOPS[name]}
          style={StyleSheet.absoluteFill}
        />
      )}
    </>
  );
}

function BlurredImageLayer({ imageUrl }: ImageBackground) {
  const { color } = useZelkTheme().newTheme;
  const { style, fadeIn } = useFadeIn();
  return (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, style]}>
        <CoreImage source={{ uri: imageUrl }} alt="" blurRadius={20} onLoad={fadeIn} style={StyleSheet.absoluteFill} />
      </Animated.View>
      <View style={[StyleSheet.absoluteFill, { backgroundColor: color[scrim(400)] }]} />
      <LinearGradient colors={['transparent', color[SURFACE]]} locations={[0, 0.35]} style={StyleSheet.absoluteFill} />
    </>
  );
}

interface Pausable {
  /** While another screen covers the game. */
  isPaused?: boolean;
}

interface Props extends Pausable {
  config: BackgroundConfig;
  children?: ReactNode;
}

/** The full-screen medium behind a screen of the game. */
export function SundrelBackground({ config, isPaused, children }: Props) {
  const { color } = useZelkTheme().newTheme;
  return (
    <View style={[styles.fill, { backgroundColor: color[SURFACE] }]}>
      <View style={[StyleSheet.absoluteFill, styles.media]} aria-hidden>
        {config.type === 'video' && <VideoLayer key={config.videoUrl} isPaused={isPaused} {...config} />}
        {config.type === 'blurred-image' && <BlurredImageLayer key={config.imageUrl} {...config} />}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, media: { overflow: 'hidden' } });
