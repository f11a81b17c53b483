import { getApiHosts } from '@core/services/config/hosts';
import { CoreButton } from '@kit/controls/older/CoreButton';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import type { Ref } from 'react';

interface Props {
  ref: Ref<SheetHandle>;
  closeSheet: () => void;
}

export function PhoneDisclosureSheet({ ref, closeSheet }: Props) {
  const { host } = new URL(getApiHosts().websiteUrl);
  return (
    <TitledSheet
      ref={ref}
      testID="phone-disclosure"
      title="Change your phone number?"
      description={`To update your phone number, sign in to ${host} and visit Account Settings`}
    >
      <CoreButton label="Close" type="tertiary" onPress={closeSheet} />
    </TitledSheet>
  );
}
