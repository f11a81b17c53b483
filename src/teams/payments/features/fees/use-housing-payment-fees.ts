import { findShippingFee } from '@core/features/bill-pay/check-details';
import { useGetCheckShippingFeeScheduleQuery } from '@core/features/payment/requests';
import { feeAmountsOf, findFeeRule } from '@core/features/payment-fees/rules';
import { type Cents, toCents, ZERO_CENTS } from '@core/services/format/money';
import { useFeeSchedule } from './use-fee-schedule';

/** What mailing a check costs; without a mail type nothing is asked. After `hasFailed` the 0 means nothing. */
export function useCheckDeliveryFee(checkMailType?: string) {
  const { data, isLoading, isError, isFetching, refetch } = useGetCheckShippingFeeScheduleQuery(undefined, {
    skip: !checkMailType,
  });
  const deliveryFeeSchedule = (checkMailType && data) || [];
  const fee = checkMailType ? findShippingFee(deliveryFeeSchedule, checkMailType) : 0;
  const isUnknown = isError || (data !== undefined && fee === undefined);
  return {
    deliveryFeeSchedule,
    checkDeliveryFeeInCents: toCents(fee ?? 0),
    isLoading: isLoading || (isUnknown && isFetching),
    hasFailed: isUnknown && !isFetching,
    retry: () => void (checkMailType && refetch()),
  };
}

/** The fees of a housing payment in cents. `feeInCents` is absent while it isn't known, and 0 without a method. */
export function useHousingPaymentFees({ checkMailType }: { checkMailType?: string } = {}) {
  const { hasFailed, retry, isLoading, ...question } = useFeeSchedule();
  const { method, latestSchedule } = question;
  const delivery = useCheckDeliveryFee(checkMailType);
  const { netFeeAmount } = feeAmountsOf(question);
  const known: Cents | undefined = netFeeAmount === undefined ? undefined : toCents(netFeeAmount);
  return {
    feeInCents: method ? known : ZERO_CENTS,
    checkDeliveryFeeInCents: delivery.checkDeliveryFeeInCents,
    // Words only, so that they stay while the amount changes.
    exclusiveCampaign: latestSchedule && findFeeRule(latestSchedule, method)?.promotionalCampaign,
    isLoading: (Boolean(method) && isLoading) || delivery.isLoading,
    hasFailed: hasFailed || delivery.hasFailed,
    retry() {
      if (hasFailed) retry();
      if (delivery.hasFailed) delivery.retry();
    },
  };
}
