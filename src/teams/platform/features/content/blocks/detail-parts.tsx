import { Paragraph } from '@kit/typography/CoreTypography';
import { themedText, themedView } from './themed-parts';

/** In the member day's own color unless it is given one. */
export const DetailsText = themedText<{ color?: string }>(Paragraph.Medium, ({ velloraAccent }, { color }) => ({
  color: color || velloraAccent,
  marginLeft: 8,
  flex: 1,
}));

export const SeparatorLine = themedView(({ borderOpaque }) => ({
  borderTopWidth: 1,
  borderTopColor: borderOpaque,
  marginVertical: 0,
  marginHorizontal: 16,
}));
