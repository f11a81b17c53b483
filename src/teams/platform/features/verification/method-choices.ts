import { AuthMethod } from '@core/features/auth/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { SUPPORT_EMAIL } from '@core/services/errors/message-tables';
import { showErrorBanner } from '@kit/toasts/banners';

export const ML_EMAIL_METHOD = 'ml-email';
export const SC_METHOD = 'sc';

/** What a member can be asked to do, the easiest first. */
const ORDER: string[] = [
  AuthMethod.SMS,
  AuthMethod.PWD,
  ML_EMAIL_METHOD,
  AuthMethod.EMAIL,
  SC_METHOD,
  AuthMethod.VOICE,
];

const LABELS: Readonly<Record<string, string>> = {
  [AuthMethod.SMS]: 'Text me a code',
  [AuthMethod.EMAIL]: 'Email me a code',
  [ML_EMAIL_METHOD]: 'Email me a magic link',
  [AuthMethod.PWD]: 'Enter my password',
  [AuthMethod.VOICE]: 'Call me instead',
  [SC_METHOD]: 'Tap my Zelk card',
};

/** The choices to show for the methods that the service allows. Whoever can get a text can get a call. */
export function processAlternativeLoginMethods(methods: readonly string[]): string[] {
  const choices = methods.filter((method) => method !== AuthMethod.SSO);
  if (choices.includes(AuthMethod.SMS)) choices.push(AuthMethod.VOICE);
  return choices.sort((a, b) => ORDER.indexOf(a) - ORDER.indexOf(b));
}

export const generateOptionLabel = (method: string): string =>
  Object.hasOwn(LABELS, method) ? (LABELS[method] ?? '') : '';

export function handleSendCodeError(error: unknown): void {
  const fallback = `Unable to send verification code. Please contact Support at ${SUPPORT_EMAIL}.`;
  showErrorBanner(getErrorMessage(error, fallback));
}
