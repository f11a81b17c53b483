import { VAULT_FIELDS, type VaultFieldDescription } from '@app/shared/card-entry/vault-fields';

/** What the service may ask for beside the security code. */
export type VerificationField = 'CARD_NUMBER' | 'EXPIRATION_DATE' | 'POSTAL_CODE';

const FIELDS: Record<VerificationField, VaultFieldDescription> = {
  CARD_NUMBER: VAULT_FIELDS.cardNumber,
  EXPIRATION_DATE: VAULT_FIELDS.expirationDate,
  POSTAL_CODE: VAULT_FIELDS.zipCode,
};

/** The order of a card's own form, whatever the service asked for first. */
const ORDER: VerificationField[] = ['CARD_NUMBER', 'EXPIRATION_DATE', 'POSTAL_CODE'];

export function vaultFieldsFor(required: readonly VerificationField[]): VaultFieldDescription[] {
  const [number, ...rest] = ORDER.map((field) => required.includes(field) && FIELDS[field]);
  return [number, rest[0], VAULT_FIELDS.cvv, rest[1]].filter((field) => field !== undefined && field !== false);
}

const placeholder = ({ name }: VaultFieldDescription) => `{{${name}}}`;

/** The request with placeholders where the vault puts what was typed. */
export function linkBody(cardId: number | string, required: readonly VerificationField[]) {
  const asked = required.map((field) => [FIELDS[field].name, placeholder(FIELDS[field])]);
  return { cards: [{ id: cardId, cvv: placeholder(VAULT_FIELDS.cvv), ...Object.fromEntries(asked) }] };
}

interface LinkResult {
  status: string;
  code?: string;
  verificationFields?: VerificationField[];
}

export const LINK_ERRORS = {
  GENERAL: 'We couldn’t link this card. Please try again later.',
  ALREADY_LINKED: 'This card is already linked in your wallet',
  INCORRECT: 'The information you entered is incorrect. Please verify your information and try again.',
} as const;

export type LinkOutcome =
  | { kind: 'linked' }
  /** The form needs these fields too. */
  | { kind: 'asked'; fields: VerificationField[] }
  | { kind: 'failed'; message: string };

const failed = (message: string): LinkOutcome => ({ kind: 'failed', message });

/** Only the first result counts: one card is linked at a time. */
export function readLinkAnswer(answer: unknown, required: readonly VerificationField[]): LinkOutcome {
  const [result] = (answer as { results?: LinkResult[] } | null)?.results ?? [];
  if (!result) return failed(LINK_ERRORS.GENERAL);
  if (result.status === 'SUCCESS') return { kind: 'linked' };
  if (result.status !== 'FAILURE') return failed(LINK_ERRORS.GENERAL);
  if (result.code === 'CARD_ALREADY_IN_WALLET') return failed(LINK_ERRORS.ALREADY_LINKED);
  if (!result.verificationFields) return failed(LINK_ERRORS.GENERAL);
  // The form can't collect a field that this version doesn't know, so the card can't be linked here.
  if (!result.verificationFields.every((field) => ORDER.includes(field))) return failed(LINK_ERRORS.GENERAL);
  const fields = result.verificationFields.filter((field) => !required.includes(field));
  // Asked again for what it was given: something in it is wrong.
  return fields.length > 0 ? { kind: 'asked', fields } : failed(LINK_ERRORS.INCORRECT);
}
