import {
  COMPACT_CARD_MAX_WIDTH,
  ELEVATED_SPOTLIGHT_CARD_WIDTH,
  FEATURE_CARD_WIDTH,
  SPOTLIGHT_CARD_WIDTH,
} from '@core/features/placements/dimensions';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { createRootTheme } from '@kit/theme/root-theme';
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { elevatedCardShadow } from './card-styles';

const { space } = createRootTheme();

const NO_PADDING = { padding: 0, paddingHorizontal: 0, paddingVertical: 0, paddingTop: 0, paddingBottom: 0 };

export const PLX_FLAT_CARD_SHELL_STYLE: ViewStyle = { ...NO_PADDING, width: '100%', maxWidth: FEATURE_CARD_WIDTH };

export const PLX_FLAT_COMPACT_SHELL_STYLE: ViewStyle = {
  width: '100%',
  maxWidth: '100%',
  alignSelf: 'stretch',
  paddingHorizontal: space.padding['padding-5xl'],
  paddingVertical: space.padding['padding-5xl'],
  gap: space.between['between-md'],
};

export const PLX_ELEVATED_CARD_SHELL_STYLE: ViewStyle = {
  ...PLX_FLAT_CARD_SHELL_STYLE,
  marginTop: 0,
  marginBottom: 0,
  gap: 0,
  overflow: 'visible',
  alignSelf: 'stretch',
};

export const PLX_FEATURE_CARD_SHELL_STYLE: ViewStyle = { ...PLX_ELEVATED_CARD_SHELL_STYLE };
export const PLX_TRAVEL_STRETCH_STYLE: ViewStyle = { flexGrow: 1, justifyContent: 'space-between' };
export const PLX_SPOTLIGHT_MEDIA_HEIGHT = 208;
export const PLX_ELEVATED_SPOTLIGHT_MEDIA_HEIGHT = 208;

/** A picture inside a card's padding. */
export const INNER_RADIUS = 12;

const edgeToEdge = {
  paddingVertical: 'space:padding-5xl',
  paddingHorizontal: 'layout:body/margin-standard',
  gap: 'space:between-sm',
  borderRadius: 0,
} as const;

export const cardStyles = createThemedStyleSheet({
  /** As tall as the tallest card of its row. */
  base: {
    flexGrow: 1,
    backgroundColor: 'theme:element/background/surface',
    borderWidth: 'stroke:stroke-xs',
    borderColor: 'theme:element/foreground/contour/divider',
    overflow: 'hidden',
  },
  /** For a card that its picture fills almost to the edge. */
  media: { padding: 'md', borderRadius: 'xl' },
  spotlight: { ...edgeToEdge, width: SPOTLIGHT_CARD_WIDTH },
  standard: { padding: '5xl', gap: 'space:between-sm', borderRadius: '2xl' },
  brief: { padding: '5xl', gap: 'space:between-sm', borderRadius: 'xl' },
  compact: {
    width: '100%',
    maxWidth: COMPACT_CARD_MAX_WIDTH,
    alignSelf: 'center',
    padding: '4xl',
    gap: 'space:between-sm',
    borderRadius: 'xl',
  },
  condensed: { padding: 'xl', gap: 'space:between-xs', borderRadius: 'lg' },
  preview: edgeToEdge,
});

export const elevatedCardStyles = createThemedStyleSheet({
  shadow: {
    width: '100%',
    maxWidth: ELEVATED_SPOTLIGHT_CARD_WIDTH,
    borderRadius: '3xl',
    backgroundColor: 'theme:element/background/card',
    borderWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/outline-highlight',
    ...elevatedCardShadow,
  },
  inner: { borderRadius: 'radius:radius-3xl', overflow: 'hidden', padding: '4xl' },
  spotlight: { gap: 'space:between-md' },
  compact: { gap: 'space:between-sm' },
  grow: { flexGrow: 1 },
});

interface ShellProps<Layout> {
  layout?: Layout;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

type CardLayout = Exclude<keyof typeof cardStyles.light, 'base'>;

export function SearchResultCard({ layout = 'media', style, children }: ShellProps<CardLayout>) {
  const styles = useThemedStyles(cardStyles);
  return <View style={[styles.base, styles[layout], style]}>{children}</View>;
}

/** The shadow is on a view of its own, since the content is clipped. The row around it leaves room for the shadow. */
export function ElevatedCard({ layout = 'spotlight', style, children }: ShellProps<'spotlight' | 'compact'>) {
  const styles = useThemedStyles(elevatedCardStyles);
  return (
    <View style={[styles.shadow, styles.grow]}>
      <View style={[styles.inner, styles[layout], styles.grow, style]}>{children}</View>
    </View>
  );
}
