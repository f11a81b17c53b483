import { reportError } from '@core/services/errors/report-error';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useState } from 'react';
import { useLazyGetGrubHubRedemptionsQuery } from './requests';
import type { PromoCode } from './types';

const report = (error: unknown) => reportError(error, { tags: { feature: 'grubhub-promo-code' } });

/**
 * The GrubHub code on show. Each time `needsCode` turns true without one, the code of the latest redemption is
 * fetched.
 */
export function usePromoCode(needsCode: boolean) {
  const [promoCode, setPromoCode] = useState<PromoCode>();
  const [getRedemptions] = useLazyGetGrubHubRedemptionsQuery();

  async function fetchEarlierCode() {
    try {
      const [latest] = await getRedemptions().unwrap();
      if (latest) setPromoCode(latest.promoCode);
      else report(new Error('GrubHub redemptions endpoint returned empty array for REDEEMED user'));
    } catch (error) {
      report(error);
      throw error;
    }
  }
  const { isAsking, error, retry } = useLatestAnswer(needsCode && !promoCode && { needsCode }, fetchEarlierCode, {
    pause: 0,
  });

  return { promoCode, setPromoCode, isLoadingCode: isAsking, codeError: error, retryCode: retry };
}
