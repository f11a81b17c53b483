import type { Cookie } from '@platform/cookies/types';

const SHORTEST_WITH_END = 24;

/** Enough to tell two values apart, too little to sign in with. */
export const maskSecret = (value: string) =>
  `••••${value.length < SHORTEST_WITH_END ? '' : value.slice(-4)} (${value.length} characters)`;

const isSecret = /token|cookie|authorization/i;

/** An answer as readable text, without what would open somebody's account. */
export function describeWithoutSecrets(answer: unknown): string {
  const mask = (key: string, value: unknown) => {
    if (!isSecret.test(key) || value === null || value === undefined) return value;
    return Array.isArray(value) ? value.map((one) => maskSecret(String(one))) : maskSecret(String(value));
  };
  return JSON.stringify(answer, mask, 2);
}

export const describeCookie = ({ domain, path, secure, httpOnly }: Cookie) =>
  [domain && `domain=${domain}`, path && `path=${path}`, secure && 'secure', httpOnly && 'httpOnly']
    .filter(Boolean)
    .join(' | ');
