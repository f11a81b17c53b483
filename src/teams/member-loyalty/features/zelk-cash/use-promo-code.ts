import { reportError } from '@core/services/errors/report-error';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useState } from 'react';
import { useLazyGetGrubHubRedemptionsQuery } from './requests';
import type { PromoCode } from './types';

const report = (error: unknown) => reportError(error, { tags: { feature: 'grubhub-promo-code' } });

/**
 * The GrubHub code on show: the one that was just redeemed, else that of the latest redemption, which is fetched each time
 * `needsCode` turns true.
 */
export function usePromoCode(needsCode: boolean) {
  const [redeemedCode, setPromoCode] = useState<PromoCode>();
  const [getRedemptions] = useLazyGetGrubHubRedemptionsQuery();

  async function fetchEarlierCode() {
    try {
      const [latest] = await getRedemptions().unwrap();
      if (!latest) report(new Error('GrubHub redemptions endpoint returned empty array for REDEEMED user'));
      return latest?.promoCode;
    } catch (error) {
      report(error);
      throw error;
    }
  }
  const { answer, isAsking, error, retry } = useLatestAnswer(
    needsCode && !redeemedCode && { needsCode },
    fetchEarlierCode,
    { pause: 0 },
  );

  return {
    promoCode: redeemedCode ?? answer,
    setPromoCode,
    isLoadingCode: isAsking,
    codeError: error,
    retryCode: retry,
  };
}
