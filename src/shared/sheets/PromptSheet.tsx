import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';

type Action = Pick<MainButtonProps, 'content' | 'color' | 'onPress' | 'isLoading' | 'offReason'>;

export interface PromptSheetProps {
  show: boolean;
  close: () => void;
  title: string;
  text?: string | null;
  action?: Action;
  secondaryAction?: Action;
  /** Between the text and the buttons. */
  children?: ReactNode;
}

/** A question or a message, with up to two buttons. `ConfirmDialog` and `TitledDialog` are its usual forms. */
export function PromptSheet({ show, close, title, text, action, secondaryAction, children }: PromptSheetProps) {
  return (
    <SheetDialog show={show} close={close} accessibilityLabel={title}>
      <Box gap="between-md" pt="padding-4xl">
        <Box gap="between-xs">
          <Heading.Md>{title}</Heading.Md>
          {text && <Secondary.Md>{text}</Secondary.Md>}
        </Box>
        {children}
        <Box gap="between-xs">
          {action && <Button {...action} size="large" behavior="fill" />}
          {secondaryAction && <Button {...secondaryAction} size="large" behavior="fill" treatment="ghost" />}
        </Box>
      </Box>
    </SheetDialog>
  );
}
