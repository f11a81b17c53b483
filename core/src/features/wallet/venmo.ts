/*
 * Turns a linked Venmo account into a payment method of the wallet and works out, for an amount in
 * dollars, what pays behind it. The balance pays when it is the primary instrument and covers the
 * whole amount; otherwise the secondary one steps in, and a primary that is no balance pays
 * whatever the amount. The funding source, the fee and the digits to show follow from that one
 * rule, so a change to it must reach them together.
 */
import { formatCurrencyIncludingCents, fromCurrencyStringToNumber } from '@core/services/format/money';
import { getZelkFeeAmount } from './card-fee';
import type { VenmoInstrument, VenmoLinkedAccount, VenmoPaymentMethod, WalletAccount } from './types';

export type VenmoFundingSource = 'VENMO_BALANCE' | 'VENMO_ACH' | 'VENMO_DEBIT' | 'VENMO_CREDIT';
export type VenmoFeeInstrument = Exclude<VenmoInstrument, 'BALANCE'>;

/** Always negative, so that it never meets the id of a wallet account; the same name gives the same id. */
function methodIdOf(username: string): number {
  let hash = 5381;
  for (let index = 0; index < username.length; index += 1) {
    // Math.imul and the "| 0" keep the hash in signed 32 bits at each step; plain arithmetic would
    // outgrow exact integers on long names. "ben" ends at 193487162, so its id is -193487162.
    hash = (Math.imul(hash, 33) + username.charCodeAt(index)) | 0;
  }
  // Zero has no sign to flip, and an id of 0 would break the rule that ids are negative.
  if (hash === 0) return -1;
  return hash > 0 ? -hash : hash;
}

export function mapVenmoBalanceToPaymentMethod(account?: VenmoLinkedAccount | null): VenmoPaymentMethod | undefined {
  // An empty username or a user id of 0 counts as not linked, too.
  if (!account?.username || !account.venmoUserId) return undefined;
  const { username, ...rest } = account;
  // The spread comes last, so a field of the account that bears one of these names would win over
  // the value set here.
  return { __source: 'venmo', id: methodIdOf(username), uuid: username, alias: 'Venmo', ...rest };
}

/** Stands in payment lists while the member has not linked Venmo. */
export const venmoUnlinkedPlaceholder: VenmoPaymentMethod = {
  __source: 'venmo',
  id: -1,
  uuid: '',
  alias: 'Venmo',
  isPlaceholder: true,
};

export const checkIsVenmoPaymentMethod = (method?: WalletAccount | null): method is VenmoPaymentMethod =>
  Boolean(method && '__source' in method && method.__source === 'venmo');
export const checkIsVenmoUnlinkedPlaceholder = (method?: WalletAccount | null): method is VenmoPaymentMethod =>
  checkIsVenmoPaymentMethod(method) && method.isPlaceholder === true;

/** Dollars; NaN when the text says no number. */
const balanceOf = ({ currentBalance }: VenmoPaymentMethod) => fromCurrencyStringToNumber(currentBalance ?? '');

/**
 * A balance equal to the amount covers it. An unreadable one is NaN, which fails the comparison,
 * so the backup is used.
 */
const balanceCovers = (method: VenmoPaymentMethod, amount: number) =>
  method.primaryFIType === 'BALANCE' && balanceOf(method) >= amount;

const asFeeInstrument = (type?: VenmoInstrument): VenmoFeeInstrument | undefined =>
  type === 'BANK' || type === 'DEBIT' || type === 'CREDIT' ? type : undefined;

/** The instrument that pays and may be charged a fee; none when the balance pays. */
export function getVenmoFeeFundingInstrumentType(method: VenmoPaymentMethod, amount: number) {
  if (method.primaryFIType !== 'BALANCE') return asFeeInstrument(method.primaryFIType);
  return balanceCovers(method, amount) ? undefined : asFeeInstrument(method.secondaryFIType);
}

const FUNDING_SOURCES: Record<VenmoFeeInstrument, VenmoFundingSource> = {
  BANK: 'VENMO_ACH',
  DEBIT: 'VENMO_DEBIT',
  CREDIT: 'VENMO_CREDIT',
};

export function getVenmoFundingSourceForPayment(
  method: VenmoPaymentMethod,
  amount: number,
): VenmoFundingSource | undefined {
  // Must be asked first: the instrument below is undefined both when the balance pays and when
  // nothing is known to pay. With $12.50 against 1200 and a CREDIT backup, the answer is
  // VENMO_CREDIT.
  if (balanceCovers(method, amount)) return 'VENMO_BALANCE';
  const instrument = getVenmoFeeFundingInstrumentType(method, amount);
  return instrument && FUNDING_SOURCES[instrument];
}

/** The balance is all there is, and less than the amount. */
export const checkIsVenmoBalanceTooLow = (method: VenmoPaymentMethod, amount: number) =>
  method.primaryFIType === 'BALANCE' && !method.secondaryFIType && balanceOf(method) < amount;

export function getVenmoBackupPaymentMethodLast4(method: VenmoPaymentMethod, amount: number): string | undefined {
  if (method.primaryFIType !== 'BALANCE') return method.primaryFILast4;
  return balanceCovers(method, amount) ? undefined : method.secondaryFILast4;
}

/** Balance and bank cost nothing; a card behind Venmo costs what any other issuer's card costs. */
export function getVenmoBackupFundingFeeAmount(method: VenmoPaymentMethod, amount: number): number {
  const instrument = getVenmoFeeFundingInstrumentType(method, amount);
  return instrument === 'DEBIT' || instrument === 'CREDIT' ? getZelkFeeAmount(amount, 'THIRD_PARTY_CARD') : 0;
}

const named = (type: string, last4: string) => `${type.charAt(0)}${type.slice(1).toLowerCase()} ${last4}`;

/** "Balance $12.50 • Backup: Credit 5678" */
export function formatVenmoPaymentMethodSubtitle(method: VenmoPaymentMethod): string {
  const { primaryFIType, primaryFILast4, secondaryFIType, secondaryFILast4 } = method;
  const parts: string[] = [];
  const balance = balanceOf(method);
  if (primaryFIType === 'BALANCE' && method.currentBalance) {
    // Nested, not joined to the condition above, so that an unreadable balance is left out and
    // doesn't fall through to the branch for cards and banks.
    if (!Number.isNaN(balance)) parts.push(`Balance ${formatCurrencyIncludingCents.format(balance)}`);
  } else if (primaryFIType && primaryFILast4) parts.push(named(primaryFIType, primaryFILast4));
  if (secondaryFIType && secondaryFILast4) parts.push(`Backup: ${named(secondaryFIType, secondaryFILast4)}`);
  return parts.join(' • ');
}
