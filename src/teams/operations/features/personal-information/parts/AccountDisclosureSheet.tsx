import { Button } from '@kit/controls/buttons/Button';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { Box } from '@kit/styles/Box';
import type { Ref } from 'react';

interface Props {
  ref: Ref<SheetHandle>;
  closeSheet: () => void;
  openSupport: () => void;
}

/** Name and date of birth were checked when the account was opened, and banks and bureaus know the member by them. */
export function AccountDisclosureSheet({ ref, closeSheet, openSupport }: Props) {
  return (
    <TitledSheet
      ref={ref}
      testID="account-disclosure"
      title="Need to make a correction?"
      description="Your name and date of birth are part of your identity check, so they can’t be changed in the app. Contact support and we’ll help you update them."
    >
      <Box gap="between-sm">
        <Button content="Contact support" size="large" behavior="fill" onPress={openSupport} />
        <Button content="Close" size="large" behavior="fill" treatment="ghost" onPress={closeSheet} />
      </Box>
    </TitledSheet>
  );
}
