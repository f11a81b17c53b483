import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { forgetFinished } from '@core/services/submission/finished-screens';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { REDEMPTION_TAGS, zelkCashBenefitsApi } from './requests';
import { isBenefitEligible } from './rules';
import type { ZelkCashBenefit, ZelkCashRedemption } from './types';

const { endpoints, util } = zelkCashBenefitsApi;
const FRESH = { forceRefetch: true, subscribe: false };

/** What the member agrees to by pressing. */
type Order = Pick<ZelkCashBenefit, 'backendItemId' | 'partnerName' | 'costCents' | 'creditCents'>;

const REDEMPTION = 'zelk-cash-redemption';

/** Call when the member opens a benefit: what they redeemed on this screen before is no reason to stop the next one. */
export const startRedemption = () => forgetFinished(REDEMPTION);

/** Finds out what became of a redemption whose response was lost. */
export function useRedemptionLookUp(): LookUpOptions<ZelkCashRedemption> {
  const dispatch = useAppDispatch();
  return {
    name: REDEMPTION,
    readAnswer: ({ status }) => (status === 'FAILED' ? 'refused' : 'accepted'),
    lookUp: async ({ idempotencyKey }) =>
      getOnlyRecord(await dispatch(endpoints.findZelkCashRedemption.initiate({ idempotencyKey }, FRESH)).unwrap()),
    onAccepted: () => dispatch(util.invalidateTags(REDEMPTION_TAGS)),
  };
}

function describeChange(order: Order, current: ZelkCashBenefit | undefined): string | undefined {
  if (!current) return 'This benefit is no longer available.';
  if (!isBenefitEligible(current)) return current.eligibility?.reason ?? 'You’re no longer eligible for this benefit.';
  const isSameDeal = current.costCents === order.costCents && current.creditCents === order.creditCents;
  return isSameDeal
    ? undefined
    : `It’s now ${formatCents(current.costCents)} of Zelk Cash for a credit of ${formatCents(current.creditCents)}.`;
}

/** Buys a benefit with Zelk Cash and tells the member how it went. A promo code is left to the caller to show. */
export function useRedeemBenefit({ backendItemId, partnerName, costCents, creditCents }: ZelkCashBenefit) {
  const dispatch = useAppDispatch();
  const [error, setError] = useState<string>();
  const { submit, isSubmitting } = useSubmission({
    ...useRedemptionLookUp(),
    async send({ backendItemId }: Order, { headers }) {
      const request = endpoints.redeemZelkCashBenefit.initiate({ backendItemId, headers }, { track: false });
      const answer = await dispatch(request).unwrap();
      // Until then, the list would offer the benefit once more.
      await dispatch(endpoints.getZelkCashRedemptions.initiate(undefined, FRESH));
      return answer;
    },
    describe: (order) => `${formatCents(order.creditCents)} ${order.partnerName} credit`,
    resends: 1,
    async recheck(order) {
      const benefits = await dispatch(endpoints.getZelkCashRedemptions.initiate(undefined, FRESH)).unwrap();
      const change = describeChange(
        order,
        benefits.find((benefit) => benefit.backendItemId === order.backendItemId),
      );
      // Whatever changed the benefit may have changed the balance beside it.
      if (change) dispatch(util.invalidateTags([ZelkApiSliceTags.ZELK_CASH]));
      return change;
    },
  });

  async function redeem() {
    setError(undefined);
    const outcome = await submit({ backendItemId, partnerName, costCents, creditCents });
    if (outcome.kind === 'refused') {
      const title = getErrorMessage(outcome.error, 'Failed to redeem. Please try again.');
      setError(title);
      showToast({ title, type: 'negative', animationType: 'BOTTOM' });
    }
    if (outcome.kind === 'accepted' && !outcome.answer?.promoCode) {
      showToast({ title: 'Successfully redeemed!', type: 'positive', animationType: 'BOTTOM' });
    }
    return outcome;
  }

  return { redeem, isRedeeming: isSubmitting, error, forgetError: () => setError(undefined) };
}
