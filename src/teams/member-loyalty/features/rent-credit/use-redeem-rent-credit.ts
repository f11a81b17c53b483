import {
  RentCreditTrackingEvents,
  RentCreditTrackingScreens,
} from '@core/constants/analytics-events/rent-credit-events';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { type PricedPoints, usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { purchaseRentCredit } from '@core/features/rent-credits/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackSuccess } from '@core/services/analytics/product-analytics';
import { reportError } from '@core/services/errors/report-error';
import { formatPoints } from '@core/services/format/amounts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { ConvertPointsUseCase } from '@core/services-query/loyalty/types';
import { showRedemptionFailure } from '../rewards/parts/redemption';

export function useRedeemRentCredit(points: number, campaignId: string | undefined) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { invalidateAvailablePoints } = useLoyalty();
  const { recheck, ...price } = usePointsRedemption(points, ConvertPointsUseCase.RENT_CREDIT);
  const { submit, isSubmitting } = useSubmission({
    name: 'rent-credit-redemption',
    send: (order: PricedPoints, { idempotencyKey: requestId }) =>
      dispatch(purchaseRentCredit({ points: order.points, requestId })).unwrap(),
    readAnswer: acceptAnyAnswer,
    describe: (order) => `${formatPoints(order.points)} points for rent credit`,
    recheck,
    resends: 1,
  });

  async function handleRedeem() {
    const creditValue = price.dollars;
    if (!creditValue) return;
    const outcome = await submit({ points, dollars: creditValue });
    if (outcome.kind === 'refused') showRedemptionFailure({ duration: 5000 });
    if (outcome.kind === 'accepted' || outcome.kind === 'unknown') invalidateAvailablePoints();
    if (outcome.kind !== 'accepted') return;
    // The points are spent, so nothing from here on may read as a failed redemption.
    trackSuccess(RentCreditTrackingEvents.RENT_CREDIT_REDEMPTION_COMPLETED, {
      redemptionValue: creditValue,
      campaignId,
      pointsRedeemed: points,
      screenName: RentCreditTrackingScreens.RENT_CREDIT,
    }).catch(reportError);
    navigateTo('RentCreditSuccess', { creditValue });
  }

  return { ...price, handleRedeem, isSubmitting };
}
