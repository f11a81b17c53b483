import { useGetRentFeeScheduleQuery } from '@core/features/payment/requests';
import { findFeeRule } from '@core/features/payment-fees/rules';
import { checkIsZelkCreditCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { toCurrencyString } from '@core/services/format/shared-formatters';

/** Future amounts aren't known, so only the schedule's rules are read, and any amount will do. */
const ANY_AMOUNT = { chargeAmount: 1000 };

/** Each method's fee as a rule, such as "3% fee per payment". */
export function useFeeRules({ skip = false } = {}) {
  const { data: schedule, isError, error, isFetching, refetch } = useGetRentFeeScheduleQuery(ANY_AMOUNT, { skip });
  return {
    isKnown: schedule !== undefined,
    hasFailed: !schedule && isError && !isFetching,
    error,
    retry: refetch,
    describeFee(account: WalletAccount) {
      if (checkIsZelkCreditCard(account)) return 'No fee';
      if (!schedule) return undefined;
      const rule = findFeeRule(schedule, account);
      if (!rule?.feeValue && !rule?.netFeeAmount) return 'No fee';
      if (rule.feeValue && rule.chargeType === 'PERCENTAGE') return `${rule.feeValue}% fee per payment`;
      if (rule.feeValue && rule.chargeType === 'FIXED_AMOUNT')
        return `${toCurrencyString(rule.feeValue)} fee per payment`;
      return 'A fee applies to each payment';
    },
  };
}

/** For what account numbers draw on: the property takes each payment without a review that could tell its fee. */
export function useDrawnFee(useCase: WalletUseCase) {
  const isDrawn = useCase === 'bill-pay';
  const { describeFee } = useFeeRules({ skip: !isDrawn });
  return (account: WalletAccount) => (isDrawn ? describeFee(account) : undefined);
}
