import { feeAmountsOf, findFeeRule } from '@core/features/payment-fees/rules';
import { asDollars, type Cents, convertDollarsToCentsTyped, ZERO_CENTS } from '@core/services/format/money';
import { useGetCheckShippingFeeScheduleQuery } from '@core/services-query/payment';
import { useFeeSchedule } from './use-fee-schedule';

const toCents = (dollars: number) => convertDollarsToCentsTyped(asDollars(dollars));

/** What mailing a check costs; without a mail type nothing is asked. */
export function useCheckDeliveryFee(checkMailType?: string) {
  const { data, isLoading } = useGetCheckShippingFeeScheduleQuery(undefined, { skip: !checkMailType });
  const deliveryFeeSchedule = (checkMailType && data) || [];
  const fee = deliveryFeeSchedule.find(({ mailType }) => mailType === checkMailType)?.fee ?? 0;
  return { deliveryFeeSchedule, checkDeliveryFeeInCents: toCents(fee), isLoading };
}

/** The fees of a housing payment in cents. `feeInCents` is absent while it isn't known, and 0 without a method. */
export function useHousingPaymentFees({ checkMailType }: { checkMailType?: string } = {}) {
  const { hasFailed, retry, isLoading, ...question } = useFeeSchedule();
  const { method, schedule } = question;
  const { checkDeliveryFeeInCents, isLoading: isLoadingDelivery } = useCheckDeliveryFee(checkMailType);
  const { netFeeAmount } = feeAmountsOf(question);
  const known: Cents | undefined = netFeeAmount === undefined ? undefined : toCents(netFeeAmount);
  return {
    feeInCents: method ? known : ZERO_CENTS,
    checkDeliveryFeeInCents,
    exclusiveCampaign: schedule && findFeeRule(schedule, method)?.promotionalCampaign,
    isLoading: (Boolean(method) && isLoading) || isLoadingDelivery,
    hasFailed,
    retry,
  };
}
