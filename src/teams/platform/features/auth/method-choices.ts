import { AuthMethod } from '@core/features/auth/types';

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

/** While links are switched off, a code to the same address takes their place. */
export const withoutMagicLink = (methods: readonly string[]): string[] => [
  ...new Set(methods.map((method) => (method === ML_EMAIL_METHOD ? AuthMethod.EMAIL : method))),
];

export const generateOptionLabel = (method: string): string =>
  Object.hasOwn(LABELS, method) ? (LABELS[method] ?? '') : '';

const CODE_METHODS: string[] = [AuthMethod.SMS, AuthMethod.EMAIL, AuthMethod.VOICE];

/** How a code that is already on its way was sent: where it went tells an e-mailed one from the others. */
export function findCodeMethod(methods: readonly string[], maskedDestination?: string): string | undefined {
  const possible = methods.filter((method) => CODE_METHODS.includes(method));
  const isEmailed = maskedDestination?.includes('@');
  return possible.find((method) => (method === AuthMethod.EMAIL) === isEmailed) ?? possible[0];
}

/** Whether this version has a choice to show for any of the methods that the service allows. */
export const hasKnownMethod = (methods: readonly string[]): boolean =>
  methods.some((method) => generateOptionLabel(method) !== '');
