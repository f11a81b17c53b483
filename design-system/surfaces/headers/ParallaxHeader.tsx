import { FlashList, type FlashListProps } from '@shopify/flash-list';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated';
import { BackButton } from '../../controls/older/BackButton';
import { ReachByKeys } from '../../layout/ReachByKeys';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { LAYOUT, RADIUS } from '../../tokens/sizes';
import { Heading } from '../../typography/families';
import { useZelkSafeInsets } from '../insets/safe-insets';
import { HeaderScrollContext, ListScroller } from './ListScroller';
import {
  heroElementZIndex,
  heroHeight,
  heroMotion,
  scrollViewContentIndex,
  stickHeaderZIndex,
  stickyHeaderFadeInEnd,
  stickyHeaderFadeInStart,
  stickyHeaderHeight,
  stickyTitleMotion,
} from './parallax-motion';

export interface ParallaxHeaderProps<Item = never> {
  /** The picture behind the page's top. */
  hero: ReactNode;
  title?: string;
  leftElement?: ReactNode;
  rightElement?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
  /** Rows below the children that are drawn as they come into view, for content that may be long. */
  list?: Pick<FlashListProps<Item>, 'data' | 'renderItem' | 'keyExtractor' | 'ListEmptyComponent'>;
}

/** A page under a hero picture, with a header that comes up once the content has reached it. */
export function ParallaxHeader<Item = never>({
  hero,
  title,
  leftElement = <BackButton />,
  rightElement,
  contentContainerStyle,
  children,
  list,
}: ParallaxHeaderProps<Item>) {
  const { newTheme } = useZelkTheme();
  const { height: screenHeight } = useWindowDimensions();
  const [measuredHeight, setMeasuredHeight] = useState(0);
  const offset = useSharedValue(0);
  /** From the window's top to the content's, as a share of the window's height. */
  const absoluteDistanceFromTop = useDerivedValue(() => (heroHeight - offset.get()) / screenHeight);

  const onScroll = useAnimatedScrollHandler((event) => offset.set(event.contentOffset.y));
  const heroStyle = useAnimatedStyle(() => heroMotion(offset.get(), measuredHeight, screenHeight));
  const surface = { backgroundColor: newTheme.color['element/background/section'] };

  const top = (
    <>
      <ReachByKeys />
      <Animated.View
        onLayout={({ nativeEvent }) => setMeasuredHeight(nativeEvent.layout.height)}
        style={[styles.hero, heroStyle]}
      >
        {hero}
      </Animated.View>
      <View style={[styles.content, surface, list && styles.aboveList, contentContainerStyle]}>{children}</View>
    </>
  );

  return (
    <View style={[styles.page, surface]}>
      {/* First, as keyboards and screen readers should reach it; `zIndex` keeps it on top. */}
      <StickyHeader
        title={title}
        leftElement={leftElement}
        rightElement={rightElement}
        absoluteDistanceFromTop={absoluteDistanceFromTop}
      />
      {list ? (
        <HeaderScrollContext value={offset}>
          <FlashList
            keyboardShouldPersistTaps="handled"
            {...list}
            renderItem={(row) => <View style={styles.row}>{list.renderItem?.(row)}</View>}
            renderScrollComponent={ListScroller}
            showsVerticalScrollIndicator={false}
            maintainVisibleContentPosition={{ disabled: true }}
            ListHeaderComponent={top}
            contentContainerStyle={styles.list}
          />
        </HeaderScrollContext>
      ) : (
        <Animated.ScrollView
          keyboardShouldPersistTaps="handled"
          onScroll={onScroll}
          scrollEventThrottle={16}
          showsVerticalScrollIndicator={false}
        >
          {top}
        </Animated.ScrollView>
      )}
    </View>
  );
}

/** The name under which pages use it as their scroll view. */
export const ParallaxHeaderScrollView = ParallaxHeader;

interface StickyHeaderProps extends Pick<ParallaxHeaderProps, 'title' | 'leftElement' | 'rightElement'> {
  absoluteDistanceFromTop: SharedValue<number>;
}

function StickyHeader({ title, leftElement, rightElement, absoluteDistanceFromTop }: StickyHeaderProps) {
  const { newTheme } = useZelkTheme();
  const { top } = useZelkSafeInsets();
  const titleStyle = useAnimatedStyle(() => stickyTitleMotion(absoluteDistanceFromTop.get()));
  const backgroundStyle = useAnimatedStyle(() => {
    const way = stickyHeaderFadeInStart - stickyHeaderFadeInEnd;
    const part = (stickyHeaderFadeInStart - absoluteDistanceFromTop.get()) / way;
    return { opacity: Math.max(0, Math.min(1, part)) };
  });
  const chip = { backgroundColor: newTheme.color['element/background/surface'] };

  return (
    <View pointerEvents="box-none" style={[styles.header, { height: top + stickyHeaderHeight, paddingTop: top }]}>
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          styles.background,
          {
            backgroundColor: newTheme.color['element/background/section'],
            borderBottomColor: newTheme.color['element/foreground/contour/divider'],
          },
          backgroundStyle,
        ]}
      />
      <View style={[styles.chip, chip]}>{leftElement}</View>
      <Animated.View style={[styles.title, titleStyle]}>
        <Heading.Xs numberOfLines={1} maxFontSizeMultiplier={1.5}>
          {title}
        </Heading.Xs>
      </Animated.View>
      {rightElement ? <View style={[styles.chip, chip]}>{rightElement}</View> : <View style={styles.chip} />}
    </View>
  );
}

const PAGE_END = 48;

const styles = StyleSheet.create({
  page: { flex: 1 },
  hero: { height: heroHeight, zIndex: heroElementZIndex },
  content: {
    zIndex: scrollViewContentIndex,
    marginTop: -RADIUS['radius-2xl'],
    borderTopLeftRadius: RADIUS['radius-2xl'],
    borderTopRightRadius: RADIUS['radius-2xl'],
    paddingTop: 24,
    paddingHorizontal: LAYOUT.body['margin-standard'],
    paddingBottom: PAGE_END,
  },
  aboveList: { paddingBottom: 20 },
  list: { paddingBottom: PAGE_END },
  row: { paddingHorizontal: LAYOUT.body['margin-standard'], paddingBottom: 12 },
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: stickHeaderZIndex,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
  },
  background: { borderBottomWidth: StyleSheet.hairlineWidth },
  chip: { borderRadius: 22, minWidth: 44 },
  title: { flex: 1, alignItems: 'center' },
});
