import { CoreButton } from '@kit/controls/older/CoreButton';
import type { SheetHandle } from '@kit/sheets/core/types';
import { CoreSheet } from '@kit/sheets/older/CoreSheet';
import type { Ref } from 'react';

interface Props {
  ref: Ref<SheetHandle>;
  closeSheet: () => void;
  openSupport: () => void;
}

/** Name and date of birth were checked when the account was opened, and banks and bureaus know the member by them. */
export function AccountDisclosureSheet({ ref, closeSheet, openSupport }: Props) {
  return (
    <CoreSheet
      ref={ref}
      testID="account-disclosure"
      title="Need to make a correction?"
      description="Your name and date of birth are part of your identity check, so they can’t be changed in the app. Contact support and we’ll help you update them."
    >
      <CoreButton label="Contact support" onPress={openSupport} style={{ marginBottom: 8 }} />
      <CoreButton label="Close" type="tertiary" onPress={closeSheet} />
    </CoreSheet>
  );
}
