import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { ReachByKeys } from '../../layout/ReachByKeys';
import { LAYOUT } from '../../tokens/sizes';
import { Heading } from '../../typography/families';
import { Header } from './Header';

export interface AnimatedScrollViewProps {
  title?: string;
  /** The title stands in the header from the start and not above the content. */
  persistentHeaderTitle?: boolean;
  showsVerticalScrollIndicator?: boolean;
  leftElement?: ReactNode;
  rightElement?: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A scrolling screen whose title moves into the header as the content scrolls. */
export function AnimatedScrollView({
  title,
  persistentHeaderTitle = false,
  showsVerticalScrollIndicator = false,
  leftElement,
  rightElement,
  style,
  contentContainerStyle,
  children,
}: AnimatedScrollViewProps) {
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler((event) => {
    scrollY.set(event.contentOffset.y);
  });
  return (
    <View style={[styles.screen, style]}>
      <Header
        title={title}
        leftElement={leftElement}
        rightElement={rightElement}
        isAnimated={!persistentHeaderTitle}
        scrollY={scrollY}
      />
      <Animated.ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={showsVerticalScrollIndicator}
        contentContainerStyle={[styles.content, contentContainerStyle]}
      >
        <ReachByKeys />
        {title && !persistentHeaderTitle && <Heading.Xl style={styles.title}>{title}</Heading.Xl>}
        {children}
      </Animated.ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flexGrow: 1, paddingHorizontal: LAYOUT.body['margin-standard'], paddingBottom: 24 },
  title: { paddingTop: 4, paddingBottom: 16 },
});
