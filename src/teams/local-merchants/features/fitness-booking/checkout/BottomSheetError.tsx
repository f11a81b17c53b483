import { Button } from '@kit/controls/buttons/Button';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading, Paragraph } from '@kit/typography/families';
import type { Ref } from 'react';

interface Props {
  ref?: Ref<SheetHandle>;
  title?: string;
  body?: string;
  buttonText?: string;
  handleButtonPress?: () => void;
  handleOnClose: () => void;
}

/** Why something went wrong, and the step that helps. */
export const BottomSheetError = ({ ref, title, body, buttonText, handleButtonPress, handleOnClose }: Props) => (
  <SheetPartial ref={ref} accessibilityLabel={title} testID="fitness-error">
    <Box gap="between-md">
      <Heading.Md>{title}</Heading.Md>
      <Paragraph.Md color="element/foreground/content/on-surface-alternate">{body}</Paragraph.Md>
      <Box gap="between-sm" pt="padding-3xl">
        {buttonText && handleButtonPress && (
          <Button content={buttonText} size="large" behavior="fill" onPress={handleButtonPress} />
        )}
        <Button content="Close" size="large" behavior="fill" treatment="ghost" onPress={handleOnClose} />
      </Box>
    </Box>
  </SheetPartial>
);
