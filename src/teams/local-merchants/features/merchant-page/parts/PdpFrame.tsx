import { ScrollToBlockContext } from '@app/shared/merchant/page-scroll';
import { ReachByKeys } from '@kit/layout/ReachByKeys';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { PAGE_END_PADDING } from '@kit/screen/page-layout';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { useScreenPresentationContext } from '@kit/surfaces/insets/screen-presentation';
import { type ReactNode, useRef, useState } from 'react';
import { type HostInstance, ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useHeroSize } from './header';

const BAR_HEIGHT = 76;
/** Between the bar and a block that the page scrolls to. */
const BLOCK_MARGIN = 20;

interface Props {
  content: ReactNode;
  title?: string;
  hasHeroImage: boolean;
  /** The way out, which floats over the content. */
  renderHeader?: (topInset: number) => ReactNode;
  /** Stays in view below the scrolling content. */
  footer?: ReactNode;
}

/** Scrolls the page. Once the gallery has left, a bar with the name keeps the content from running under the button. */
export function PdpFrame({ content, title, hasHeroImage, renderHeader, footer }: Props) {
  const { top, bottom } = useZelkSafeInsets();
  const topInset = useScreenPresentationContext().isModal ? 0 : top;
  const heroHeight = useHeroSize().height;
  const [hasBar, setHasBar] = useState(false);
  const scroller = useRef<ScrollViewInstance>(null);
  const animated = !useReducedMotion();
  const barOffset = hasHeroImage ? heroHeight - BAR_HEIGHT - topInset : 12;
  function scrollToBlock(block: HostInstance) {
    const page = scroller.current?.getInnerViewRef();
    if (!page) return;
    block.measureLayout(
      page,
      (_left, y) => scroller.current?.scrollTo({ y: y - topInset - BAR_HEIGHT - BLOCK_MARGIN, animated }),
      // The block has just gone.
      () => {},
    );
  }

  return (
    <Box flex={1} bg="element/background/surface">
      <View pointerEvents="box-none" style={styles.overlay}>
        {hasBar && (
          <Box
            aria-hidden
            bg="element/background/surface"
            borderColor="element/foreground/contour/divider"
            style={[styles.bar, { paddingTop: topInset, height: topInset + BAR_HEIGHT }]}
          >
            <Strong.Xs numberOfLines={1} maxFontSizeMultiplier={1.5}>
              {title}
            </Strong.Xs>
          </Box>
        )}
        {renderHeader?.(topInset)}
      </View>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        ref={scroller}
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => setHasBar(nativeEvent.contentOffset.y > barOffset)}
        contentContainerStyle={{
          flexGrow: 1,
          paddingTop: hasHeroImage ? 0 : topInset,
          paddingBottom: bottom + PAGE_END_PADDING,
        }}
      >
        <ReachByKeys />
        <ScrollToBlockContext value={scrollToBlock}>{content}</ScrollToBlockContext>
      </ScrollView>
      {footer}
    </Box>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 1 },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 72,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
