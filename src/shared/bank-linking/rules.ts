import { isDepositPending } from '@core/features/wallet/bank-accounts';
import type { DepositStatus } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { ownValue } from '@core/services/utilities/own-value';

/** When the small deposits arrive, by the rail that they travel on. */
const DEPOSIT_TIMING: Record<Exclude<DepositStatus, 'VERIFIED'>, string> = {
  PENDING_MICRODEPOSIT_RTP: 'within minutes',
  PENDING_MICRODEPOSIT_ACH_HIGH_PRIORITY: 'next business day',
  PENDING_MICRODEPOSIT_ACH: 'next two business days',
};

/** Nothing for a rail that this version doesn't know. */
export const depositTiming = (status: string) => ownValue(DEPOSIT_TIMING, status);

/** Both of a deposit's digits after "$0.". */
const MOST_DEPOSIT_DIGITS = 2;

/** Bank statements say "$0.32", and some members type all of it. */
export const depositDigits = (typed: string) =>
  typed
    .replace(/^\D*0*\./, '')
    .replace(/\D/g, '')
    .slice(0, MOST_DEPOSIT_DIGITS);

/** The digits follow "$0.", so that "5" is fifty cents. */
export const padDepositAmountCents = (typed: string) =>
  typed === '' ? '' : depositDigits(typed).padEnd(MOST_DEPOSIT_DIGITS, '0');

export const NO_AMOUNTS = 'NO_AMOUNTS';
/** The service says no and not why. */
export const NOT_VERIFIED = 'NOT_VERIFIED';

const DEPOSIT_ERRORS: Readonly<Record<string, string>> = {
  [NO_AMOUNTS]: 'Enter both amounts.',
  INCORRECT_AMOUNTS: 'These amounts don’t match the deposits. Check your bank statement and try again.',
  DEPOSITS_NOT_ARRIVED: 'The deposits haven’t arrived yet. Please try again later.',
  TOO_MANY_ATTEMPTS: 'You’ve tried too many times. Remove this account and link it again.',
};

export const depositErrorText = (code: string) =>
  ownValue(DEPOSIT_ERRORS, code) ?? 'We couldn’t verify these amounts. Please try again.';

/** After these another try with the same account can't succeed. */
export const isBlockingError = (code?: string) => code === 'TOO_MANY_ATTEMPTS';

const capitalized = (word: string) =>
  word === word.toUpperCase() ? word : word.charAt(0).toUpperCase() + word.slice(1).toLowerCase();

/** "first_bankOf america" → "First Bank Of America"; words in capitals stay. */
export function startCase(text: string): string {
  const plain = text.normalize('NFD').replace(/\p{M}/gu, '');
  const parted = plain.replace(/(\p{Ll})(\p{Lu})/gu, '$1 $2').replace(/(\p{Lu})(\p{Lu}\p{Ll})/gu, '$1 $2');
  return (parted.match(/[\p{L}\p{N}]+/gu) ?? []).map(capitalized).join(' ');
}

export const MAX_NICKNAME_LENGTH = 40;

interface NicknameParts {
  typed?: string;
  bankName?: string;
  accountType: string;
}

/** What the account is called in lists when the member gives it no name: "FIRST BANK Checking". */
export function nicknameOf({ typed = '', bankName, accountType }: NicknameParts): string {
  if (typed.trim()) return typed.trim();
  const bank = bankName ? `${startCase(bankName.split(',')[0] ?? '')} ` : '';
  return `${bank}${startCase(accountType)}`.trim();
}

/**
 * The deposits were sent. Nobody tells the app when they arrive, so their amounts can be entered from now on, and the
 * service answers when it is too early.
 */
export const isVerificationPending = ({ verificationStatus }: Pick<WalletBankAccount, 'verificationStatus'>) =>
  isDepositPending(verificationStatus);
