import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { useRedemptionLookUp } from '../use-redeem-benefit';

export function RedemptionNotice() {
  const submission = useRedemptionLookUp();
  // The page is visible behind the sheet, and a request that is still running is no cause for a warning.
  if (useSubmissionStatus(submission.name).isSubmitting) return null;
  return (
    <OpenAttemptNotice
      submission={submission}
      noun="redemption"
      advice="Check your credit activity before you redeem again."
    />
  );
}
