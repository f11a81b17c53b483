import { afterNextPaint } from '@platform/frames';
import { Children, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Platform,
  ScrollView,
  type ScrollViewInstance,
  type ScrollViewProps,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { ButtonIcon } from '../controls/buttons/ButtonIcon';
import { useReducedMotion } from '../motion/reduced-motion';
import { horizontalScrollerStyles } from '../surfaces/screens/horizontal-controls';
import { useHasMouse, useMouseDrag } from './mouse-scrolling';
import type { PlaceInRow } from './place-in-row';

export type HorizontalScrollerProps = Omit<
  ScrollViewProps,
  'horizontal' | 'onScroll' | 'onLayout' | 'onContentSizeChange'
> & {
  /** Called when less than a full width is left to scroll. A row of heavy items draws more of them then. */
  onEndReached?: () => void;
  /**
   * Where the chosen item lies in the row. It is scrolled clear of the arrows and the faded ends, once for each choice:
   * when items come and go later, the row stays where the member has scrolled it.
   */
  chosenPlace?: PlaceInRow;
};

/** A longer row draws the rest as the member gets there. */
const ITEMS_AT_ONCE = 40;

const FADE_WIDTH = 32;
/** An arrow stands on clear ground: over a card it would hide a price or a word. */
const ARROW_WIDTH = 36;
/** A scroll view clips, and a browser draws the keyboard's focus around an item. */
const FOCUS_ROOM = Platform.OS === 'web' ? 4 : 0;
/** An arrow scrolls by less than the full width, so that something familiar stays in sight. */
const ARROW_STEP = 0.75;

/** A mask, unlike an overlay, works on any background. The padding is for the focus: the browser leads it clear of both. */
function edgeStyle(atStart: boolean, atEnd: boolean, arrowWidth: number): ViewStyle | undefined {
  if (Platform.OS !== 'web' || !(atStart || atEnd)) return undefined;
  const clear = FOCUS_ROOM + arrowWidth;
  const [from, start] = atStart ? [clear, clear + FADE_WIDTH] : [0, 0];
  const [end, to] = atEnd ? [clear + FADE_WIDTH, clear] : [0, 0];
  const stops = [`transparent ${from}px`, `#000 ${start}px`, `#000 calc(100% - ${end}px)`];
  const maskImage = `linear-gradient(to right, ${stops.join(', ')}, transparent calc(100% - ${to}px))`;
  return { maskImage, scrollPaddingInline: `${clear + FADE_WIDTH}px` } as ViewStyle;
}

function Arrow({ side, onPress }: { side: 'left' | 'right'; onPress: () => void }) {
  const { scrollButton, leftButton, rightButton } = horizontalScrollerStyles;
  return (
    <View pointerEvents="box-none" style={[scrollButton, side === 'left' ? leftButton : rightButton]}>
      <ButtonIcon
        icon={`caret-${side}-bold`}
        size="XS"
        color="secondary"
        aria-label={`Scroll ${side}`}
        // The keyboard scrolls the row by moving through its items.
        tabIndex={-1}
        onPress={onPress}
        style={styles.arrow}
      />
    </View>
  );
}

/**
 * A row of chips or cards that scrolls sideways. In a browser it fades out where there is more, and a mouse can drag it
 * or press an arrow. `style` places the row; every other prop goes to its scroll view.
 */
export function HorizontalScroller({
  style,
  onEndReached,
  chosenPlace,
  children,
  ...scrollViewProps
}: HorizontalScrollerProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  const offset = useRef(0);
  const sizes = useRef({ viewport: 0, content: 0 });
  const items = Children.toArray(children);
  const [drawn, setDrawn] = useState(ITEMS_AT_ONCE);
  const [hasMoreBefore, setHasMoreBefore] = useState(false);
  const [hasMoreAfter, setHasMoreAfter] = useState(false);
  const hasMouse = useHasMouse();
  const animated = !useReducedMotion();
  useMouseDrag(scroller);

  function updateEdges() {
    const { viewport, content } = sizes.current;
    // Offsets are fractional, so an end counts as reached within a point.
    setHasMoreBefore(offset.current > 1);
    setHasMoreAfter(viewport > 0 && offset.current + viewport < content - 1);
    if (viewport === 0 || offset.current + 2 * viewport <= content) return;
    if (drawn < items.length) setDrawn(drawn + ITEMS_AT_ONCE);
    else onEndReached?.();
  }

  const canScroll = hasMoreBefore || hasMoreAfter;
  const revealChosen = useEffectEvent(() => {
    const { viewport } = sizes.current;
    if (!chosenPlace || !canScroll) return;
    const clear = (hasMouse ? ARROW_WIDTH : 0) + FADE_WIDTH;
    const latest = Math.max(0, chosenPlace.x - clear);
    const earliest = Math.min(latest, chosenPlace.x + chosenPlace.width + clear - viewport);
    const x = Math.min(Math.max(offset.current, earliest), latest);
    if (x !== offset.current) scroller.current?.scrollTo({ x, animated });
  });
  // A phone reports that items have moved once it has drawn them.
  useEffect(() => afterNextPaint(() => revealChosen()), [chosenPlace?.id, canScroll]);

  function step(direction: 1 | -1) {
    scroller.current?.scrollTo({ x: offset.current + direction * sizes.current.viewport * ARROW_STEP, animated });
  }

  return (
    <View style={style}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        {...scrollViewProps}
        ref={scroller}
        horizontal
        // A tap on an iPhone's status bar leads a page to its top only if no other scroll view on the screen would follow it.
        scrollsToTop={false}
        style={[
          horizontalScrollerStyles.scrollView,
          styles.focusRoom,
          edgeStyle(hasMoreBefore, hasMoreAfter, hasMouse ? ARROW_WIDTH : 0),
        ]}
        onLayout={({ nativeEvent }) => {
          sizes.current.viewport = nativeEvent.layout.width - 2 * FOCUS_ROOM;
          updateEdges();
        }}
        onContentSizeChange={(content) => {
          sizes.current.content = content;
          updateEdges();
        }}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.x;
          updateEdges();
        }}
      >
        {items.slice(0, drawn)}
      </ScrollView>
      {hasMouse && hasMoreBefore && <Arrow side="left" onPress={() => step(-1)} />}
      {hasMouse && hasMoreAfter && <Arrow side="right" onPress={() => step(1)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  arrow: { alignSelf: 'center' },
  focusRoom: { padding: FOCUS_ROOM, margin: -FOCUS_ROOM },
});
