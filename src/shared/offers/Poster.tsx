import { PressTarget } from '@kit/controls/press/PressTarget';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { OfferImage, pressStyles } from './card-content';
import { OfferVideo } from './OfferVideo';

const SCRIM = ['#0B0C1000', '#0B0C10B8', '#0B0C10F0'] as const;

interface Props {
  imageUrl?: string;
  fallbackUrls?: readonly string[];
  /** Plays over the picture, without sound. */
  videoUrl?: string;
  /** Lies over the picture's top. */
  overlay?: ReactNode;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** Lies on a dark scrim, so it needs the colors of dark mode. */
  children: ReactNode;
}

/** A card that is all picture, with its text along the bottom. */
export const Poster = ({ imageUrl, fallbackUrls, videoUrl, overlay, onPress, style, children }: Props) => (
  <PressTarget onPress={onPress} pressedStyle={pressStyles.pressed} style={[styles.poster, style]}>
    <OfferImage url={imageUrl} fallbackUrls={fallbackUrls} width={358} style={StyleSheet.absoluteFill} />
    <OfferVideo url={videoUrl} />
    <View style={styles.text}>
      <LinearGradient colors={SCRIM} locations={[0, 0.4, 1]} style={StyleSheet.absoluteFill} />
      {children}
    </View>
    {overlay}
  </PressTarget>
);

const styles = StyleSheet.create({
  poster: { flexGrow: 1, justifyContent: 'flex-end', borderRadius: 24, overflow: 'hidden' },
  text: { gap: 6, padding: 20, paddingTop: 64 },
});
