import { Icon } from '@kit/icons/Icon';
import { Heading } from '@kit/typography/families';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { StyleSheet, View } from 'react-native';

export const TOOLBAR_LOGO_WIDTH = 76;
export const TOOLBAR_LOGO_HEIGHT = 50;

/** Drawn at the toolbar's size; scale it for others, so that the letters keep their place. */
export const SundrelLogo = () => (
  <View role="img" aria-label="Sundrel" style={styles.logo}>
    <Icon token="sun-fill" size="content-md-h" color="action/foreground/content/context" />
    <Heading.Xxs isHeading={false} maxFontSizeMultiplier={1} aria-hidden style={styles.name}>
      SUNDREL
    </Heading.Xxs>
  </View>
);

const styles = StyleSheet.create({
  logo: {
    width: TOOLBAR_LOGO_WIDTH,
    height: TOOLBAR_LOGO_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { fontSize: getAdjustedFontSize(13, 1), lineHeight: 16, letterSpacing: 1.5 },
});
