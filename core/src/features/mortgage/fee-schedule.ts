/*
 * Works out what a mortgage payment costs with a given wallet method and words that fee for the
 * screens. A method is first matched to a rule of its own in the wallet schedule; failing that,
 * it's reduced to a fee kind and looked up in the general schedule. The resulting rule feeds the
 * calculation and the formatters, which all branch on its charge type. Having no rule means a fee
 * of 0, so `isMortgageFeeUnknown` is there to tell a rule that can't be read from one that costs
 * nothing.
 */
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { checkIsBankAccount, checkIsWalletCreditCard, checkIsZelkCreditCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { WalletFeeRule } from './types';

type Method = WalletAccount | null | undefined;

export const CREDIT_KIND = 'THIRD_PARTY_CREDIT_CARD';
const DEBIT = 'THIRD_PARTY_DEBIT_CARD';
const AMEX_DEBIT = 'THIRD_PARTY_AMEX_DEBIT_CARD';
const DISCOVER_DEBIT = 'THIRD_PARTY_DISCOVER_DEBIT_CARD';
const INTERNATIONAL = 'THIRD_PARTY_INTERNATIONAL_CARD';

/**
 * The keys also define what counts as a debit kind, so an entry added here joins the breakdown and
 * gets the "Debit card" label too.
 */
const DEBIT_LABELS = new Map([
  [DEBIT, 'Visa and Mastercard debit'],
  [AMEX_DEBIT, 'Amex debit'],
  [DISCOVER_DEBIT, 'Discover debit'],
  [INTERNATIONAL, 'International cards'],
]);

/**
 * Kinds to try, in order, when the schedule has no rule for the method's own kind.
 */
const FALLBACKS = new Map([
  [AMEX_DEBIT, [DISCOVER_DEBIT, DEBIT]],
  [DISCOVER_DEBIT, [DEBIT]],
  [INTERNATIONAL, [DEBIT]],
]);

export const isDebitKind = (kind = '') => DEBIT_LABELS.has(kind);

/** The fee kind of a wallet method. Venmo and the Zelk Card have none. */
export function getMortgagePaymentMethodType(method: Method): string | undefined {
  const isOwnCard: boolean = checkIsZelkCreditCard(method);
  // These go first because a card that passes them without being marked as debit is charged as
  // credit.
  if (!method || isOwnCard || checkIsVenmoPaymentMethod(method)) return undefined;
  if (checkIsBankAccount(method)) return 'ACH';
  // A card whose type is missing counts as credit as well.
  if (method.thirdPartyCardType !== 'DEBIT_CARD') return CREDIT_KIND;
  if (method.brand === 'AMEX') return AMEX_DEBIT;
  return method.brand === 'DISCOVER' ? DISCOVER_DEBIT : DEBIT;
}

export function findApplicableFeeScheduleItem(feeSchedule: FeeScheduleItem[] | undefined, kind: string | undefined) {
  if (!kind) return undefined;
  // The order of the wanted kinds decides, not that of the schedule. For an Amex debit card, a
  // Discover debit rule is taken before a general debit rule that is listed earlier.
  return [kind, ...(FALLBACKS.get(kind) ?? [])]
    .map((wanted) => feeSchedule?.find(({ paymentMethod }) => paymentMethod === wanted))
    .find(Boolean);
}

/** Cards and bank accounts are numbered separately, so an id matches only within its own kind. */
export function findWalletFeeScheduleItem(method: Method, walletFeeSchedule: WalletFeeRule[] = []) {
  if (!method) return undefined;
  // The uuid has to be present to count, or a method without one would match a rule without one.
  // With ids, a bank account numbered 7 is never matched by a rule whose `cardId` is 7.
  return walletFeeSchedule.find(
    ({ cardUuid, cardId, bankAccountId }) =>
      (Boolean(method.uuid) && cardUuid === method.uuid) ||
      (!checkIsBankAccount(method) && cardId === method.id) ||
      (!checkIsWalletCreditCard(method) && bankAccountId === method.id),
  );
}

/**
 * The method's own rule replaces the general one entirely; the two are never merged.
 */
export function resolveMortgageFeeScheduleItem(
  method: Method,
  feeSchedule: FeeScheduleItem[] | undefined,
  walletFeeSchedule: WalletFeeRule[] | undefined,
): FeeScheduleItem | undefined {
  const own = findWalletFeeScheduleItem(method, walletFeeSchedule);
  if (!own) return findApplicableFeeScheduleItem(feeSchedule, getMortgagePaymentMethodType(method));
  // Wallet rules may lack fields that a schedule item must have. A charge type other than a fixed
  // amount becomes a percentage here, so an unknown type can no longer be seen in the result.
  return {
    ...own,
    paymentMethod: own.paymentMethod ?? DEBIT,
    paymentMethodReadable: own.paymentMethodReadable ?? '',
    chargeType: own.chargeType === 'FIXED_AMOUNT' ? 'FIXED_AMOUNT' : 'PERCENTAGE',
  };
}

/** The method's rule is of a kind that this version doesn't know, so nobody can say what the fee is. */
export function isMortgageFeeUnknown(
  method: Method,
  feeSchedule: FeeScheduleItem[] | undefined,
  walletFeeSchedule: WalletFeeRule[] | undefined,
): boolean {
  // Reads the raw rule, not the resolved one, which has already turned an unknown type into a
  // percentage.
  const own = findWalletFeeScheduleItem(method, walletFeeSchedule);
  const rule = own ?? findApplicableFeeScheduleItem(feeSchedule, getMortgagePaymentMethodType(method));
  // Without a kind, the wallet's own rules are percentages.
  if (!rule || (own && !own.chargeType)) return false;
  // A general rule without a charge type counts as unknown; only a wallet rule may leave it out.
  return rule.chargeType !== 'FIXED_AMOUNT' && rule.chargeType !== 'PERCENTAGE';
}

export function calculateMortgageTransactionFee(amount: number, rule: FeeScheduleItem | undefined): number {
  // Written as a negation so that NaN gives 0 too.
  if (!rule || !(amount > 0)) return 0;
  if (rule.chargeType === 'FIXED_AMOUNT') return rule.feeValue;
  if (rule.chargeType !== 'PERCENTAGE') return 0;
  // Dollars times a percentage come out in cents: $200 at 2.5 is 500 cents, or $5.00. The minimum
  // is in dollars, hence the 100: $50 at 2 is 100 cents, which a minimum of $1.50 raises to 150.
  const cents = Math.max(amount * rule.feeValue, (rule.minimumFeeValue ?? 0) * 100);
  // In binary, half a cent can come out a hair short and round down.
  return Math.round(Number(cents.toFixed(6))) / 100;
}

/**
 * An unknown charge type gives empty text, so no screen shows an invented fee.
 */
function byChargeType({ chargeType }: FeeScheduleItem, fixed: string, percentage: string) {
  if (chargeType === 'FIXED_AMOUNT') return fixed;
  return chargeType === 'PERCENTAGE' ? percentage : '';
}

const minimumNote = ({ minimumFeeValue }: FeeScheduleItem, word: string) =>
  minimumFeeValue && minimumFeeValue > 0 ? ` (${word} ${toCurrencyString(minimumFeeValue)})` : '';

/**
 * Without an amount the fee is 0 and the estimate is left off.
 */
export function formatMortgageFeePillCopy(rule: FeeScheduleItem, amount = 0): string {
  const fee = calculateMortgageTransactionFee(amount, rule);
  const estimate = fee > 0 ? ` (~${toCurrencyString(fee, { round: true })})` : '';
  // Only a fixed fee of 0 reads "No fee"; a percentage of 0 is still written as 0%.
  const fixed = rule.feeValue === 0 ? 'No fee' : `${toCurrencyString(rule.feeValue)} fee`;
  return byChargeType(rule, fixed, `${rule.feeValue}% fee${estimate}`);
}

export const formatFeeScheduleValue = (rule: FeeScheduleItem) =>
  byChargeType(rule, toCurrencyString(rule.feeValue), `${rule.feeValue.toFixed(2)}%${minimumNote(rule, 'min')}`);

export const formatFeeBreakdownDetail = (rule: FeeScheduleItem) =>
  byChargeType(
    rule,
    `${toCurrencyString(rule.feeValue)} per payment`,
    `${rule.feeValue}% of payment amount${minimumNote(rule, 'minimum')}`,
  );

/** The first rule of a label wins. */
export const buildDebitFeeBreakdown = (feeSchedule: FeeScheduleItem[] = []) =>
  feeSchedule
    .filter(({ paymentMethod }) => isDebitKind(paymentMethod))
    .map((rule) => ({ label: DEBIT_LABELS.get(rule.paymentMethod) ?? '', detail: formatFeeBreakdownDetail(rule) }))
    .filter(({ label }, index, lines) => lines.findIndex((line) => line.label === label) === index);

/**
 * The Zelk Card has no fee kind, so the flag is what gets it labelled as a credit card. Venmo,
 * also without a kind, ends up as "Transaction".
 */
export function getTransactionFeePaymentTypeLabel(kind: string | undefined, isZelkCard = false): string {
  if (isZelkCard || kind === CREDIT_KIND) return 'Credit card';
  if (kind === 'ACH') return 'Bank account';
  return isDebitKind(kind) ? 'Debit card' : 'Transaction';
}

/**
 * A missing kind gets the card icon as well.
 */
export const getFeePaymentMethodIcon = (kind: string | undefined) =>
  kind === 'ACH' ? 'bank-regular' : 'credit-card-regular';

export function getFeeDescription({ paymentMethod, chargeType }: FeeScheduleItem): string {
  if (paymentMethod === 'ACH') return 'There is no fee for bank account payments.';
  return chargeType === 'PERCENTAGE'
    ? 'This fee covers the cost of card acceptance and payment processing.'
    : 'This fee covers the cost of payment processing.';
}
