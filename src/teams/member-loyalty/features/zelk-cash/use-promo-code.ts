import { reportError } from '@core/services/errors/report-error';
import { useEffect, useEffectEvent, useState } from 'react';
import { useLazyGetGrubHubRedemptionsQuery } from './requests';
import type { PromoCode } from './types';

const report = (error: unknown) => reportError(error, { tags: { feature: 'grubhub-promo-code' } });

/**
 * The GrubHub code on show. Each time `needsCode` turns true without one, the code of the latest redemption is
 * fetched. A failure is only reported.
 */
export function usePromoCode(needsCode: boolean) {
  const [promoCode, setPromoCode] = useState<PromoCode>();
  const [getRedemptions, { isFetching }] = useLazyGetGrubHubRedemptionsQuery();

  const fetchEarlierCode = useEffectEvent(() => {
    if (promoCode) return;
    getRedemptions()
      .unwrap()
      .then(([latest]) => {
        if (!latest) throw new Error('GrubHub redemptions endpoint returned empty array for REDEEMED user');
        setPromoCode(latest.promoCode);
      })
      .catch(report);
  });
  useEffect(() => {
    if (needsCode) fetchEarlierCode();
  }, [needsCode]);

  return { promoCode, setPromoCode, isLoadingCode: isFetching };
}
