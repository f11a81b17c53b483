import { HeadingCompact, Paragraph } from '@kit/typography/CoreTypography';
import { themedText, themedView } from '../blocks/themed-parts';

export const Wrapper = themedView(({ backgroundPrimary }) => ({
  backgroundColor: backgroundPrimary,
  width: '100%',
  borderRadius: 16,
  paddingBottom: 16,
  overflow: 'hidden',
}));

export const ContentWrapper = themedView(({ backgroundPrimary }) => ({
  backgroundColor: backgroundPrimary,
  paddingHorizontal: 16,
  marginTop: 16,
  overflow: 'hidden',
}));

export const ContentContainer = themedView(() => ({ maxHeight: 450 }));

export const TitleText = themedText(HeadingCompact.Small, () => ({ marginBottom: 16 }));

export const ContentText = themedText(Paragraph.Medium, () => ({ marginTop: 16 }));
