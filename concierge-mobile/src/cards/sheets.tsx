import { openExternalLink } from '@core/services/links/open-link';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { PRIVACY_TERMS_TEXT as TEXT } from '../texts';

export function RetryMessageSheet({
  isVisible,
  onClose,
  onRetry,
}: {
  isVisible: boolean;
  onClose: () => void;
  onRetry: () => void;
}) {
  return (
    <SheetDialog show={isVisible} close={onClose} accessibilityLabel="Retry Message">
      <Box gap="between-sm" pt="padding-3xl">
        <Box flexDirection="row" alignItems="center" justifyContent="space-between">
          <Heading.Sm>Retry Message</Heading.Sm>
          <ButtonIcon
            icon="x-bold"
            treatment="ghost"
            color="harmony"
            size="small"
            accessibilityLabel="Close retry confirmation"
            onPress={onClose}
          />
        </Box>
        <Secondary.Md>Would you like to send this message again?</Secondary.Md>
        <Box flexDirection="row" gap="between-sm" mt="between-md">
          <Box flex={1}>
            <Button content="Cancel" color="secondary" behavior="fill" onPress={onClose} />
          </Box>
          <Box flex={1}>
            <Button content="Retry" behavior="fill" onPress={onRetry} />
          </Box>
        </Box>
      </Box>
    </SheetDialog>
  );
}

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
