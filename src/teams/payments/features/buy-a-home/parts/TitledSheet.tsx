import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Secondary } from '@kit/screen/text';
import type { SheetProps } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

export interface SheetControl extends Pick<SheetProps, 'ref'> {
  close: () => void;
}

interface Props extends SheetControl, Pick<SheetProps, 'children' | 'onClosed'> {
  title: string;
  description?: string;
}

export function TitledSheet({ title, description, close, children, ...sheet }: Props) {
  return (
    <SheetPartial {...sheet} accessibilityLabel={title} enableScroll>
      <Box gap="between-lg">
        <Box flexDirection="row" alignItems="flex-start" gap="between-md">
          <Box flex={1} gap="between-2xs">
            <Heading.Md>{title}</Heading.Md>
            {description && <Secondary.Sm>{description}</Secondary.Sm>}
          </Box>
          <ButtonIcon icon="x-bold" color="secondary" accessibilityLabel="Close" onPress={close} />
        </Box>
        {children}
      </Box>
    </SheetPartial>
  );
}
