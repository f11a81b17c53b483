import {
  pharmacyApi,
  useCreateAutoClaimSubmissionConsentMutation,
  useGetAutoClaimSubmissionConsentQuery,
  useRevokeAutoClaimSubmissionConsentMutation,
} from '@core/features/pharmacy/requests';
import { hasAutoClaimConsent } from '@core/features/pharmacy/rules';
import type { AutoClaimConsentType } from '@core/features/pharmacy/types';
import { useAppDispatch } from '@core/features/store/hooks';

const FRESH = { forceRefetch: true, subscribe: false } as const;

interface ConsentChange {
  type: AutoClaimConsentType;
  isEnabled: boolean;
  /** The card whose purchases are claimed at once. */
  hsaFsaCardId?: number;
}

/** Gives or withdraws a consent. Rejects if the service doesn't hold the change, so that the caller can say so. */
export function useChangeConsent() {
  const dispatch = useAppDispatch();
  const [createConsent, creation] = useCreateAutoClaimSubmissionConsentMutation();
  const [revokeConsent, revocation] = useRevokeAutoClaimSubmissionConsentMutation();

  async function changeConsent({ type, isEnabled, hsaFsaCardId }: ConsentChange): Promise<void> {
    const { error } = isEnabled
      ? await createConsent({ type, ...(hsaFsaCardId && { hsaFsaCardId }) })
      : await revokeConsent({ type });
    if (!error) return;
    // Only the response may have been lost.
    const read = pharmacyApi.endpoints.getAutoClaimSubmissionConsent.initiate(undefined, FRESH);
    const { data } = await dispatch(read);
    const isOtherCard = isEnabled && hsaFsaCardId && data?.instantAutoClaimConsent?.hsaFsaCardId !== hsaFsaCardId;
    if (!data || isOtherCard || hasAutoClaimConsent(data, type) !== isEnabled) throw error;
  }
  return { changeConsent, isChanging: creation.isLoading || revocation.isLoading };
}

/** The member's consent to automatic claims, and the way to change it. */
export function useAutoClaimSubmitRTKQ() {
  const { currentData, refetch, isLoading, error } = useGetAutoClaimSubmissionConsentQuery();
  const { changeConsent, isChanging } = useChangeConsent();
  return {
    autoClaimSubmitData: currentData,
    refetchAutoClaimSubmit: refetch,
    isLoadingAutoClaimSubmit: isLoading,
    /** Undefined while there is an earlier answer to go by. */
    autoClaimSubmitError: currentData ? undefined : error,
    isLoadingUpdateAutoSubmit: isChanging,
    async updateAutoClaimSubmit(
      isEnabled: boolean,
      type: AutoClaimConsentType = 'traditional',
      hsaFsaCardId?: number,
    ): Promise<void> {
      if (hasAutoClaimConsent(currentData, type) === isEnabled) return;
      await changeConsent({ type, isEnabled, hsaFsaCardId: type === 'instant' ? hsaFsaCardId : undefined });
    },
  };
}
