import { useFrontPlace } from '@app/shared/offers/use-front-place';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { AnimatedCurve, createAnimation, DURATION } from '@kit/motion/animation-curves';
import { Label } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { CARD_GAP, getCardPose } from './carousel-pose';

const ON_PICTURE = 'visual/foreground/content/on-scrim-black';
/** A quicker swipe turns the page however short it is. */
const FLICK = 400;

interface CardProps {
  index: number;
  count: number;
  width: number;
  /** The index of the front card, with fractions while a card moves. */
  position: SharedValue<number>;
  isFront: boolean;
  children: ReactNode;
}

function StackedCard({ index, count, width, position, isFront, children }: CardProps) {
  const motion = useAnimatedStyle(() => {
    const { translateY, translateX, scale, opacity, zIndex } = getCardPose(index - position.get(), count, width);
    return { opacity, zIndex, transform: [{ translateY }, { translateX }, { scale }] };
  });
  return (
    <Animated.View aria-hidden={!isFront} style={[styles.card, motion, { pointerEvents: isFront ? 'auto' : 'none' }]}>
      {children}
    </Animated.View>
  );
}

interface Props<Item> {
  items: readonly Item[];
  keyExtractor: (item: Item) => string;
  /** Only the card in front takes presses. */
  renderItem: (card: { item: Item; isFront: boolean }) => ReactNode;
  height: number;
  /** What the button that brings the next card forward does, as in "next trip". */
  nextLabel: string;
  /** What a screen reader says of a card that has come to the front. */
  getName: (item: Item) => string;
  emptyState: ReactNode;
}

/** Cards behind one another. A swipe takes the front card away or brings the last one back. */
export function CarouselStack<Item>({
  items,
  keyExtractor,
  renderItem,
  height,
  nextLabel,
  getName,
  emptyState,
}: Props<Item>) {
  const [width, setWidth] = useState(0);
  const [isDragged, setIsDragged] = useState(false);
  const count = items.length;
  const keys = items.map(keyExtractor);
  const [front, setFront] = useFrontPlace(count, keys);
  const position = useSharedValue(0);
  const start = useSharedValue(0);

  const turnTo = (index: number) => {
    setFront(index);
    position.set(createAnimation(index, AnimatedCurve.BezierEaseOut, DURATION.enter));
  };

  // Trips end, or become a part of another one, and the front card may have another place since.
  const list = keys.join();
  const keepInFront = useEffectEvent(() => position.set(front));
  useEffect(() => {
    if (list) keepInFront();
  }, [list]);

  const pan = usePanGesture({
    enabled: count > 1,
    activeOffsetX: [-10, 10],
    failOffsetY: [-14, 14],
    onActivate: () => {
      'worklet';
      start.set(position.get());
      scheduleOnRN(setIsDragged, true);
    },
    onUpdate: ({ translationX }) => {
      'worklet';
      position.set(Math.max(0, Math.min(count - 1, start.get() - translationX / width)));
    },
    onDeactivate: ({ velocityX }) => {
      'worklet';
      const flick = Math.abs(velocityX) > FLICK ? -Math.sign(velocityX) * 0.5 : 0;
      const target = Math.max(0, Math.min(count - 1, Math.round(position.get() + flick)));
      scheduleOnRN(turnTo, target);
      scheduleOnRN(setIsDragged, false);
    },
  });

  const frontItem = items[front];
  if (!frontItem) return <View style={styles.empty}>{emptyState}</View>;
  return (
    <View role="group" aria-roledescription="carousel" onLayout={(event) => setWidth(event.nativeEvent.layout.width)}>
      <GestureDetector gesture={pan} touchAction="pan-y">
        <View collapsable={false} style={{ height: height + CARD_GAP * Math.min(count - 1, 3) * 0.7 }}>
          {items.map((item, index) => (
            <StackedCard
              key={keyExtractor(item)}
              {...{ index, count, width, position }}
              // Not pressable during a drag, whose release would count as a press.
              isFront={index === front && !isDragged}
            >
              {renderItem({ item, isFront: index === front })}
            </StackedCard>
          ))}
        </View>
      </GestureDetector>
      <SpokenMessage id={`${front}`} text={getName(frontItem)} />
      {count > 1 && (
        <PressTarget
          role="button"
          aria-label={`${front + 1} / ${count}, ${nextLabel}`}
          onPress={() => turnTo((front + 1) % count)}
          style={styles.indicator}
          pressedStyle={styles.pressed}
        >
          <Label.Sm tabular color={ON_PICTURE} maxFontSizeMultiplier={1.4}>
            {front + 1} / {count}
          </Label.Sm>
          <Icon token="caret-right-bold" size="content-2xs" color={ON_PICTURE} />
        </PressTarget>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { position: 'absolute', top: CARD_GAP, left: 0, right: 0 },
  empty: { alignItems: 'stretch', justifyContent: 'center' },
  indicator: {
    position: 'absolute',
    top: 14,
    right: 14,
    zIndex: 100,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 28,
    paddingHorizontal: 10,
    borderRadius: 14,
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
  pressed: { opacity: 0.7 },
});
