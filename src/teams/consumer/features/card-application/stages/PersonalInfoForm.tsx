import { PressTarget } from '@kit/controls/press/PressTarget';
import { RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { Platform } from 'react-native';
import { useApplication } from '../ApplicationProvider';
import { applicantOf, formatAddress, formatDob, isValidDOB, orderDob } from '../form-rules';
import { ApplicationStageBase, ApplicationStageContent, StageButton } from '../parts/ApplicationStageBase';
import { EditAddressPage, EditDobSheet, EditLegalNameSheet } from '../parts/personal-editors';

interface InfoRowProps {
  label: string;
  value: string;
  onPress: () => void;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

/** Keeps a date of birth on one line beside “Edit”. */
const MOST_GROWTH = 2.5;

/** A browser's button has no value, so there its visible text is its name. */
const spoken = (label: string, text: string) =>
  Platform.OS === 'web' ? {} : { accessibilityLabel: label, accessibilityValue: { text } };

const InfoRow = ({ label, value, onPress, accessibilityLabel = label, accessibilityHint }: InfoRowProps) => (
  <PressTarget
    role="button"
    onPress={onPress}
    accessibilityHint={accessibilityHint ?? `Edit ${label}`}
    {...spoken(accessibilityLabel, value)}
  >
    <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-xl">
      <Box flex={1}>
        <Secondary.Xs>{label}</Secondary.Xs>
        {value ? (
          <Body.Md mask maxFontSizeMultiplier={MOST_GROWTH}>
            {value}
          </Body.Md>
        ) : (
          <Secondary.Md>Not added yet</Secondary.Md>
        )}
      </Box>
      <Label.Md color="visual/accent/accent-primary">Edit</Label.Md>
    </Box>
  </PressTarget>
);

export function PersonalInfoForm() {
  const { createApplicationData, setStage } = useApplication();
  const nameSheet = useRef<SheetHandle>(null);
  const dobSheet = useRef<SheetHandle>(null);
  const [isEditingAddress, setIsEditingAddress] = useState(false);
  const applicant = createApplicationData ? applicantOf(createApplicationData) : {};
  const { firstName, lastName, dateOfBirth = '', currentAddress } = applicant;
  const dob = formatDob(orderDob(dateOfBirth));
  const address = formatAddress(currentAddress);
  const editName = () => nameSheet.current?.present();
  const editDob = () => dobSheet.current?.present();
  const editAddress = () => setIsEditingAddress(true);

  /** Opens the first detail that is missing. */
  function proceed() {
    if (!firstName || !lastName) editName();
    else if (!isValidDOB(dob)) editDob();
    else if (!address) editAddress();
    else setStage('VIEW_TERMS');
  }

  if (isEditingAddress) return <EditAddressPage applicant={applicant} onDone={() => setIsEditingAddress(false)} />;
  return (
    <ApplicationStageBase actionRail={<StageButton onPress={proceed} />}>
      <ApplicationStageContent>
        <RowGroup>
          <InfoRow label="Legal name" value={[firstName, lastName].filter(Boolean).join(' ')} onPress={editName} />
          <InfoRow label="Date of birth" value={dob} onPress={editDob} />
          <InfoRow label="Home address" value={address} onPress={editAddress} />
        </RowGroup>
      </ApplicationStageContent>
      <EditLegalNameSheet ref={nameSheet} applicant={applicant} onDone={() => nameSheet.current?.close()} />
      <EditDobSheet ref={dobSheet} applicant={applicant} onDone={() => dobSheet.current?.close()} />
    </ApplicationStageBase>
  );
}
