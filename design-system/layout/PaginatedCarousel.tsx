import { type ReactNode, useState } from 'react';
import { ScrollView, type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { createThemedStyleSheet, useThemedStyles } from '../styles/themed-style-sheet';

export const PaginationPosition = { UNDERNEATH: 'underneath', OVER: 'over', NONE: 'none' } as const;
export type PaginationPosition = (typeof PaginationPosition)[keyof typeof PaginationPosition];

export interface PaginatedCarouselProps<Item> {
  data: readonly Item[];
  renderItem: (page: { item: Item; index: number }) => ReactNode;
  width?: number;
  /** False holds the current page. */
  enabled?: boolean;
  paginationPosition?: PaginationPosition;
  onPageChange?: (index: number) => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** One page an item, moved by swiping. */
export function PaginatedCarousel<Item>({
  data,
  renderItem,
  width: given,
  enabled = true,
  paginationPosition = PaginationPosition.UNDERNEATH,
  onPageChange,
  style,
  testID,
}: PaginatedCarouselProps<Item>) {
  const styles = useThemedStyles(sheet);
  const window = useWindowDimensions();
  const width = given ?? window.width;
  const [current, setCurrent] = useState(0);

  const follow = (offset: number) => {
    const page = Math.min(data.length - 1, Math.max(0, Math.round(offset / width)));
    if (page === current) return;
    setCurrent(page);
    onPageChange?.(page);
  };

  return (
    <View style={[{ width }, style]} testID={testID} role="group" aria-roledescription="carousel">
      <ScrollView
        horizontal
        pagingEnabled
        scrollEnabled={enabled}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        // The arrow keys turn the pages.
        tabIndex={0}
        onScroll={(event) => follow(event.nativeEvent.contentOffset.x)}
      >
        {data.map((item, index) => (
          <View key={index} style={{ width }} aria-hidden={index !== current}>
            {renderItem({ item, index })}
          </View>
        ))}
      </ScrollView>
      {data.length > 1 && paginationPosition !== PaginationPosition.NONE && (
        <View
          accessible
          role="img"
          aria-label={`Page ${current + 1} of ${data.length}`}
          style={[styles.dots, paginationPosition === PaginationPosition.OVER && styles.over]}
        >
          {data.map((_, index) => (
            <View key={index} style={[styles.dot, index === current && styles.current]} />
          ))}
        </View>
      )}
    </View>
  );
}

const sheet = createThemedStyleSheet({
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 'between-xs', paddingVertical: 'lg' },
  over: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none' },
  dot: {
    width: 6,
    height: 6,
    borderRadius: 'max',
    backgroundColor: 'theme:element/foreground/contour/outline-alternate',
  },
  current: { width: 16, backgroundColor: 'theme:element/foreground/content/on-surface' },
});
