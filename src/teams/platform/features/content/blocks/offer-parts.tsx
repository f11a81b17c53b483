import { HeadingCompact, Label, Paragraph } from '@kit/typography/CoreTypography';
import { themedText, themedView } from './themed-parts';

interface HighlightColors {
  borderWidth?: number;
  contentColor?: string;
  backgroundColor?: string;
}

export const OfferTitle = themedText(HeadingCompact.Medium, () => ({ margin: 24 }));

export const HighlightBlock = themedView<HighlightColors>((_, { borderWidth, contentColor, backgroundColor }) => ({
  borderWidth,
  borderColor: contentColor,
  backgroundColor,
  padding: 16,
  borderRadius: 8,
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
}));

export const HighlightContent = themedView(() => ({ flex: 1 }));

export const HighlightTitle = themedText<Pick<HighlightColors, 'contentColor'>>(
  Label.Medium,
  (_, { contentColor }) => ({ color: contentColor }),
);

export const HighlightSubtitle = themedText(Paragraph.Small, ({ contentTertiary }) => ({ color: contentTertiary }));

export const HighlightFooter = themedView(({ borderOpaque }) => ({
  borderTopWidth: 1,
  borderTopColor: borderOpaque,
  marginTop: 8,
  paddingTop: 16,
}));

export const HighlightFooterText = themedText(Paragraph.Small, ({ contentSecondary }) => ({ color: contentSecondary }));

export const CtaContainer = themedView(({ backgroundPrimary, borderOpaque }) => ({
  backgroundColor: backgroundPrimary,
  borderTopWidth: 2,
  borderTopColor: borderOpaque,
  paddingTop: 16,
}));
