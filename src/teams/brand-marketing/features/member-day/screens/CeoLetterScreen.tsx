/*
 * Shows the letter in a dark Vellora theme. The default export only sets up the theme and the
 * system bars; `CeoLetterScreen` inside it runs the query and passes a found letter to `Letter`.
 * That nesting matters, because the loading, error and empty views need the dark theme as much as
 * the letter does.
 */
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import type { LetterRecord } from '@core/features/member-day/types';
import { CoreImage } from '@kit/images/CoreImage';
import { CoreImageSvg } from '@kit/images/CoreImageSvg';
import { ArticleLoading } from '@kit/layout/ArticleLoading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { CEO_LETTER_QUERY } from '../content';
import { useRecord } from '../use-record';

function Letter({ letter }: { letter: LetterRecord }) {
  // The signature is drawn in the theme's primary content color. This hook must run below the
  // screen's `ThemeProvider`, or it would return the color of the surrounding theme and could be
  // hard to see on the dark page.
  const { contentPrimary } = useZelkTheme();
  const { title, text, image, signature, authorName, authorTitle } = letter;
  return (
    <>
      {image && <CoreImage source={{ uri: image.url }} alt="" style={styles.picture} />}
      <Heading.Xl>{title}</Heading.Xl>
      <Markdown isEditorial>{text}</Markdown>
      <Box gap="between-2xs">
        <CoreImageSvg uri={signature?.url} width={215} height={82} color={contentPrimary} />
        <Strong.Xxs>{authorName}</Strong.Xxs>
        <Secondary.Sm>{authorTitle}</Secondary.Sm>
      </Box>
    </>
  );
}

function CeoLetterScreen() {
  // Unlike the article screens, this passes no id, as the route has no parameters. A null letter
  // counts as not yet published and gets the empty state.
  const query = useRecord(CEO_LETTER_QUERY, ({ ceoLetter }) => ceoLetter);
  return (
    <Page testID="ceo-letter" leave="close">
      <QueryView
        query={query}
        errorTitle="We couldn’t load the letter"
        loading={<ArticleLoading />}
        isEmpty={(letter) => letter === null}
        empty={<EmptyState icon="envelope-open-regular" title="This month’s letter isn’t here yet" />}
      >
        {(letter) => letter && <Letter letter={letter} />}
      </QueryView>
    </Page>
  );
}

/** Always dark, whatever the member's setting. */
export default function CeoLetterScreenWithTheme() {
  return (
    <ThemeProvider colorOptions={{ context: 'vellora', mode: 'dark' }}>
      <ZelkSystemBars />
      <CeoLetterScreen />
    </ThemeProvider>
  );
}

/**
 * The height follows from the width: a picture 360 wide is 240 high, which reserves its space
 * before the image has loaded.
 */
const styles = StyleSheet.create({ picture: { width: '100%', aspectRatio: 1.5, borderRadius: 20 } });
