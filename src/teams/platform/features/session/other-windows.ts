import { decodeTokenPayload } from '@core/features/auth/token-payload';
import type { TokenSet } from '@core/features/auth/types';
import { restartApp } from '@platform/app-restart';
import { onChangedElsewhere } from '@platform/secure-storage/windows';
import { authCookieManager } from './auth-cookie-manager';
import { secureTokenStore } from './secure-token-store';
import { isExpired } from './token-clock';

interface Keeper {
  storeTokens(tokens: TokenSet): void;
  closeSession(): void;
}

function memberOf(idToken: string | undefined): unknown {
  try {
    return idToken && decodeTokenPayload(idToken).sub;
  } catch {
    return undefined;
  }
}

/** Another window has renewed the session, ended it or begun another member's. */
async function reloadSession(keeper: Keeper): Promise<TokenSet> {
  // A window that is just starting doesn't know its member yet, and would take them for a new one.
  await secureTokenStore.hydrate();
  const before = memberOf(secureTokenStore.getIdToken());
  const isTakenOver = await secureTokenStore.reload();
  const tokens = { idToken: secureTokenStore.getIdToken(), accessToken: secureTokenStore.getAccessToken() };
  if (!isTakenOver) return tokens;
  authCookieManager.markDirty();
  if (memberOf(tokens.idToken) === before) {
    keeper.storeTokens(tokens);
    return tokens;
  }
  // What this window shows belongs to somebody else now; only a fresh start leaves nothing of it. That takes a while on
  // a slow line, and a renewal that answers meanwhile must not bring the former member back.
  keeper.closeSession();
  // A guest who has signed in there finds here the page that they were on.
  restartApp({ keepsLink: before === undefined });
  return tokens;
}

/** The pair that another window has got while this one waited for its turn. */
export async function catchUpWithOtherWindows(keeper: Keeper): Promise<Required<TokenSet> | undefined> {
  const own = secureTokenStore.getAccessToken();
  const { idToken, accessToken } = await reloadSession(keeper);
  if (!idToken || !accessToken || accessToken === own || isExpired(accessToken)) return undefined;
  return { idToken, accessToken };
}

export const followOtherWindows = (keeper: Keeper) => onChangedElsewhere(() => void reloadSession(keeper));
