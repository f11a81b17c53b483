import type { InfoModalRecord } from '@core/services/content/records';
import { CoreButton } from '@kit/controls/older/CoreButton';
import { CoreImage } from '@kit/images/CoreImage';
import { NestedScroll } from '@kit/sheets/NestedScroll';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { lazy, Suspense } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { TextBlocks } from '../blocks/TextBlocks';
import { buttonTypeOf } from './button-type';
import { ContentContainer, ContentWrapper, TitleText, Wrapper } from './info-modal-parts';

const HeaderVideo = lazy(() => import('./HeaderVideo'));

export interface InfoModalProps extends Partial<InfoModalRecord> {
  show: boolean;
  /** Called when the member dismisses the card or presses its button. */
  close: () => void;
}

/** A card over the screen that the editors wrote. */
export function InfoModal({
  show,
  close,
  title,
  content = [],
  ctaStyle,
  ctaText,
  headerImage,
  headerVideo,
}: InfoModalProps) {
  // Missing while the content service still processes the upload.
  const video = headerVideo?.video;
  return (
    <SheetDialog
      show={show}
      close={close}
      enableScroll={false}
      accessibilityLabel={title ?? undefined}
      contentContainerStyle={{ paddingHorizontal: 0, paddingBottom: 0 }}
    >
      <Wrapper style={styles.shrinks}>
        {video && (
          <Suspense fallback={null}>
            <HeaderVideo {...video} />
          </Suspense>
        )}
        {headerImage && !video && (
          <CoreImage
            source={{ uri: headerImage.url }}
            useDynamicSizing={false}
            style={{ width: '100%', aspectRatio: 1.9 }}
          />
        )}
        <ContentWrapper style={styles.shrinks}>
          {title && <TitleText role="heading">{title}</TitleText>}
          <ContentContainer style={styles.shrinks}>
            <NestedScroll>
              <ScrollView keyboardShouldPersistTaps="handled">
                <TextBlocks blocks={content} />
              </ScrollView>
            </NestedScroll>
          </ContentContainer>
          <CoreButton
            type={buttonTypeOf(ctaStyle)}
            label={ctaText || 'Close'}
            size="large"
            onPress={close}
            style={{ marginTop: 16 }}
          />
        </ContentWrapper>
      </Wrapper>
    </SheetDialog>
  );
}

/** On a small screen, or in large type, the text scrolls in what is left: the button must stay in reach. */
const styles = StyleSheet.create({ shrinks: { flexShrink: 1 } });
