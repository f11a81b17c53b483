import { useRedemptionFailure } from '@app/shared/loyalty/redemption';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import {
  RentCreditTrackingEvents,
  RentCreditTrackingScreens,
} from '@core/constants/analytics-events/rent-credit-events';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { type PricedPoints, usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { findRentCredit, getRentCreditTotal, purchaseRentCredit } from '@core/features/rent-credits/requests';
import { recheckShownHome } from '@core/features/residence/recheck-home';
import { getStore } from '@core/features/store/current-store';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackSuccess } from '@core/services/analytics/product-analytics';
import { reportError } from '@core/services/errors/report-error';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { showToast } from '@kit/toasts/show-toast';
import { RENT_CREDIT_CHOICE } from './rules';

/** Finds out what became of a redemption whose response was lost. */
export const RENT_CREDIT_SUBMISSION: LookUpOptions<unknown> = {
  name: 'rent-credit-redemption',
  readAnswer: acceptAnyAnswer,
  lookUp: async ({ idempotencyKey }) =>
    getOnlyRecord(await getStore().dispatch(findRentCredit(idempotencyKey)).unwrap()),
  onAccepted(_, found) {
    const { dispatch } = getStore();
    dispatch(clearFormDrafts(RENT_CREDIT_CHOICE));
    if (!found) return;
    dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS]));
    void dispatch(getRentCreditTotal());
  },
};

export function useRedeemRentCredit(points: number, creditName: string, campaignId: string | undefined) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const failure = useRedemptionFailure(points);
  const { invalidateAvailablePoints } = useLoyalty();
  const { recheck, ...price } = usePointsRedemption(points, ConvertPointsUseCase.RENT_CREDIT);
  const { submit, isSubmitting } = useSubmission({
    ...RENT_CREDIT_SUBMISSION,
    send: (order: PricedPoints, { idempotencyKey: requestId }) =>
      dispatch(purchaseRentCredit({ points: order.points, requestId })).unwrap(),
    describe: (order) => `${formatPoints(order.points)} points for ${creditName.toLowerCase()}`,
    // The credit may have no payment to go to since the home was switched or removed on another device.
    recheck: async (order) => (await recheckShownHome()) ?? recheck(order),
    resends: 1,
  });

  function confirm(creditValue: number) {
    const notice = `Your ${toCurrencyString(creditValue)} credit has been issued`;
    showReceipt(notice, () => {
      try {
        // Replaced, so that Back can't return to a review that was already redeemed.
        navigation.replace('RentCreditSuccess', { creditValue });
      } catch (error) {
        reportError(error);
        showToast({ title: notice, type: 'positive' });
      }
    });
  }

  async function handleRedeem() {
    const creditValue = price.dollars;
    if (!creditValue) return;
    failure.forget();
    const outcome = await submit({ points, dollars: creditValue });
    if (outcome.kind === 'refused') {
      const title = `Your points weren’t turned into ${creditName.toLowerCase()}`;
      failure.show({ title, error: outcome.error, duration: 5000 });
    }
    if (outcome.kind === 'accepted' || outcome.kind === 'unknown') invalidateAvailablePoints();
    if (outcome.kind !== 'accepted') return;
    // The points are spent, so nothing from here on may read as a failed redemption.
    trackSuccess(RentCreditTrackingEvents.RENT_CREDIT_REDEMPTION_COMPLETED, {
      redemptionValue: creditValue,
      campaignId,
      pointsRedeemed: points,
      screenName: RentCreditTrackingScreens.RENT_CREDIT,
    }).catch(reportError);
    confirm(creditValue);
  }

  return { ...price, handleRedeem, isSubmitting, failure: failure.message };
}
