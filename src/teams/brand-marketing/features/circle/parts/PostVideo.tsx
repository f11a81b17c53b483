/*
 * Plays a post's video in place or filling its container, with one press target over the picture
 * that starts, pauses and retries. The player is mounted at the first press and taken away after
 * an error, so the still picture stands in before and after. What is drawn depends on React state,
 * while the position, the tracking mark and the fading button live in refs and a shared value,
 * which change without a render.
 */
import { selectUserId } from '@core/features/user/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { ThemeProvider, useGetTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { Video } from '@platform/video';
import type { VideoHandle } from '@platform/video/types';
import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { getVideoUrl } from '../rules';
import { trackCircleEvent } from '../track';
import type { BlogPost, VideoAsset } from '../types';

/**
 * The two times add up: the button is gone 3.5 seconds after play was pressed, 1.5 at full
 * strength and 2 fading.
 */
const CONTROLS_STAY_MS = 1500;
const CONTROLS_FADE_MS = 2000;

interface Props {
  asset: VideoAsset;
  blogPost: Pick<BlogPost, 'id' | 'title'>;
  /** Fills its container and has no button for the whole screen. */
  isFullScreen?: boolean;
}

/** A post's video. It plays when the member asks for it. */
export function PostVideo({ asset, blogPost, isFullScreen = false }: Props) {
  const { navigateTo } = useZelkNavigation();
  // Joins isPlaying in deciding whether the player is paused. Opening another screen halts the
  // video without touching isPlaying, so it goes on by itself when the member returns.
  const isFocused = useIsFocused();
  const userId = useSelector(selectUserId);
  // Always the dark theme's colors, as the controls lie on a picture and not on the page's
  // surface.
  const { color } = useGetTheme('dark').newTheme;
  const player = useRef<VideoHandle>(null);
  // Percent of the video played, from 0 to 100. In a ref, since it changes constantly during
  // playback and nothing drawn depends on it.
  const progress = useRef(0);
  const isTracked = useRef(false);
  // Never goes back to false. Together with hasFailed it decides whether the player is mounted.
  const [hasStarted, setHasStarted] = useState(false);
  const [isPlaying, setIsPlaying] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const controls = useSharedValue(1);
  const controlsStyle = useAnimatedStyle(() => ({ opacity: controls.get() }));

  function play() {
    // At the end, pressing play means starting over. The position is reset here too, because a
    // pause before the next progress report would otherwise cause a second rewind.
    if (progress.current >= 100) {
      player.current?.seekTo(0);
      progress.current = 0;
    }
    controls.set(1);
    setIsPlaying(true);
    setHasStarted(true);
    setHasFailed(false);
    // Counts one view for as long as the component is mounted, however often the member pauses and
    // resumes. If the user's id isn't there yet, the mark stays unset and a later press can still
    // count.
    if (!isTracked.current && userId) {
      isTracked.current = true;
      trackCircleEvent('VIDEO_VIEWED', 'AMBREL_POST_DETAIL', {
        blogPostTitle: blogPost.title,
        blogPostId: blogPost.id,
        userId,
      });
    }
    // Only the opacity fades: the press target around the button stays, so a press on the bare
    // picture still pauses.
    controls.set(withDelay(CONTROLS_STAY_MS, withTiming(0, { duration: CONTROLS_FADE_MS })));
  }

  // Setting a plain value also cancels a fade that is waiting or running, so the button is back at
  // once.
  function pause() {
    setIsPlaying(false);
    controls.set(1);
  }

  const name = asset.alt || blogPost.title;
  return (
    <View style={isFullScreen ? styles.fill : styles.frame}>
      {/* On the whole screen, the still picture would show beside a video of other proportions. */}
      {!(isFullScreen && hasStarted) && (
        <CoreImage
          source={{ uri: asset.video?.thumbnailUrl }}
          alt=""
          resizeMode={isFullScreen ? 'contain' : 'cover'}
          style={StyleSheet.absoluteFill}
        />
      )}
      {hasStarted && !hasFailed && (
        <Video
          ref={player}
          uri={getVideoUrl(asset)}
          accessibilityLabel={name}
          contentFit={isFullScreen ? 'contain' : 'cover'}
          isPaused={!isPlaying || !isFocused}
          onProgress={({ currentTime, duration }) => {
            // While the duration is unknown, 0 / 0 would give NaN and a position above zero would
            // give Infinity, which play would take for the end. Normally 15 of 60 seconds give 25.
            progress.current = duration > 0 ? (currentTime / duration) * 100 : 0;
          }}
          onEnd={() => {
            // The last progress report may fall short of the end, say 29.8 of 30 seconds, or 99.3.
            // Setting 100 makes sure that the next press rewinds.
            progress.current = 100;
            pause();
          }}
          onError={() => {
            // Removes the player and shows the message. The next press clears the flag in play,
            // which mounts a fresh player for another attempt.
            setHasFailed(true);
            pause();
          }}
          style={StyleSheet.absoluteFill}
        />
      )}
      <PressTarget
        aria-label={isPlaying ? `Pause ${name}` : `Play ${name}`}
        onPress={isPlaying ? pause : play}
        style={styles.target}
      >
        <Animated.View
          style={[styles.mark, { backgroundColor: color['visual/background/material/overlay/thick'] }, controlsStyle]}
        >
          <ThemeProvider colorOptions={{ mode: 'dark' }}>
            <Icon token={isPlaying ? 'pause-fill' : 'play-fill'} size="content-md" />
          </ThemeProvider>
        </Animated.View>
        {hasFailed && (
          <Label.Sm role="alert" style={[styles.failure, { color: color['element/foreground/content/on-surface'] }]}>
            This video won’t play right now. Tap to try again.
          </Label.Sm>
        )}
      </PressTarget>
      {!isFullScreen && (
        <ButtonIcon
          icon="arrow-square-out-regular"
          accessibilityLabel="Full screen"
          color="secondary"
          colorOptions={{ mode: 'dark' }}
          onPress={() => {
            // Without this, isPlaying would stay true and the video here would resume as soon as
            // the sheet is closed.
            pause();
            // The post may be the whole record at run time, so just the two fields that the route
            // needs are copied into its params.
            navigateTo('AmbrelVideoSheet', { video: asset, blogPost: { id: blogPost.id, title: blogPost.title } });
          }}
          style={styles.expand}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%', aspectRatio: 16 / 9, borderRadius: 16, overflow: 'hidden' },
  fill: { flex: 1 },
  target: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 10 },
  mark: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
  failure: { backgroundColor: '#000000B8', paddingVertical: 6, paddingHorizontal: 12, borderRadius: 8 },
  expand: { position: 'absolute', right: 10, bottom: 10 },
});
