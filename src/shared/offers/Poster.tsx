import { PressTarget } from '@kit/controls/press/PressTarget';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { OfferImage, pressStyles } from './card-content';

const SCRIM = ['#0B0C1000', '#0B0C10B8', '#0B0C10F0'] as const;

interface Props {
  imageUrl?: string;
  fallbackImageUrl?: string;
  /** Lies over the picture's top. */
  overlay?: ReactNode;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** Lies on a dark scrim, so it needs the colors of dark mode. */
  children: ReactNode;
}

/** A card that is all picture, with its text along the bottom. */
export const Poster = ({ imageUrl, fallbackImageUrl, overlay, onPress, style, children }: Props) => (
  <PressTarget onPress={onPress} pressedStyle={pressStyles.pressed} style={[styles.poster, style]}>
    <OfferImage url={imageUrl} fallbackUrl={fallbackImageUrl} width={358} style={StyleSheet.absoluteFill} />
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
