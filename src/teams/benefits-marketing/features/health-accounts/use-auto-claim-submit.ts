import {
  useCreateAutoClaimSubmissionConsentMutation,
  useGetAutoClaimSubmissionConsentQuery,
  useRevokeAutoClaimSubmissionConsentMutation,
} from '@core/features/pharmacy/requests';
import { hasAutoClaimConsent } from '@core/features/pharmacy/rules';
import type { AutoClaimConsentType } from '@core/features/pharmacy/types';
import { toastPresenter } from '@kit/toasts/presenter';
import { showToast } from '@kit/toasts/show-toast';

const NO_CONSENT = 'no-auto-reimbursement';

/** For a card that was linked without it. Stays until the member closes it or has turned it on. */
export const showNoConsent = () =>
  showToast({
    id: NO_CONSENT,
    title: 'We couldn’t turn on auto-reimbursement for your new card. You can turn it on in your wallet.',
    type: 'negative',
    requireDismiss: true,
  });

/** The member's consent to automatic claims, and the way to change it. */
export function useAutoClaimSubmitRTKQ() {
  const { currentData, refetch, isLoading, error } = useGetAutoClaimSubmissionConsentQuery();
  const [createConsent, creation] = useCreateAutoClaimSubmissionConsentMutation();
  const [revokeConsent, revocation] = useRevokeAutoClaimSubmissionConsentMutation();
  return {
    autoClaimSubmitData: currentData,
    refetchAutoClaimSubmit: refetch,
    isLoadingAutoClaimSubmit: isLoading,
    /** Undefined while there is an earlier answer to go by. */
    autoClaimSubmitError: currentData ? undefined : error,
    isLoadingUpdateAutoSubmit: creation.isLoading || revocation.isLoading,
    /** Rejects if the service doesn't hold the change, so that the caller can say so. */
    async updateAutoClaimSubmit(
      isEnabled: boolean,
      type: AutoClaimConsentType = 'traditional',
      hsaFsaCardId?: number,
    ): Promise<void> {
      if (hasAutoClaimConsent(currentData, type) === isEnabled) return;
      if (!isEnabled) await revokeConsent({ type }).unwrap();
      else await createConsent({ type, ...(type === 'instant' && hsaFsaCardId && { hsaFsaCardId }) }).unwrap();
      if (isEnabled && type === 'instant') toastPresenter.dismiss(NO_CONSENT);
    },
  };
}
