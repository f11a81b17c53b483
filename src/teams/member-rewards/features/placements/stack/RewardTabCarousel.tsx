import { type StackItems, StackOfCardsCarousel } from '@app/shared/offers/StackOfCardsCarousel';
import { useStackOfCardsAnimation } from '@app/shared/offers/use-stack-of-cards-animation';
import { useEffect, useRef } from 'react';

interface Props<Item> extends StackItems<Item> {
  /** Called when another card has come to the front, not for the first one. */
  onActiveIndexChange?: (index: number) => void;
}

/** Cards as a stack that the member swipes through. */
export default function RewardTabCarousel<Item>({ onActiveIndexChange, ...stack }: Props<Item>) {
  const animation = useStackOfCardsAnimation(stack.items.length, stack.items.map(stack.keyExtractor));
  const { frontIndex } = animation;
  const lastIndex = useRef(frontIndex);

  useEffect(() => {
    if (lastIndex.current === frontIndex) return;
    lastIndex.current = frontIndex;
    onActiveIndexChange?.(frontIndex);
  }, [frontIndex, onActiveIndexChange]);

  return stack.items.length > 0 ? <StackOfCardsCarousel {...stack} animation={animation} /> : null;
}
