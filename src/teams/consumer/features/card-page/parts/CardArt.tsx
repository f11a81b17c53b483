/*
 * Draws card pictures, one alone or three as a fan. The fan takes the first design of each of the
 * first three products and turns two of them outward while they fade in, all driven by a single
 * animated value. Until the products arrive, plain backgrounds of the same size hold the place.
 */
import { useGetCardProductsQuery } from '@core/features/zelk-card/requests';
import { CoreImage } from '@kit/images/CoreImage';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';

/** The side cards turn about a point this far below their center. */
const PIVOT = 186;
/**
 * With the pivot 186 below, 8 degrees move a side card's center about 26 sideways and 2 down.
 */
const ANGLE = 8;

export const CardArt = ({ imageUrl }: { imageUrl?: string }) => (
  <Box aria-hidden bg="element/background/container" style={styles.art}>
    {imageUrl && <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} />}
  </Box>
);

/** The three editions, fanned out. */
export function CardArtFan() {
  // The first product is the middle card, the second the left and the third the right.
  const [middle, left, right] =
    useGetCardProductsQuery().data?.products.map(({ designs }) => designs[0]?.cardImageUrl) ?? [];
  // With reduced motion the fan opens at once, without a visible turn.
  const duration = useReducedMotion() ? 0 : 800;
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(
    () => Animated.timing(progress, { toValue: 1, duration, useNativeDriver: Platform.OS !== 'web' }).start(),
    [progress, duration],
  );

  // Shifting down, turning and shifting back moves the center of rotation to the pivot.
  const turnedBy = (degrees: number) => ({
    opacity: progress,
    transform: [
      { translateY: PIVOT },
      { rotate: progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', `${degrees}deg`] }) },
      { translateY: -PIVOT },
    ],
  });
  // The middle card comes last so that it lies on top of the others.
  return (
    <View style={styles.anchor}>
      <Animated.View style={[StyleSheet.absoluteFill, turnedBy(-ANGLE)]}>
        <CardArt imageUrl={left} />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, turnedBy(ANGLE)]}>
        <CardArt imageUrl={right} />
      </Animated.View>
      <CardArt imageUrl={middle} />
    </View>
  );
}

const styles = StyleSheet.create({
  art: { width: 82, height: 52, borderRadius: 3, overflow: 'hidden' },
  anchor: { width: 82, height: 52, alignSelf: 'center', marginVertical: 24 },
});
