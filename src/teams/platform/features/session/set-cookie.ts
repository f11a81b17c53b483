import type { Cookie } from '@platform/cookies/types';

export interface ReceivedCookie extends Cookie {
  /** The service takes this cookie back. */
  isRemoval: boolean;
}

/**
 * Phones join several Set-Cookie headers with commas. Only a comma that is followed by a new name and "=" parts two
 * cookies; the one within an expiry date does not.
 */
const splitJoined = (text: string) => text.split(/,\s*(?=[^;,=\s]+=)/);

function isPast(expires: string | undefined, maxAge: string | undefined): boolean {
  if (maxAge !== undefined) return Number(maxAge) <= 0;
  return expires !== undefined && Date.parse(expires) <= Date.now();
}

function parse(line: string): ReceivedCookie | undefined {
  const [pair = '', ...attributes] = line.split(';');
  const name = pair.slice(0, pair.indexOf('=')).trim();
  if (!pair.includes('=') || !name) return undefined;
  const value = pair.slice(pair.indexOf('=') + 1).trim();

  const said = new Map(
    attributes.map((attribute) => {
      const [key = '', ...rest] = attribute.split('=');
      return [key.trim().toLowerCase(), rest.join('=').trim()] as const;
    }),
  );
  const domain = said.get('domain')?.replace(/^\./, '');
  const path = said.get('path');
  const expires = said.get('expires');
  return {
    name,
    value,
    ...(domain ? { domain } : {}),
    ...(path ? { path } : {}),
    ...(expires ? { expires } : {}),
    secure: said.has('secure'),
    httpOnly: said.has('httponly'),
    isRemoval: value === '' || isPast(expires, said.get('max-age')),
  };
}

function setCookieLines(headers: unknown): string[] {
  if (typeof headers !== 'object' || headers === null) return [];
  const name = Object.keys(headers).find((key) => key.toLowerCase() === 'set-cookie');
  const value: unknown = name && (headers as Record<string, unknown>)[name];
  // The HTTP client always makes a list of them; on phones all stand in its one entry.
  return [value].flat().flatMap((lines) => (typeof lines === 'string' ? splitJoined(lines) : []));
}

export const readSetCookies = (headers: unknown): ReceivedCookie[] =>
  setCookieLines(headers).flatMap((line) => parse(line) ?? []);

/** What an answer sets, without any value: for the trace. */
export const maskSetCookies = (headers: unknown): string =>
  setCookieLines(headers)
    .map((line) => line.replace(/^([^=;]*=)[^;]*/, '$1***'))
    .join(', ')
    .slice(0, 300);
