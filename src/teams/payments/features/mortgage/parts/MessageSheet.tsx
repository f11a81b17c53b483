import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type ReactNode, useState } from 'react';

interface Action {
  label: string;
  onPress: () => void;
  isSecondary?: boolean;
  isLoading?: boolean;
  isDisabled?: boolean;
}

export interface MessageProps {
  /** How it ended is said at once to members who use a screen reader. */
  role?: 'status';
  title: string;
  text?: string;
  actions: Action[];
  children?: ReactNode;
}

export const MessageContent = ({ role, title, text, actions, children }: MessageProps) => (
  <Box gap="between-xl" pt="padding-4xl">
    <Box role={role} gap="between-xs">
      <Heading.Md>{title}</Heading.Md>
      {text && <Secondary.Sm>{text}</Secondary.Sm>}
    </Box>
    {children}
    <Box gap="between-sm">
      {actions.map(({ label, isSecondary, ...button }) => (
        <Button
          key={label}
          {...button}
          content={label}
          color={isSecondary ? 'secondary' : 'primary'}
          size="medium"
          behavior="fill"
        />
      ))}
    </Box>
  </Box>
);

export const MessageSheet = ({ show, close, ...content }: MessageProps & { show: boolean; close: () => void }) => (
  <SheetDialog show={show} close={close} accessibilityLabel={content.title}>
    <MessageContent {...content} />
  </SheetDialog>
);

/** The last value that was set, so that a closing sheet keeps its content. */
export function useLastDefined<Value>(value: Value | undefined) {
  const [last, setLast] = useState(value);
  if (value !== undefined && value !== last) setLast(value);
  return value ?? last;
}
