/*
 * Shows the program’s letter as a card, with its logo, heading, text, author and signature. The
 * texts come from the content service, and the body decides whether there is a card at all. The
 * theme supplies the colors and picks one of the two signature images.
 */
import { useContentQuery } from '@core/services/content/use-content-query';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useThemeType } from '@kit/theme/use-theme-type';
import { Body } from '@kit/typography/families';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { DVRALogo } from '../../hotel-search/parts/DVRALogo';
import { DVRA_LETTER_QUERY } from '../content';

/** A word from the curated program to a guest of one of its hotels. */
export function DvraLetter() {
  const { color } = useZelkTheme().newTheme;
  const isLight = useThemeType() === 'light';
  const { data } = useContentQuery(DVRA_LETTER_QUERY, { useCache: true });
  const letter = data?.dvraConfiguration;
  // Covers a letter that hasn’t loaded as well as one without text, so no empty card with just a
  // logo appears.
  if (!letter?.letterBody) return null;
  // If the image for the current theme is missing, the other one doesn’t take its place; the card
  // goes without a signature.
  const signature = isLight ? letter.letterSignatureLight : letter.letterSignatureDark;
  return (
    <LinearGradient
      colors={[color['action/background/context-container'], color['element/background/surface']]}
      style={[styles.card, { borderColor: color['element/foreground/contour/divider'] }]}
    >
      <DVRALogo />
      <Strong.Sm>{letter.letterHeader}</Strong.Sm>
      <Body.Sm>{letter.letterBody}</Body.Sm>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="between-md">
        <View style={styles.author}>
          <Strong.Xxs>{letter.letterAuthorName}</Strong.Xxs>
          <Secondary.Xs>{letter.letterAuthorTitle}</Secondary.Xs>
        </View>
        {signature && <CoreImage source={{ uri: signature.url }} style={styles.signature} alt="" />}
      </Box>
    </LinearGradient>
  );
}

/**
 * The author’s column may shrink, so a long name wraps instead of pushing the signature out. The
 * signature has a fixed size because React Native can’t know that of a remote image in advance.
 */
const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 16, borderWidth: StyleSheet.hairlineWidth },
  author: { flexShrink: 1 },
  signature: { width: 110, height: 35 },
});
