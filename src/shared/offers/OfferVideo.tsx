import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Suspense } from 'react';
import { StyleSheet } from 'react-native';

const Video = lazyPart(async () => ({ default: (await import('@platform/video')).Video }));

/** Silently repeats over a card's picture, which stays for members who prefer less motion. */
export function OfferVideo({ url }: { url?: string }) {
  const isStill = useReducedMotion();
  if (!url || isStill) return null;
  return (
    <Suspense fallback={null}>
      <Video uri={url} isMuted isLooping style={StyleSheet.absoluteFill} />
    </Suspense>
  );
}
