import { openExternalLink } from '@core/services/links/open-link';
import { Button, type ButtonProps } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { PRIVACY_TERMS_TEXT as TEXT } from '../texts';

interface QuestionProps {
  isVisible: boolean;
  onClose: () => void;
}

interface QuestionSheetProps extends QuestionProps {
  title: string;
  question: string;
  closeLabel: string;
  action: Pick<ButtonProps, 'content' | 'color' | 'isLoading' | 'onPress'>;
}

const QuestionSheet = ({ isVisible, onClose, title, question, closeLabel, action }: QuestionSheetProps) => (
  <SheetDialog show={isVisible} close={onClose} accessibilityLabel={title}>
    <Box gap="between-sm" pt="padding-3xl">
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <Heading.Sm maxFontSizeMultiplier={1.5} style={{ flexShrink: 1 }}>
          {title}
        </Heading.Sm>
        <ButtonIcon
          icon="x-bold"
          treatment="ghost"
          color="harmony"
          size="small"
          accessibilityLabel={closeLabel}
          onPress={onClose}
        />
      </Box>
      <Secondary.Md>{question}</Secondary.Md>
      <Box mt="between-md">
        <ButtonRow>
          <Button content="Cancel" color="secondary" behavior="fill" onPress={onClose} />
          <Button behavior="fill" {...action} />
        </ButtonRow>
      </Box>
    </Box>
  </SheetDialog>
);

export const RetryMessageSheet = ({ onRetry, ...props }: QuestionProps & { onRetry: () => void }) => (
  <QuestionSheet
    {...props}
    title="Retry Message"
    question="Would you like to send this message again?"
    closeLabel="Close retry confirmation"
    action={{ content: 'Retry', onPress: onRetry }}
  />
);

export const EndConversationSheet = ({
  isEnding,
  onEnd,
  ...props
}: QuestionProps & { isEnding: boolean; onEnd: () => void }) => (
  <QuestionSheet
    {...props}
    title="End this conversation?"
    question="You can still read it in your history, and start a new one anytime."
    closeLabel="Keep the conversation open"
    action={{ content: 'End', color: 'destructive', isLoading: isEnding, onPress: onEnd }}
  />
);

interface DrawerState {
  open: boolean;
  setOpen: (open: boolean) => void;
}

/** Something to read, with a button that closes it. */
export function ConciergeDrawer({
  open,
  setOpen,
  title,
  children,
}: DrawerState & { title: string; children: ReactNode }) {
  const close = () => setOpen(false);
  return (
    <SheetDialog show={open} close={close} accessibilityLabel={title}>
      <Box gap="between-lg" pt="padding-4xl">
        <Heading.Sm>{title}</Heading.Sm>
        {children}
        <Button content={TEXT.CLOSE} color="secondary" behavior="fill" onPress={close} />
      </Box>
    </SheetDialog>
  );
}

function LegalLink({ label, url }: { label: string; url: string }) {
  return (
    <Secondary.Md underline color="action/foreground/content/primary" onPress={() => void openExternalLink(url)}>
      {label}
    </Secondary.Md>
  );
}

export function PrivacyTerms(drawer: DrawerState) {
  return (
    <ConciergeDrawer {...drawer} title={TEXT.TITLE}>
      <Secondary.Md>
        {TEXT.DISCLOSURE_PREFIX}
        <LegalLink label={TEXT.PRIVACY_LINK_LABEL} url={TEXT.PRIVACY_URL} />
        {TEXT.CONJUNCTION}
        <LegalLink label={TEXT.TC_LINK_LABEL} url={TEXT.TC_URL} />
        {TEXT.SUFFIX}
      </Secondary.Md>
    </ConciergeDrawer>
  );
}
