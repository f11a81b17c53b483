import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Platform,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { ButtonIcon } from '../controls/buttons/ButtonIcon';
import { SLIDER_ROLE, slideByKeys } from '../controls/steppers/slider-keys';
import { useReducedMotion } from '../motion/reduced-motion';
import { createThemedStyleSheet, useThemedStyles } from '../styles/themed-style-sheet';
import { SpokenMessage } from '../typography/SpokenMessage';
import { useHasMouse, useMouseDrag } from './mouse-scrolling';

export const PaginationPosition = { UNDERNEATH: 'underneath', OVER: 'over', NONE: 'none' } as const;
export type PaginationPosition = (typeof PaginationPosition)[keyof typeof PaginationPosition];

export interface PaginatedCarouselProps<Item> {
  data: readonly Item[];
  renderItem: (page: { item: Item; index: number }) => ReactNode;
  width?: number;
  /** False holds the current page. */
  enabled?: boolean;
  /** The first page follows the last. */
  loops?: boolean;
  paginationPosition?: PaginationPosition;
  /** Takes the place of the dots. */
  indicator?: ReactNode;
  onPageChange?: (index: number) => void;
  /** Turns to a page, once for each `request`. */
  target?: { page: number; request: unknown };
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A mouse drag shorter than this springs back. */
const TURN_DISTANCE = 40;
/** How many pages are drawn ahead of the furthest one that was in sight. The rest are only room. */
const PAGES_AHEAD = 5;

/** One page per item. A finger swipes it; a mouse drags it or presses the arrows beside the dots. */
export function PaginatedCarousel<Item>({
  data,
  renderItem,
  width: given,
  enabled = true,
  loops = false,
  paginationPosition = PaginationPosition.UNDERNEATH,
  indicator,
  onPageChange,
  target,
  style,
  testID,
}: PaginatedCarouselProps<Item>) {
  const styles = useThemedStyles(sheet);
  const window = useWindowDimensions();
  const width = given ?? window.width;
  const [current, setCurrent] = useState(0);
  const [furthest, setFurthest] = useState(0);
  const scroller = useRef<ScrollViewInstance>(null);
  const animated = !useReducedMotion();
  const hasArrows = useHasMouse() && enabled;
  const hasDots = paginationPosition !== PaginationPosition.NONE;

  // A looping row begins with a copy of its last page and ends with one of its first. Once a copy has come to rest, the
  // page itself takes its place.
  const copies = loops && data.length > 1 ? 1 : 0;
  const pages = copies > 0 ? [...data.slice(-1), ...data, ...data.slice(0, 1)] : data;
  const indexOf = (position: number) => (position - copies + data.length) % data.length;

  // Without the dots, by which a phone's screen reader turns the pages, it goes from one to the next by itself.
  const isReadAhead = (position: number) =>
    Platform.OS !== 'web' && !hasDots && position === indexOf(position) + copies;

  const turnTo = (page: number) => scroller.current?.scrollTo({ x: (page + copies) * width, animated });

  function leaveCopy(offset: number) {
    if (copies === 0) return;
    const position = offset / width;
    if (Math.abs(position - Math.round(position)) * width > 1) return;
    const page = indexOf(Math.round(position));
    if (Math.round(position) !== page + copies) {
      scroller.current?.scrollTo({ x: (page + copies) * width, animated: false });
    }
  }

  // Before its pages are laid out, a scroll view can't be scrolled.
  const [isLaidOut, setIsLaidOut] = useState(false);
  const request = target?.request;
  const turnToTarget = useEffectEvent(() => target && turnTo(target.page));
  useEffect(() => {
    if (isLaidOut && request) turnToTarget();
  }, [isLaidOut, request]);

  useMouseDrag(scroller, {
    enabled,
    onRelease: (distance, startOffset) =>
      turnTo(Math.round(startOffset / width) - copies + (Math.abs(distance) < TURN_DISTANCE ? 0 : Math.sign(distance))),
  });

  const arrow = (side: 'left' | 'right', label: string, page: number) =>
    hasArrows && (
      <ButtonIcon
        icon={`caret-${side}-bold`}
        size="XS"
        color="secondary"
        aria-label={label}
        isDisabled={copies === 0 && (page < 0 || page >= data.length)}
        onPress={() => turnTo(page)}
        style={styles.arrow}
      />
    );

  const place = `${current + 1} of ${data.length}`;
  /** Of the row, on which the arrow keys turn the pages. */
  const turnedByKeys = { tabIndex: 0, role: 'group', 'aria-label': `Page ${place}` } as const;
  // A phone's screen reader gets to the page in front alone, and turns to the others here.
  const pager =
    Platform.OS === 'web'
      ? ({ role: 'img', 'aria-label': `Page ${place}` } as const)
      : ({
          ...SLIDER_ROLE,
          'aria-label': 'Page',
          'aria-valuetext': place,
          ...slideByKeys(current, { min: 0, max: data.length - 1, step: 1 }, turnTo),
        } as const);

  const follow = (offset: number) => {
    leaveCopy(offset);
    const position = Math.min(pages.length - 1, Math.max(0, Math.round(offset / width)));
    // The copy in front stands for the row's end, which is about to take its place.
    const reached = copies > 0 && position === 0 ? pages.length - 1 : position;
    if (reached > furthest) setFurthest(reached);
    const page = indexOf(position);
    if (page === current) return;
    setCurrent(page);
    onPageChange?.(page);
  };

  return (
    <View style={[{ width }, style]} testID={testID} role="group" aria-roledescription="carousel">
      <ScrollView
        keyboardShouldPersistTaps="handled"
        ref={scroller}
        horizontal
        scrollsToTop={false}
        pagingEnabled
        scrollEnabled={enabled}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        {...(Platform.OS === 'web' && data.length > 1 && turnedByKeys)}
        contentOffset={copies > 0 ? { x: width, y: 0 } : undefined}
        onContentSizeChange={() => {
          if (!isLaidOut && copies > 0) scroller.current?.scrollTo({ x: width, animated: false });
          setIsLaidOut(true);
        }}
        onScroll={(event) => follow(event.nativeEvent.contentOffset.x)}
        onMomentumScrollEnd={(event) => leaveCopy(event.nativeEvent.contentOffset.x)}
      >
        {pages.map((item, position) => {
          const index = indexOf(position);
          return (
            <View
              key={position}
              style={{ width }}
              aria-hidden={position !== current + copies && !isReadAhead(position)}
            >
              {position <= furthest + PAGES_AHEAD && renderItem({ item, index })}
            </View>
          );
        })}
      </ScrollView>
      {data.length > 1 && (hasDots || hasArrows) && (
        <View
          pointerEvents="box-none"
          style={[styles.controls, paginationPosition !== PaginationPosition.UNDERNEATH && styles.over]}
        >
          {arrow('left', 'Previous page', current - 1)}
          {hasDots && indicator}
          {hasDots && !indicator && (
            <View accessible {...pager} style={styles.dots}>
              {data.map((_, index) => (
                <View key={index} style={[styles.dot, index === current && styles.current]} />
              ))}
            </View>
          )}
          {arrow('right', 'Next page', current + 1)}
          {hasDots && hasArrows && <SpokenMessage text={`Page ${place}`} />}
        </View>
      )}
    </View>
  );
}

const sheet = createThemedStyleSheet({
  controls: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 'between-md' },
  arrow: { alignSelf: 'center', marginVertical: 'md' },
  dots: { flexDirection: 'row', gap: 'between-xs', paddingVertical: 'lg', pointerEvents: 'none' },
  over: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  dot: {
    width: 6,
    height: 6,
    borderRadius: 'max',
    backgroundColor: 'theme:element/foreground/contour/outline-alternate',
  },
  current: { width: 16, backgroundColor: 'theme:element/foreground/content/on-surface' },
});
