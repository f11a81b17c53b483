import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { GROUND_COLORS } from '@platform/map/tiles';
import { useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { MAP_PLACEHOLDER_FADE_MS } from './constants';

const PILLS = {
  light: { backgroundColor: '#FFFFFFB3', borderColor: '#00000040' },
  dark: { backgroundColor: '#000000B3', borderColor: '#FFFFFF40' },
};

export function SearchAreaButton({ onPress, isDarkMode }: { onPress: () => void; isDarkMode: boolean }) {
  return (
    <PressTarget
      role="button"
      onPress={onPress}
      reach={4}
      style={[styles.pill, PILLS[isDarkMode ? 'dark' : 'light']]}
      pressedStyle={styles.pressed}
    >
      <Icon token="list-magnifying-glass-regular" size="content-xs" color="visual/accent/accent-primary" />
      <Label.Sm weight="emphasis">Search this area</Label.Sm>
    </PressTarget>
  );
}

const HIDE_DELAY_MS = 300;

/** Stays a moment after a search, so that it doesn't flicker between two of them. */
export function SearchIndicator({ isLoading }: { isLoading: boolean }) {
  const { type } = useZelkTheme();
  const [isShown, setShown] = useState(isLoading);
  useEffect(() => {
    if (isLoading) return setShown(true);
    const timer = setTimeout(() => setShown(false), HIDE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isLoading]);
  if (!isShown) return null;
  return (
    <View accessible role="progressbar" aria-label="Searching" style={[styles.pill, PILLS[type]]}>
      <View aria-hidden>
        <ActivityIndicator size="small" />
      </View>
    </View>
  );
}

/** Covers the map until it is ready, then fades. */
export function MapPlaceholderOverlay({ showMapLoadingOverlay }: { showMapLoadingOverlay: boolean }) {
  const backgroundColor = GROUND_COLORS[useZelkTheme().type];
  const fade = useAnimatedStyle(() => ({
    opacity: withTiming(showMapLoadingOverlay ? 1 : 0, { duration: MAP_PLACEHOLDER_FADE_MS }),
  }));
  if (Platform.OS === 'android') return null;
  return <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, { backgroundColor }, fade]} />;
}

/** Calms the map under the status bar and the header. */
export function BlurGradient({ height }: { height: number }) {
  const ground = GROUND_COLORS[useZelkTheme().type];
  if (Platform.OS === 'android') return null;
  const backgroundImage = `linear-gradient(to bottom, ${ground}E6, ${ground}00)`;
  return <View pointerEvents="none" style={[styles.strip, { height, backgroundImage }]} />;
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 14,
    borderRadius: 20,
    borderWidth: 1,
    ...(Platform.OS === 'web' && { backdropFilter: 'blur(8px)' }),
  },
  pressed: { opacity: 0.4 },
  strip: { position: 'absolute', top: 0, left: 0, right: 0 },
});
