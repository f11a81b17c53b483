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

/** What the program's own card would cost, were the fee not waived. */
const WAIVED_RATE = 0.03;

/** Dollars of a rule that comes without a worked-out fee: its value is a percent for some and dollars for others. */
function feeByRule({ chargeType, feeValue, minimumFeeValue = 0 }: FeeScheduleItem, amount: number): number {
  if (chargeType !== 'PERCENTAGE') return feeValue ?? 0;
  return roundTo(Math.max((amount * feeValue) / 100, minimumFeeValue), 2);
}

export const netFeeOf = (rule: FeeScheduleItem | undefined, amount: number): number =>
  rule ? (rule.netFeeAmount ?? feeByRule(rule, amount)) : 0;

const kindOf = (method: WalletAccount) => {
  if (!checkIsWalletCreditCard(method)) return 'ACH';
  const isCredit = method.thirdPartyCardType === 'CREDIT_CARD' || method.thirdPartyCardType === 'CHARGE_CARD';
  return isCredit ? 'THIRD_PARTY_CREDIT_CARD' : 'THIRD_PARTY_DEBIT_CARD';
};

/** An account that was added a moment ago is not in the schedule yet; its kind is. */
export function findFeeRule(schedule: FeeSchedule, method?: WalletAccount | null): FeeScheduleItem | undefined {
  if (!method) return undefined;
  const own = getWalletMethodFee(schedule.walletFeeSchedule, method);
  if (own) return own;
  const ofKind = schedule.feeSchedule.find(({ paymentMethod }) => paymentMethod === kindOf(method));
  return ofKind && { ...ofKind, netFeeAmount: undefined, grossFeeAmount: undefined };
}

export interface FeeAmounts {
  /** Before any waiver, in dollars. Absent while the fee is not known: it is never 0 then. */
  grossFeeAmount?: number;
  /** What the member is charged. */
  netFeeAmount?: number;
}

/** The program's own cards, the older one as well. */
export const isOwnCard = (method?: WalletAccount | null) =>
  checkIsWalletCreditCard(method) && (method.isZelkCard === true || selectZelkV2Card(method));

/** Whether the service has to be asked what the method costs. */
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
  /** For exactly this amount. */
  schedule?: FeeSchedule;
}): FeeAmounts {
  const fee = (grossFeeAmount: number, netFeeAmount = grossFeeAmount) => ({ grossFeeAmount, netFeeAmount });
  if (amount <= 0 || !isFullPayment || checkIsVenmoUnlinkedPlaceholder(method)) return fee(0);
  if (checkIsVenmoPaymentMethod(method)) return fee(getVenmoBackupFundingFeeAmount(method, amount));
  if (isOwnCard(method)) return fee(amount * WAIVED_RATE, 0);
  if (!schedule) return {};
  const rule = findFeeRule(schedule, method);
  const net = netFeeOf(rule, amount);
  return fee(rule?.grossFeeAmount ?? net, net);
}
