import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { CoreImage } from '@kit/images/CoreImage';
import { createThemedStyleSheet } from '@kit/styles/themed-style-sheet';
import { Body, Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { View } from 'react-native';
import type { SurveyPageTexts } from '../types';
import { useThemedStyles } from './forced-color-mode';

/** What the survey is about; its other pages without a question look the same. */
export function IntroScreen({ title, description, photoUrl, isMarkdown = false }: SurveyPageTexts) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.column}>
      <ScreenTitleContext value={true}>
        <Heading.Xl maxFontSizeMultiplier={1.75}>{title}</Heading.Xl>
      </ScreenTitleContext>
      {photoUrl && <CoreImage source={{ uri: photoUrl }} accessibilityLabel={title} style={styles.photo} />}
      {description &&
        (isMarkdown ? (
          <Markdown color={styles.text.color as string}>{description}</Markdown>
        ) : (
          <Body.Md style={styles.text}>{description}</Body.Md>
        ))}
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  column: { gap: 20, width: '100%' },
  photo: {
    width: '100%',
    aspectRatio: 1.5,
    borderRadius: 16,
    backgroundColor: 'theme:element/background/container',
  },
  text: { color: 'theme:element/foreground/content/on-surface' },
});
