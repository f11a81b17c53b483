import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { checkIsZelkCreditCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import {
  CREDIT_KIND,
  calculateMortgageTransactionFee,
  findApplicableFeeScheduleItem,
  formatMortgageFeePillCopy,
  getMortgagePaymentMethodType,
  getTransactionFeePaymentTypeLabel,
  isMortgageFeeUnknown,
  resolveMortgageFeeScheduleItem,
} from './fee-schedule';
import { useGetMortgageFeeScheduleQuery } from './requests';

interface FeeQuestion {
  paymentAmount: number;
  selectedPaymentMethod?: WalletAccount;
}

/** The fee is 0 while the schedule is loading, has failed or has a rule of an unknown kind: check that before you submit. */
export function useMortgageFees({ paymentAmount, selectedPaymentMethod: method }: FeeQuestion) {
  const { data, isLoading, isError } = useGetMortgageFeeScheduleQuery();
  const feeItem = resolveMortgageFeeScheduleItem(method, data?.feeSchedule, data?.walletFeeSchedule);
  const appliedFee = calculateMortgageTransactionFee(paymentAmount, feeItem);
  const isZelkCard: boolean = checkIsZelkCreditCard(method);
  // What another issuer's credit card would have cost.
  const waivedRule = isZelkCard ? findApplicableFeeScheduleItem(data?.feeSchedule, CREDIT_KIND) : undefined;
  const grossAppliedFee = calculateMortgageTransactionFee(paymentAmount, waivedRule);
  const kind = feeItem?.paymentMethod ?? getMortgagePaymentMethodType(method);
  return {
    feeSchedule: data?.feeSchedule ?? [],
    feeItem,
    appliedFee,
    appliedFeeFormatted: toCurrencyString(appliedFee),
    grossAppliedFee,
    grossAppliedFeeFormatted: toCurrencyString(grossAppliedFee),
    displayFee: appliedFee > 0 || grossAppliedFee > 0,
    paymentTypeLabel: getTransactionFeePaymentTypeLabel(kind, isZelkCard),
    isZelkCard,
    /** In place of the pay button's usual reasons: the method can't be used for want of its fee. */
    unknownFeeMessage: isMortgageFeeUnknown(method, data?.feeSchedule, data?.walletFeeSchedule)
      ? 'Update the app to pay with this method, or choose another one.'
      : undefined,
    isLoading,
    isError,
  };
}

/** The short fee text beside a mortgage payment method. */
export function useMortgageFeePillCopy(method: WalletAccount | undefined, amount = 0, { skip = false } = {}): string {
  const { data } = useGetMortgageFeeScheduleQuery(undefined, { skip });
  const { isTierCard } = useIsTierCard(skip ? undefined : method);
  if (skip || !method) return '';
  const rule = resolveMortgageFeeScheduleItem(method, data?.feeSchedule, data?.walletFeeSchedule);
  if (checkIsZelkCreditCard(method)) {
    const rate = isTierCard ? 1.25 : 1;
    return `Earn up to ${amount > 0 ? formatNumber(Math.floor(amount * rate)) : `${rate}X`} Zelk Points · No fee`;
  }
  return rule ? formatMortgageFeePillCopy(rule, amount) : '';
}
