export const ACCOUNT_MASK = '••••';

/**
 * Members type or paste the number of an account, a membership or a document in groups, as it is printed. Statements and
 * web pages part them with dashes of every kind, and with characters that can't be seen.
 */
export const withoutSeparators = (text: string) => text.replace(/[\s\p{Pd}\p{Cf}]/gu, '');

/** "••••4321". Empty without digits. */
export const maskLastFour = (lastFour: string | number | null | undefined) =>
  lastFour ? `${ACCOUNT_MASK}${lastFour}` : '';

/** "Checking ••••4321": how a card or bank account is named everywhere. */
export const formatAccountName = (name: string, lastFour: string | number | null | undefined) =>
  [name, maskLastFour(lastFour)].filter(Boolean).join(' ');
