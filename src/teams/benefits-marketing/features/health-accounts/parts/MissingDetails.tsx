import { showToast } from '@kit/toasts/show-toast';
import { type Details, labelOfField, toBeneficiaryProfile } from '../profile-fields';
import { createSheetToastHandlers } from '../sheet-toasts';
import { MISSING_DETAILS } from '../texts';
import { useLeaveLinking } from '../use-go-to-wallet';
import { useProfileRequest } from '../use-profile-request';
import { DetailsStep, useKnownDetails } from './DetailsStep';

const { handleSheetSuccess } = createSheetToastHandlers(showToast);

/** Completes a linked account. The administrator already has everything else. */
export function MissingDetails({ fields }: { fields: readonly string[] }) {
  const { completeAccount } = useProfileRequest();
  const known = useKnownDetails();
  // The relationship is asked only of those who aren't the holder.
  const details = fields.includes('relationship') ? { ...known, isPrimaryHolder: false } : known;
  const leave = useLeaveLinking(1);

  async function complete(given: Details) {
    const profile = toBeneficiaryProfile(given);
    // The account stays incomplete without any of them, and not all are checked where they are typed.
    const missing = Object.keys(profile).find((key) => !profile[key]);
    if (missing) return { field: `fields.${missing}` as const, message: `${labelOfField(missing)} is still missing.` };
    const failure = await completeAccount(profile);
    if (failure) return failure;
    handleSheetSuccess('Account linked successfully');
    leave();
    return undefined;
  }

  return (
    <DetailsStep
      heading={MISSING_DETAILS.heading}
      description={MISSING_DETAILS.text}
      keys={fields}
      details={details}
      onContinue={complete}
    />
  );
}
