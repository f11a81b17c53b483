import { openExternalLink } from '@core/services/links/open-link';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import type { TokenTextProps } from '@kit/typography/TokenText';
import type { ComponentType } from 'react';
import { parseMarkdownLinks } from './markdown-links';

interface Props {
  /** Links are written `[words](address)`. */
  children?: string;
  TextComponent?: ComponentType<TokenTextProps>;
  textProps?: TokenTextProps;
  linkColor?: ColorToken;
}

export function TextWithLinks({
  children,
  TextComponent = Body.Sm,
  textProps,
  linkColor = 'action/foreground/content/primary',
}: Props) {
  return (
    <TextComponent {...textProps}>
      {parseMarkdownLinks(children).map((segment, index) =>
        segment.type === 'text' ? (
          segment.content
        ) : (
          <TextComponent
            key={index}
            {...textProps}
            role="link"
            color={linkColor}
            underline
            onPress={() => void openExternalLink(segment.url)}
          >
            {segment.text}
          </TextComponent>
        ),
      )}
    </TextComponent>
  );
}
