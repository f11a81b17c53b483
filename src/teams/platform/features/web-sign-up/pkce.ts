import { randomBytes, sha256 } from '@platform/digest';
import { zelkStorage } from '@platform/key-value/zelk-storage';

const VERIFIER_KEY = 'pkceCodeVerifier';

function toBase64Url(bytes: Uint8Array): string {
  const text = Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
  return btoa(text).replace(/\+/g, '-').replace(/\//g, '_').replace(/=/g, '');
}

/** The secret that ties a sign-up in the browser to this installation. */
export const generateCodeVerifier = async (length = 64): Promise<string> =>
  toBase64Url(randomBytes(length)).slice(0, length);

/** What the browser may know of it. */
export const generateCodeChallenge = async (verifier: string): Promise<string> => toBase64Url(await sha256(verifier));

export const storeCodeVerifier = (verifier: string): void => zelkStorage.setString(VERIFIER_KEY, verifier);
export const getCodeVerifier = (): string | undefined => zelkStorage.getString(VERIFIER_KEY);
export const clearCodeVerifier = (): void => zelkStorage.remove(VERIFIER_KEY);
