import { Box } from '@kit/styles/Box';
import { Platform, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { PaginationBullets } from '../../../parts/PaginationBullets';
import type { CardSelectorProduct } from '../content';
import { getHighlightColorWithOpacityForTier, type SwipeDirection, swipeDirectionOf } from '../rules';
import { CardFace } from './CardFace';
import { CardInfo } from './CardInfo';

interface ListProps {
  cardProducts: CardSelectorProduct[];
  activeIndex: number;
  hasGallery: boolean;
  onOpenGallery: () => void;
}

/** Keeps a transparent tier's links out of the browser's tab order. */
const UNREACHABLE: object = Platform.OS === 'web' ? { visibility: 'hidden' } : {};

/** Every tier stays mounted, so that switching is instant. */
const CardInfoList = ({ cardProducts, activeIndex, hasGallery, onOpenGallery }: ListProps) => (
  <View style={styles.list}>
    {cardProducts.map((content, index) => {
      const isActive = index === activeIndex;
      return (
        <View
          key={`card-info-${content.tier ?? index}`}
          aria-hidden={!isActive}
          pointerEvents={isActive ? 'auto' : 'none'}
          style={[styles.info, isActive ? styles.active : [styles.inactive, UNREACHABLE]]}
        >
          <CardInfo content={content} hasGallery={hasGallery} openGallery={onOpenGallery} />
        </View>
      );
    })}
  </View>
);

export function SelectTierCarousel({
  handleCardSwipe,
  ...list
}: ListProps & { handleCardSwipe: (direction: SwipeDirection) => void }) {
  const { cardProducts, activeIndex } = list;
  const active = cardProducts[activeIndex];
  const peakX = useSharedValue(0);
  const swipe = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-10, 10])
    .failOffsetY([-10, 10])
    .onUpdate(({ translationX }) => {
      if (Math.abs(translationX) > Math.abs(peakX.get())) peakX.set(translationX);
    })
    .onEnd(({ translationY }) => {
      const direction = swipeDirectionOf(peakX.get(), translationY);
      if (direction) handleCardSwipe(direction);
    })
    .onFinalize(() => peakX.set(0));

  return (
    <GestureDetector gesture={swipe} touchAction="pan-y">
      <View collapsable={false} style={styles.carousel}>
        <Box
          testID="tier-hero"
          gap="between-lg"
          pt="padding-5xl"
          pb="padding-3xl"
          radius="radius-2xl"
          style={{ backgroundColor: getHighlightColorWithOpacityForTier(active?.tier) }}
        >
          <CardFace imageUrl={active?.heroImageUrl ?? active?.imageUrl} />
          <PaginationBullets count={cardProducts.length} activeIndex={activeIndex} />
        </Box>
        <CardInfoList {...list} />
      </View>
    </GestureDetector>
  );
}

const SHADOW_ROOM = 8;

const styles = StyleSheet.create({
  carousel: { gap: 20 },
  /** Clipped, or a longer hidden tier would stretch the page. */
  list: { overflow: 'hidden', marginHorizontal: -SHADOW_ROOM },
  info: { paddingHorizontal: SHADOW_ROOM },
  active: { zIndex: 1 },
  inactive: { position: 'absolute', top: 0, left: 0, right: 0, opacity: 0 },
});
