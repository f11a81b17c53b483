import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { ReachByKeys } from '../../layout/ReachByKeys';
import { revealFocusedField } from '../../screen/use-reveal-focused-field';
import { ScrollGesture } from './ScrollGesture';
import { useSheetScroller } from './use-sheet-scroller';

interface SheetScrollViewProps {
  /** Each step starts at its top. */
  step?: string;
  contentContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A scroll view that shares the finger with the sheet around it. */
export function SheetScrollView({ step, contentContainerStyle, children }: SheetScrollViewProps) {
  const { pan, scroller, scrolled, onScroll, hiddenFoot } = useSheetScroller();
  useEffect(() => scroller.current?.scrollTo({ y: 0, animated: false }), [scroller, step]);
  return (
    <ScrollGesture pan={pan}>
      <Animated.ScrollView
        ref={scroller}
        onScroll={onScroll}
        onLayout={({ nativeEvent }) => revealFocusedField(scroller.current, scrolled.get(), nativeEvent.layout.height)}
        scrollEventThrottle={16}
        bounces={false}
        overScrollMode="never"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.scroller}
        contentContainerStyle={contentContainerStyle}
      >
        <ReachByKeys />
        {children}
        <Animated.View style={{ height: hiddenFoot }} />
      </Animated.ScrollView>
    </ScrollGesture>
  );
}

const styles = StyleSheet.create({ scroller: { flexGrow: 0, flexShrink: 1 } });
