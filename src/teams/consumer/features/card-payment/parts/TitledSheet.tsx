import { Secondary } from '@kit/screen/text';
import type { SheetProps } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

export const TitledSheet = ({
  title,
  subtitle,
  children,
  ...sheet
}: SheetProps & { title: string; subtitle?: string }) => (
  <SheetPartial accessibilityLabel={title} {...sheet}>
    <Box gap="between-lg" pt="padding-md">
      <Box gap="between-2xs">
        <Heading.Md>{title}</Heading.Md>
        <Secondary.Sm>{subtitle}</Secondary.Sm>
      </Box>
      {children}
    </Box>
  </SheetPartial>
);
