/*
 * Draws a tilted, dashed stamp with a gift and the logo on a gradient, and a widget that puts it
 * above a title and description. Both are purely visual and take their colours from the theme.
 */
import { Logo } from '@kit/icons/brand-marks';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

/**
 * The same token as the background of the stamp's edge, so the marks match the border around the
 * gradient.
 */
const INK = 'element/background/surface';

/**
 * Hidden from assistive technology, since it is decoration and carries no information of its own.
 */
export default function ZelkStamp() {
  const { color } = useZelkTheme().newTheme;
  return (
    <Box aria-hidden bg="element/background/surface" borderColor="visual/accent/accent-primary" style={styles.edge}>
      <LinearGradient
        colors={[color['visual/accent/accent-primary'], color['element/foreground/content/on-surface']]}
        style={styles.face}
      >
        <Icon token="gift-fill" size="content-2xl" color={INK} />
        <Logo color={INK} />
      </LinearGradient>
    </Box>
  );
}

/** The stamp over what the program offers. */
export const ZelkStampWidget = ({ title, description }: { title?: string | null; description?: string | null }) => (
  <Box gap="between-sm">
    <ZelkStamp />
    {title ? <Heading.Lg style={styles.centered}>{title}</Heading.Lg> : null}
    <Secondary.Md style={styles.centered}>{description}</Secondary.Md>
  </Box>
);

/**
 * The face sets the size of the stamp: 92 by 108, plus 6 of padding and 2 of border on each side,
 * makes 108 by 124 before the rotation.
 */
const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  edge: {
    alignSelf: 'center',
    padding: 6,
    margin: 6,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderRadius: 12,
    transform: [{ rotate: '-5deg' }],
  },
  face: { width: 92, height: 108, alignItems: 'center', justifyContent: 'center', gap: 8, borderRadius: 6 },
});
