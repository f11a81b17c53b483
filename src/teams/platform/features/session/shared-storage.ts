import { appGroup } from '@platform/app-group';
import { authKeys } from '@platform/key-value/keys';

const API_HOST = 'apiHost';

/** Copies a value to where companion programs on the phone read it. Nobody waits for it, and nobody depends on it. */
export function saveToSharedStorage(key: string, value: string): void {
  appGroup.setItem(key, value).catch(() => {});
}

export function shareSession(tokens: { idToken: string; accessToken: string }, apiHost: string): void {
  saveToSharedStorage(authKeys.ID_TOKEN, tokens.idToken);
  saveToSharedStorage(authKeys.ACCESS_TOKEN, tokens.accessToken);
  saveToSharedStorage(API_HOST, apiHost);
}

/** Companions must not go on as a member who has left. */
export async function unshareSession(): Promise<void> {
  await Promise.all([authKeys.ID_TOKEN, authKeys.ACCESS_TOKEN].map((key) => appGroup.removeItem(key)));
}
