import type { EditorialHighlightTextRecord, IconListItemRecord, TextBlockRecord } from '@core/services/content/records';
import { CoreImage } from '@kit/images/CoreImage';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label, Paragraph } from '@kit/typography/CoreTypography';
import { StyleSheet, View } from 'react-native';
import { colorsOf } from '../color-theme';
import { Markdown } from '../markdown/Markdown';
import {
  HighlightBlock,
  HighlightContent,
  HighlightFooter,
  HighlightFooterText,
  HighlightSubtitle,
  HighlightTitle,
} from './offer-parts';

/** The text blocks of a sheet or a modal, in the editors' order. */
export function TextBlocks({ blocks = [] }: { blocks?: readonly TextBlockRecord[] }) {
  return blocks.map((block) => {
    if (block._modelApiKey === 'editorial_text') return <Markdown key={block.id}>{block.text}</Markdown>;
    if (block._modelApiKey === 'icon_list_item') return <IconListItem key={block.id} {...block} />;
    if (block._modelApiKey === 'editorial_highlight_text_block') return <HighlightText key={block.id} {...block} />;
    // The editors may have kinds that this version doesn't know yet.
    return null;
  });
}

function HighlightText({ title, subtitle, body, footer, borderWidth, colorTheme }: EditorialHighlightTextRecord) {
  const theme = useZelkTheme();
  const colors = colorsOf(colorTheme, theme);
  const { background = theme.backgroundSecondary, content = theme.contentPrimary } = colors;
  // The theme's quiet greys can't be read on every ground that the editors choose.
  const quiet = colors.background && { color: content };
  return (
    <View style={styles.block}>
      <HighlightBlock borderWidth={borderWidth ?? 0} contentColor={content} backgroundColor={background}>
        <HighlightContent>
          {title && <HighlightTitle contentColor={content}>{title}</HighlightTitle>}
          {subtitle && <HighlightSubtitle style={quiet}>{subtitle}</HighlightSubtitle>}
          <Markdown color={content}>{body}</Markdown>
          {footer && (
            <HighlightFooter>
              <HighlightFooterText style={quiet}>{footer}</HighlightFooterText>
            </HighlightFooter>
          )}
        </HighlightContent>
      </HighlightBlock>
    </View>
  );
}

function IconListItem({ text, description, icon, textColorTheme }: IconListItemRecord) {
  const theme = useZelkTheme();
  const { content = theme.contentPrimary } = colorsOf(textColorTheme, theme);
  return (
    <View style={styles.item}>
      {icon && <CoreImage source={{ uri: icon.url }} width={20} height={20} resizeMode="contain" style={styles.icon} />}
      <View style={styles.texts}>
        {text && <Label.Medium style={{ color: content }}>{text}</Label.Medium>}
        {description && <Paragraph.Small tertiary>{description}</Paragraph.Small>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { marginVertical: 8 },
  item: { flexDirection: 'row', gap: 12, paddingVertical: 8 },
  icon: { width: 20, height: 20, marginTop: 1 },
  texts: { flex: 1, gap: 2 },
});
