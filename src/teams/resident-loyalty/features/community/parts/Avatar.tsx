/*
 * Draws a round picture of a neighbor from whichever source is there: the photo first, then an
 * icon, then initials. A single frame style, computed from the size, gives the photo and the tile
 * the same outline, so a list that mixes them stays even. The component holds no state, and both
 * forms are hidden from screen readers.
 */
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  initials?: string;
  icon?: IconToken;
  imageUri?: string;
  size?: number;
}

/** A neighbor's picture. The name always stands beside it, so a screen reader skips it. */
export function Avatar({ initials = '', icon, imageUri, size = 48 }: Props) {
  const { color, stroke } = useZelkTheme().newTheme;
  // Text shrinks by step, not in proportion: at 40 the initials use Heading.Xxs, at 48 and at 96
  // Heading.Sm.
  const Initials = size < 48 ? Heading.Xxs : Heading.Sm;
  const frame = {
    width: size,
    height: size,
    borderRadius: size / 2,
    borderWidth: stroke['stroke-xs'],
    borderColor: color['element/foreground/contour/outline-alternate'],
  };
  // An empty address counts as no photo, so the tile is drawn then too.
  if (imageUri)
    return (
      <CoreImage
        source={{ uri: imageUri }}
        useDynamicSizing={false}
        alt=""
        aria-hidden
        resizeMode="cover"
        style={frame}
      />
    );
  return (
    <View aria-hidden style={[frame, styles.tile, { backgroundColor: color['action/background/secondary'] }]}>
      {icon ? (
        <Icon token={icon} size="content-md" />
      ) : (
        <Initials isHeading={false} maxFontSizeMultiplier={1}>
          {initials}
        </Initials>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
