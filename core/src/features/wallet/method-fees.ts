import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { checkIsBankAccount } from './item-tests';
import { ALASKA_PAYMENT_DESCRIPTION } from './partner-cards';
import type { WalletAccount } from './types';

/** A card and a bank account may carry the same number, so each is looked for among its own kind. */
export type FeeMethod = Pick<WalletAccount, 'id'> | null | undefined;

export function getWalletMethodFee(schedule: FeeScheduleItem[], method: FeeMethod): FeeScheduleItem | undefined {
  if (!method?.id) return undefined;
  return checkIsBankAccount(method as WalletAccount)
    ? schedule.find(({ bankAccountId }) => bankAccountId === method.id)
    : schedule.find(({ cardId }) => cardId === method.id);
}

function feeText({ chargeType, feeValue }: FeeScheduleItem): string {
  if (chargeType === 'FIXED_AMOUNT') return `$${feeValue}`;
  return chargeType === 'PERCENTAGE' ? `${feeValue}%` : String(feeValue);
}

/** "250 pts • 3% transaction fee (min $3)"; empty when the method costs nothing. */
export function getWalletMethodFeeText(
  schedule: FeeScheduleItem[],
  method: FeeMethod,
  showPoints = false,
  isAlaskaCard = false,
): string {
  const rule = getWalletMethodFee(schedule, method);
  if (rule?.netFeeAmount && rule.feeValue === undefined) {
    return feeTextOf({ ...rule, chargeType: 'FIXED_AMOUNT', feeValue: rule.netFeeAmount }, showPoints, isAlaskaCard);
  }
  return rule?.feeValue ? feeTextOf(rule, showPoints, isAlaskaCard) : '';
}

function feeTextOf(rule: FeeScheduleItem, showPoints: boolean, isAlaskaCard: boolean): string {
  if (isAlaskaCard && showPoints) return `${ALASKA_PAYMENT_DESCRIPTION} • ${feeText(rule)} transaction fee`;
  const least = rule.chargeType === 'PERCENTAGE' ? '(min $3)' : '';
  return `${showPoints ? '250 pts • ' : ''}${feeText(rule)} transaction fee ${least}`;
}
