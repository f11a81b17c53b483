import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Arrows } from './Arrows';
import { CARD_HEIGHT, CARD_WIDTH, type CardSprings, cardSlot, type SpringAxis } from './springs';
import type { StackAnimation } from './use-stack-of-cards-animation';

export interface StackItems<Item> {
  items: readonly Item[];
  keyExtractor: (item: Item, index: number) => string;
  /** Only the card in front takes presses. */
  renderItem: (card: { item: Item; index: number; isFront: boolean }) => ReactNode;
}

interface CardProps {
  springs: CardSprings;
  tilt: SpringAxis;
  slot: number;
  isPressable: boolean;
  children: ReactNode;
}

function StackCard({ springs, tilt, slot, isPressable, children }: CardProps) {
  const styles = useThemedStyles(themedStyles);
  // Named one by one, so that the style follows each of them.
  const [x, y, rot, scale, opacity, swing] = [
    springs.x.pos,
    springs.y.pos,
    springs.rot.pos,
    springs.scale.pos,
    springs.opacity.pos,
    tilt.pos,
  ];
  const pose = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [
      { translateX: x.get() },
      { translateY: y.get() },
      { rotate: `${rot.get() + swing.get()}deg` },
      { scale: scale.get() },
    ],
  }));
  const layer = { zIndex: Math.max(0, 3 - slot), pointerEvents: isPressable ? 'auto' : 'none' } as const;
  return <Animated.View style={[styles.card, layer, pose]}>{children}</Animated.View>;
}

/** Cards from the third slot on can't be seen. Two of them are drawn, since they are the next to move in or out. */
const LAST_DRAWN_SLOT = 4;

export function StackOfCardsCarousel<Item>({
  items,
  keyExtractor,
  renderItem,
  animation,
  hasArrows = true,
}: StackItems<Item> & {
  animation: StackAnimation;
  /** False where the host has buttons of its own. */
  hasArrows?: boolean;
}) {
  const styles = useThemedStyles(themedStyles);
  const { frontIndex, cards, tilt, pan, isDragged, goNewer, goOlder } = animation;
  return (
    <View style={[styles.stackOuter, styles.stackOuterPinnedTop]}>
      <GestureDetector gesture={pan} touchAction="pan-y">
        <View collapsable={false} style={styles.stackAnchor}>
          {items.map((item, index) => {
            const springs = cards[index];
            const slot = cardSlot(index, frontIndex);
            return (
              springs &&
              slot <= LAST_DRAWN_SLOT && (
                // Not pressable during a drag, whose release would count as a press.
                <StackCard
                  key={keyExtractor(item, index)}
                  {...{ springs, tilt, slot }}
                  isPressable={slot === 0 && !isDragged}
                >
                  {renderItem({ item, index, isFront: slot === 0 })}
                </StackCard>
              )
            );
          })}
        </View>
      </GestureDetector>
      {hasArrows && items.length > 1 && (
        <View style={styles.arrows}>
          <Arrows
            onPrevious={frontIndex > 0 ? goNewer : undefined}
            onNext={frontIndex < items.length - 1 ? goOlder : undefined}
          />
        </View>
      )}
    </View>
  );
}

export const themedStyles = createThemedStyleSheet({
  stackOuter: { height: CARD_HEIGHT + 80, alignItems: 'center', justifyContent: 'center' },
  stackOuterPinnedTop: { justifyContent: 'flex-start', paddingTop: 'space:between-2xl' },
  stackAnchor: { width: CARD_WIDTH, height: CARD_HEIGHT },
  card: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: CARD_WIDTH,
    height: CARD_HEIGHT,
    borderRadius: 28,
    overflow: 'hidden',
    backgroundColor: 'theme:element/background/container',
    justifyContent: 'flex-end',
  },
  arrows: { marginTop: 18 },
});
