import { selectZelkV2Card } from '@core/features/wallet/item-selectors';
import { checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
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

const kindOf = (method: WalletAccount) => {
  if (!checkIsWalletCreditCard(method)) return 'ACH';
  const isCredit = method.thirdPartyCardType === 'CREDIT_CARD' || method.thirdPartyCardType === 'CHARGE_CARD';
  return isCredit ? 'THIRD_PARTY_CREDIT_CARD' : 'THIRD_PARTY_DEBIT_CARD';
};

/** A newly added account isn't in the schedule yet, so it falls back to the rule for its kind. */
export function findFeeRule(schedule: FeeSchedule, method?: WalletAccount | null): FeeScheduleItem | undefined {
  if (!method) return undefined;
  const own = getWalletMethodFee(schedule.walletFeeSchedule, method);
  if (own?.paymentMethod) return own;
  const ofKind = schedule.feeSchedule.find(({ paymentMethod }) => paymentMethod === kindOf(method));
  const rule = ofKind && { ...ofKind, netFeeAmount: undefined, grossFeeAmount: undefined };
  // An entry that only states the account's fee leaves the words about it to the rule.
  return own ? { ...rule, ...own } : rule;
}

export interface FeeAmounts {
  /** Before any waiver, in dollars. Undefined, never 0, while the fee is unknown. */
  grossFeeAmount?: number;
  /** What the member is charged. */
  netFeeAmount?: number;
}

/** Any Zelk card, including the legacy one. */
export const isOwnCard = (method?: WalletAccount | null) =>
  checkIsWalletCreditCard(method) && (method.isZelkCard === true || selectZelkV2Card(method));

/** Whether the method's fee has to be fetched. */
export const needsFeeSchedule = (isFullPayment: boolean, method?: WalletAccount | null) =>
  isFullPayment && !isOwnCard(method) && !checkIsVenmoPaymentMethod(method);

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
  if (isOwnCard(method)) return fee(amount * WAIVED_RATE, 0);
  if (!schedule) return {};
  const rule = findFeeRule(schedule, method);
  const net = netFeeOf(rule, amount);
  return net === undefined ? {} : fee(rule?.grossFeeAmount ?? net, net);
}
