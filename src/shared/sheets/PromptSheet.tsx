import { Button, type ButtonProps } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';

type Action = Pick<ButtonProps, 'content' | 'onPress' | 'isLoading' | 'isDisabled'>;

interface Props {
  show: boolean;
  close: () => void;
  title: string;
  text?: string | null;
  action: Action;
  secondaryAction?: Action;
  children?: ReactNode;
}

/** A question or a message, with one or two buttons. */
export function PromptSheet({ show, close, title, text, action, secondaryAction, children }: Props) {
  return (
    <SheetDialog show={show} close={close} accessibilityLabel={title}>
      <Box gap="between-xl" pt="padding-4xl">
        <Box gap="between-xs">
          <Heading.Md>{title}</Heading.Md>
          <Secondary.Md>{text}</Secondary.Md>
        </Box>
        {children}
        <Box gap="between-xs">
          <Button {...action} size="large" behavior="fill" />
          {secondaryAction && <Button {...secondaryAction} size="large" behavior="fill" treatment="ghost" />}
        </Box>
      </Box>
    </SheetDialog>
  );
}
