import type {
  BankTransaction,
  MessageStep,
  StepDefinition,
  VerificationFlow,
} from '@core/features/rent-reporting/types';
import type { WalletBankAccount } from '@core/features/wallet/types';

const ENTRY_STEP = 'paymentVerification';
const ERROR_STEPS = ['asyncRequestError', 'paymentVerificationPendingError'];

export const isErrorStep = (stepId: string) => ERROR_STEPS.includes(stepId);

export const FALLBACK_ERROR_STEP: MessageStep = {
  type: 'error',
  title: 'We couldn’t confirm that',
  content: 'Check your reporting history, or go back and try again.',
  actions: [{ kind: 'back', label: 'Go back' }],
};

export const NOTHING_TO_VERIFY_STEP: MessageStep = {
  type: 'confirmation',
  title: 'Nothing to verify',
  content: 'We’ll let you know if a payment needs your attention.',
  actions: [{ kind: 'close', label: 'Done' }],
};

export const isOutcome = ({ type }: StepDefinition) => type === 'confirmation' || type === 'error';

/**
 * The step for an id that came without its definition, as from a link. An unknown id gives the entry step, and so does
 * a confirmation, since nothing was submitted. An error step is always drawn, defined or not.
 */
export function resolveStep({ steps }: VerificationFlow, stepId = ENTRY_STEP): StepDefinition {
  const step = Object.hasOwn(steps, stepId) ? steps[stepId] : undefined;
  if (step && step.type !== 'confirmation') return step;
  return (!isErrorStep(stepId) && steps[ENTRY_STEP]) || FALLBACK_ERROR_STEP;
}

/** Indented lines would otherwise be drawn as code. */
export const normalizeMarkdown = (content: string) =>
  content
    .trim()
    .split('\n')
    .map((line) => line.trim())
    .join('\n');

type LinkState = Pick<WalletBankAccount, 'verificationStatus' | 'plaidErrorCode' | 'isPlaidLinkEligible'>;

export function bankAccountStatus({ verificationStatus, plaidErrorCode, isPlaidLinkEligible }: LinkState) {
  if (plaidErrorCode) return isPlaidLinkEligible ? 'relinkable' : 'unsupported';
  return verificationStatus === 'VERIFIED' ? 'verified' : 'unsupported';
}

export type TransactionFilterType = 'NONE' | 'RENT' | 'POSITIVE';

/** What is chosen stays listed under every filter, so that nothing is submitted unseen. */
export function filterTransactions(
  transactions: BankTransaction[],
  filter: TransactionFilterType,
  chosenIds: string[],
) {
  return transactions.filter(({ id, isRent, amount }) => {
    if (filter === 'NONE' || chosenIds.includes(id)) return true;
    return filter === 'RENT' ? isRent : amount > 0;
  });
}
