import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import type { TokenTextProps } from '@kit/typography/TokenText';
import { typographyTokens } from '@kit/typography/typography-tokens';
import { splitTextByUrls } from '../utilities/text';

export type OnLinkPress = (url: string) => void;

const { fontFamily, fontWeightValue } = typographyTokens.proportional.heading.xs.standard;

/** The headings' weight, 600. The body's own emphasis is too faint to find in a paragraph. */
export const BOLD_STYLE = { fontFamily, fontWeight: fontWeightValue };

/** A run inside a `SelectableText`. */
export const SelectableTextView = Body.Md;

export const SelectableText = (props: TokenTextProps) => <Body.Md selectable {...props} />;

interface LinkifiedTextProps {
  text: string;
  color?: ColorToken;
  onLinkPress: OnLinkPress;
  selectable?: boolean;
  /**
   * A message that the member wrote, as a screen reader then says. It is said of the text and not of its bubble, since
   * Android stops at any text that can be selected.
   */
  isOwn?: boolean;
}

/** Plain text whose web addresses can be pressed. */
export function LinkifiedText({ text, color, onLinkPress, selectable = false, isOwn }: LinkifiedTextProps) {
  const Container = selectable ? SelectableText : Body.Md;
  const runs = splitTextByUrls(text).map((segment, index) => {
    if (segment.type !== 'url') return segment.value;
    return (
      <SelectableTextView key={index} color={color} underline onPress={() => onLinkPress(segment.href)}>
        {segment.value}
      </SelectableTextView>
    );
  });
  return (
    <Container {...(isOwn && { role: 'group', 'aria-label': `You: ${text}` })} color={color}>
      {runs}
    </Container>
  );
}
