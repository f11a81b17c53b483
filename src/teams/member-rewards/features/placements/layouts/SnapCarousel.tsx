import { Arrows } from '@app/shared/offers/Arrows';
import { findPlace } from '@app/shared/offers/find-place';
import { CARD_GAP, PAGE_MARGIN, rowStyles } from '@app/shared/offers/ScrollRow';
import { useMouseDrag } from '@kit/layout/mouse-scrolling';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Children, isValidElement, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type NativeScrollEvent, ScrollView, type ScrollViewInstance, View } from 'react-native';

/** A browser doesn't say when scrolling has ended, so a pause of this length counts as rest everywhere. */
const REST_MS = 150;
/** How many pages are drawn ahead of the one in front: enough to fill a wide window, and for the keyboard to go on. */
const DRAWN_AHEAD = 8;
/** A mouse drag shorter than this springs back. */
const TURN_DISTANCE = 40;

export const pageAt = (offset: number, step: number, count: number) =>
  Math.min(count - 1, Math.max(0, Math.round(offset / step)));

interface Props {
  pageWidth: number;
  renderHeader: (arrows: ReactNode) => ReactNode;
  /** The member has come to rest on another page. */
  onPageChange: (page: number) => void;
  /** One child for each page, `pageWidth` wide. */
  children: ReactNode;
}

/** Pages that snap to the page's left margin, with the edge of the next one in view. */
export function SnapCarousel({ pageWidth, renderHeader, onPageChange, children }: Props) {
  const pages = Children.toArray(children);
  const count = pages.length;
  const step = pageWidth + CARD_GAP;
  const scroller = useRef<ScrollViewInstance>(null);
  const restTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const offset = useRef(0);
  const [page, setPage] = useState(0);
  const [windowWidth, setWindowWidth] = useState(0);
  const [drawn, setDrawn] = useState(DRAWN_AHEAD);
  const left = count - drawn;
  const animated = !useReducedMotion();
  useEffect(() => () => clearTimeout(restTimer.current), []);

  const keys = pages.map((child) => (isValidElement(child) && child.key) || '');
  const frontKey = useRef(keys[0] ?? '');
  const formerKeys = useRef(keys);
  const followPages = useEffectEvent(() => {
    const place = findPlace(keys, formerKeys.current, frontKey.current);
    formerKeys.current = keys;
    frontKey.current = keys[place] ?? '';
    if (page > 0 && place !== page) scroller.current?.scrollTo({ x: place * step, animated: false });
  });
  useEffect(() => followPages(), [keys.join()]);

  const turnTo = (target: number) => scroller.current?.scrollTo({ x: target * step, animated });
  // At the end of a wide window, several pages are in front at once. The one before them is the next to come.
  const turnBack = () => turnTo(Math.ceil((offset.current - PAGE_MARGIN) / step) - 1);
  const fits = PAGE_MARGIN + count * step - CARD_GAP <= windowWidth;
  useMouseDrag(scroller, {
    onRelease: (distance, start) =>
      turnTo(pageAt(start, step, count) + (Math.abs(distance) < TURN_DISTANCE ? 0 : Math.sign(distance))),
  });

  function follow({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) {
    offset.current = contentOffset.x;
    // In a wide window the last pages never reach the left margin. The margin after them needn't be in view.
    const hidden = contentSize.width - contentOffset.x - layoutMeasurement.width;
    const isAtEnd = contentOffset.x > 0 && hidden <= PAGE_MARGIN + 1;
    const reached = isAtEnd ? count - 1 : pageAt(contentOffset.x, step, count);
    if (reached + DRAWN_AHEAD / 2 > drawn) setDrawn(reached + DRAWN_AHEAD);
    clearTimeout(restTimer.current);
    restTimer.current = setTimeout(() => {
      frontKey.current = keys[reached] ?? '';
      if (reached === page) return;
      setPage(reached);
      onPageChange(reached);
    }, REST_MS);
  }

  return (
    <>
      {renderHeader(
        count > 1 && (
          <Arrows
            onPrevious={page > 0 ? turnBack : undefined}
            onNext={page < count - 1 && !fits ? () => turnTo(page + 1) : undefined}
          />
        ),
      )}
      <View style={rowStyles.bleed}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          ref={scroller}
          horizontal
          scrollsToTop={false}
          snapToInterval={step}
          decelerationRate="fast"
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={32}
          onLayout={({ nativeEvent }) => setWindowWidth(nativeEvent.layout.width)}
          onScroll={({ nativeEvent }) => follow(nativeEvent)}
          contentContainerStyle={rowStyles.content}
        >
          {pages.slice(0, drawn)}
          {left > 0 && <View style={{ width: left * step - CARD_GAP }} />}
        </ScrollView>
      </View>
    </>
  );
}
