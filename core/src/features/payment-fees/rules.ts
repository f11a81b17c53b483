import { scopeOfCard } from '@core/features/wallet/constraints';
import { checkIsBankAccount, checkIsZelkCreditCard } from '@core/features/wallet/item-tests';
import { getWalletMethodFee } from '@core/features/wallet/method-fees';
import type { WalletAccount } from '@core/features/wallet/types';
import {
  checkIsVenmoPaymentMethod,
  checkIsVenmoUnlinkedPlaceholder,
  getVenmoBackupFundingFeeAmount,
} from '@core/features/wallet/venmo';
import { roundTo } from '@core/services/format/decimals';
import type { FeeSchedule, FeeScheduleItem } from './types';

/** The fee rate of our own cards, which is shown and then waived. */
const WAIVED_RATE = 0.03;

/** The fee in dollars when the service sent none. Undefined for a kind of rule that this version doesn't know. */
function feeByRule({ chargeType, feeValue, minimumFeeValue = 0 }: FeeScheduleItem, amount: number) {
  if (chargeType === 'FIXED_AMOUNT') return feeValue;
  if (chargeType !== 'PERCENTAGE') return undefined;
  return roundTo(Math.max((amount * feeValue) / 100, minimumFeeValue), 2);
}

export const netFeeOf = (rule: FeeScheduleItem | undefined, amount: number): number | undefined =>
  rule ? (rule.netFeeAmount ?? feeByRule(rule, amount)) : 0;

/** The rule for all methods of a kind. Venmo's fee depends on what funds it. */
function ruleNameOf(method: WalletAccount): string | undefined {
  if (checkIsBankAccount(method)) return 'ACH';
  if (checkIsVenmoPaymentMethod(method)) return undefined;
  return scopeOfCard(method);
}

/** A newly added account isn't in the schedule yet, so it falls back to the rule for its kind. */
export function findFeeRule(schedule: FeeSchedule, method?: WalletAccount | null): FeeScheduleItem | undefined {
  if (!method) return undefined;
  const own = getWalletMethodFee(schedule.walletFeeSchedule, method);
  if (own?.paymentMethod) return own;
  const ruleName = ruleNameOf(method);
  const ofKind = ruleName && schedule.feeSchedule.find(({ paymentMethod }) => paymentMethod === ruleName);
  const rule = ofKind ? { ...ofKind, netFeeAmount: undefined, grossFeeAmount: undefined } : undefined;
  // An entry that only states the account's fee leaves the words about it to the rule.
  return own ? { ...rule, ...own } : rule;
}

export interface FeeAmounts {
  /** Before any waiver, in dollars. Undefined, never 0, while the fee is unknown. */
  grossFeeAmount?: number;
  /** What the member is charged. */
  netFeeAmount?: number;
}

/** Whether the method's fee has to be fetched. */
export const needsFeeSchedule = (isFullPayment: boolean, method?: WalletAccount | null) =>
  isFullPayment && !checkIsZelkCreditCard(method) && !checkIsVenmoPaymentMethod(method);

export function feeAmountsOf({
  amount,
  isFullPayment,
  method,
  schedule,
}: {
  amount: number;
  isFullPayment: boolean;
  method?: WalletAccount | null;
  /** Must have been fetched for exactly this amount. */
  schedule?: FeeSchedule;
}): FeeAmounts {
  const fee = (grossFeeAmount: number, netFeeAmount = grossFeeAmount) => ({ grossFeeAmount, netFeeAmount });
  if (amount <= 0 || !isFullPayment || checkIsVenmoUnlinkedPlaceholder(method)) return fee(0);
  if (checkIsVenmoPaymentMethod(method)) return fee(getVenmoBackupFundingFeeAmount(method, amount));
  if (checkIsZelkCreditCard(method)) return fee(amount * WAIVED_RATE, 0);
  if (!schedule) return {};
  const rule = findFeeRule(schedule, method);
  const net = netFeeOf(rule, amount);
  return net === undefined ? {} : fee(rule?.grossFeeAmount ?? net, net);
}
