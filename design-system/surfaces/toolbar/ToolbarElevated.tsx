import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { LAYOUT } from '../../tokens/sizes';
import { ScreenTitleContext } from '../../typography/screen-title';
import { TextGrowthContext } from '../../typography/text-growth';
import { useLayerTitle } from './layer-title';
import { titleOpacity } from './title-opacity';
import type { ToolbarElevatedProps } from './types';

export type { ToolbarElevatedProps } from './types';

/** Between the buttons, long words in large type would break. */
const MOST_GROWTH = 1.5;

/** The top of a screen or a sheet: a left action, a title and right actions. */
export function ToolbarElevated({
  alignment = 'centered',
  mainContent,
  actionLeft,
  actionRight,
  hasBorder = false,
  hasBackground = false,
  behavior = 'standard',
  hasNotch = false,
  isAnimated = false,
  scrollY,
  onLayout,
  style,
}: ToolbarElevatedProps) {
  const { newTheme } = useZelkTheme();
  const titleId = useLayerTitle();
  const title = mainContent != null && (
    <ScrolledIn scrollY={isAnimated ? scrollY : undefined}>
      <View id={titleId} style={styles.title}>
        {/* A title that scrolls in repeats the one above the content. */}
        <ScreenTitleContext value={!isAnimated}>
          <TextGrowthContext value={MOST_GROWTH}>{mainContent}</TextGrowthContext>
        </ScreenTitleContext>
      </View>
    </ScrolledIn>
  );
  const rightActions = actionRight != null && <View style={styles.rightActions}>{actionRight}</View>;

  return (
    <View
      onLayout={onLayout}
      style={[
        styles.toolbar,
        behavior === 'spacious' ? styles.spacious : styles.standard,
        hasBackground && { backgroundColor: newTheme.color['element/background/surface'] },
        hasBorder && [styles.border, { borderBottomColor: newTheme.color['element/foreground/contour/divider'] }],
        style,
      ]}
    >
      {hasNotch && (
        <View style={styles.notchLayer}>
          <View style={[styles.notch, { backgroundColor: newTheme.color['action/foreground/contour/control'] }]} />
        </View>
      )}
      {alignment === 'centered' ? (
        <View style={[styles.row, styles.centred]}>
          <View style={styles.middle}>{title}</View>
          <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, styles.ends]}>
            <View>{actionLeft}</View>
            {rightActions}
          </View>
        </View>
      ) : (
        <View style={[styles.row, styles.leftRow]}>
          {actionLeft}
          <View style={styles.leftTitle}>{title}</View>
          {rightActions}
        </View>
      )}
    </View>
  );
}

/** Without a scroll position the title stands there from the start. */
function ScrolledIn({ scrollY, children }: { scrollY?: SharedValue<number>; children: ReactNode }) {
  if (!scrollY) return children;
  return <FadingTitle scrollY={scrollY}>{children}</FadingTitle>;
}

function FadingTitle({ scrollY, children }: { scrollY: SharedValue<number>; children: ReactNode }) {
  const fade = useAnimatedStyle(() => ({ opacity: titleOpacity(scrollY.get()) }));
  return <Animated.View style={[styles.title, fade]}>{children}</Animated.View>;
}

const { toolbar } = LAYOUT;

const styles = StyleSheet.create({
  toolbar: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 2, alignItems: 'flex-start' },
  standard: {
    paddingTop: toolbar['inset-top-standard'],
    paddingBottom: toolbar['inset-bottom-standard'],
    paddingHorizontal: toolbar['margin-small'],
  },
  spacious: { paddingTop: 16, paddingBottom: 12, paddingHorizontal: toolbar['margin-standard'] },
  border: { borderBottomWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch', minHeight: 48 },
  leftRow: { gap: 8 },
  leftTitle: { flex: 1, alignItems: 'flex-start' },
  centred: { justifyContent: 'center' },
  /** In the flow, so that a title in large type makes the toolbar taller and never lies over what follows. */
  middle: { flex: 1, minHeight: 34, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 52 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  rightActions: { flexDirection: 'row', justifyContent: 'flex-end', alignItems: 'center', gap: 4 },
  title: { maxWidth: '100%' },
  notchLayer: { position: 'absolute', top: 8, left: 0, right: 0, alignItems: 'center', zIndex: 1000 },
  notch: { width: 60, height: 5, borderRadius: 8, opacity: 0.45 },
});
