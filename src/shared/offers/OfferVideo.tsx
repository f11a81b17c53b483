import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useVisibility } from './use-visibility';

const Video = lazyPart(async () => ({ default: (await import('@platform/video')).Video }));

/** Plays only while it is in sight: a feed stays open behind other screens, and a phone's battery would pay for it. */
function MovingPicture({ url }: { url: string }) {
  const [isInSight, setInSight] = useState(false);
  const view = useVisibility((percent) => setInSight(percent > 0));
  return (
    <View ref={view} collapsable={false} style={StyleSheet.absoluteFill}>
      <Suspense fallback={null}>
        <Video uri={url} isMuted isLooping isPaused={!isInSight} style={StyleSheet.absoluteFill} />
      </Suspense>
    </View>
  );
}

/** Silently repeats over a card's picture, which stays for members who prefer less motion. */
export function OfferVideo({ url }: { url?: string }) {
  const isStill = useReducedMotion();
  return url && !isStill ? <MovingPicture url={url} /> : null;
}
