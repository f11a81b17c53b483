import { FEATURE_CARD_WIDTH } from '@core/features/placements/dimensions';
import { Box } from '@kit/styles/Box';
import { createRootTheme } from '@kit/theme/root-theme';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { elevatedCardShadow } from '../card-styles';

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

interface Props {
  isElevated?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The surface of a card, as tall as the tallest card of its row. */
export const SearchResultCard = ({ isElevated, style, children }: Props) => (
  <Box
    bg="element/background/surface"
    borderWidth="stroke-xs"
    borderColor="element/foreground/contour/divider"
    radius="radius-xl"
    style={[styles.card, isElevated && elevatedCardShadow, style]}
  >
    {children}
  </Box>
);

/** A picture inside a card's padding. */
export const INNER_RADIUS = 12;

const styles = StyleSheet.create({ card: { flexGrow: 1, padding: 8 } });
