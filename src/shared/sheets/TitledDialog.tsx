import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';

interface Props {
  show: boolean;
  onClose: () => void;
  title: string;
  text?: string;
  closeLabel: string;
  /** Fields and buttons, above the one that closes the sheet. */
  children?: ReactNode;
}

export const TitledDialog = ({ show, onClose, title, text, closeLabel, children }: Props) => (
  <SheetDialog show={show} close={onClose} accessibilityLabel={title}>
    <Box gap="between-md" pt="padding-4xl">
      <Heading.Md>{title}</Heading.Md>
      {text && <Secondary.Md>{text}</Secondary.Md>}
      {children}
      <Button content={closeLabel} size="large" behavior="fill" treatment="ghost" onPress={onClose} />
    </Box>
  </SheetDialog>
);
