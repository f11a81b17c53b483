import { SuperscriptTransformer } from '@app/teams/consumer/features/card-selector/parts/SuperscriptTransformer';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body, Heading, Label } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import type { TokenTextProps } from '@kit/typography/TokenText';
import type { ComponentType } from 'react';

const ON_SURFACE = 'element/foreground/content/on-surface';

interface Props {
  component: ComponentType<TokenTextProps>;
  color: ColorToken;
  text: string;
}

export const SuperscriptText = ({ component: Text, color, text }: Props) => (
  <Text color={color}>
    <SuperscriptTransformer text={text} color={color} />
  </Text>
);

/** A line between double asterisks is a subheading. */
export function renderCopyLine(line: string, index: number) {
  if (!line) return null;
  const subheading = /^\*\*(.*)\*\*$/.exec(line)?.[1];
  return (
    <Box key={`${line}-${index}`} mt={subheading && index > 0 ? 'between-lg' : undefined}>
      <SuperscriptText component={subheading ? Label.Sm : Body.Sm} color={ON_SURFACE} text={subheading ?? line} />
    </Box>
  );
}

export const StageHeading = ({ title, text }: { title: string; text?: string }) => (
  <Box gap="between-xs">
    <ScreenTitleContext value={true}>
      <SuperscriptText component={Heading.Xl} color={ON_SURFACE} text={title} />
    </ScreenTitleContext>
    {text ? <SuperscriptText component={Body.Md} color={SECONDARY_COLOR} text={text} /> : null}
  </Box>
);
