/*
 * Draws a plain view with the rounded, bordered surface of a card and hands the caller's view
 * props through to it.
 */
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { View, type ViewProps } from 'react-native';

/** The outlined surface of a hotel's or a room's card. */
export function HotelCardFrame({ style, ...view }: ViewProps) {
  const styles = useThemedStyles(themedStyles);
  // The caller's style comes last, so it wins over the card's own values.
  return <View {...view} style={[styles.card, style]} />;
}

const themedStyles = createThemedStyleSheet({
  card: {
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: 0.5,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
});
