import type { TokenSet } from '@core/features/auth/types';
import type { Cookie } from '@platform/cookies/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { secureStorage } from '@platform/secure-storage';
import { within } from '@platform/time-limit';
import { removeLegacyCopies, takeOverLegacyValues } from './legacy-session';

/** The member's credentials: one item of the phone's secure storage. */
export interface TokenBundle extends TokenSet {
  refreshTokenCookie?: Cookie;
  faRtCookie?: Cookie;
  sessionCookies?: Cookie[];
  realmSessionCookies?: Cookie[];
  /** Of a renewal that has got no answer yet. It means nothing without the rest, so it alone is never stored. */
  renewalKey?: string;
}

const ITEM = 'session';
const LONGEST_ANSWER = 5000;
const NO_ANSWER = 'The secure storage does not answer';

const isEmpty = (bundle: TokenBundle) =>
  !bundle.idToken &&
  !bundle.accessToken &&
  !bundle.refreshTokenCookie &&
  !bundle.faRtCookie &&
  !bundle.sessionCookies?.length &&
  !bundle.realmSessionCookies?.length;

/** Memory is the truth once it was filled; the secure storage follows it. */
export class SecureTokenStore {
  private bundle: TokenBundle = {};
  private hydration?: Promise<void>;
  private hydrated = false;
  /** The item is there but can't be read. Nothing may be written over it until the member signs in again. */
  private isUnreadable = false;
  private writing: Promise<boolean> = Promise.resolve(true);
  private isWriteWaiting = false;
  /** Called when the item arrives after the start has given up on it. */
  onLateSession?: () => void;

  hydrate(): Promise<void> {
    this.hydration ??= this.load();
    return this.hydration;
  }

  isHydrated = () => this.hydrated;
  isHydrating = () => this.hydration !== undefined && !this.hydrated;

  private async load() {
    const stored = await this.read();
    // What was set while the item was being read is newer.
    const merged = { ...stored, ...this.bundle };
    const { bundle, hasTakenOver } = takeOverLegacyValues(merged, zelkStorage);
    this.bundle = bundle;
    this.hydrated = true;
    // Over an item that can't be read nothing is written, and the older copies are all that is left.
    if (this.isUnreadable) return;
    if (hasTakenOver) this.scheduleWrite();
    void this.flushPendingWrites().then((isStored) => isStored && removeLegacyCopies(zelkStorage));
  }

  /** Takes over what another window has stored meanwhile. False when what this one holds counts. */
  async reload(): Promise<boolean> {
    const isInStep = await this.flushPendingWrites();
    const own = this.bundle;
    const stored = isInStep && (await this.readItem().catch(() => undefined));
    // What was changed here during the read is newer, and on its way to the storage.
    if (!stored || this.bundle !== own) return false;
    this.bundle = stored;
    return true;
  }

  private async readItem(item = secureStorage.getItem(ITEM)): Promise<TokenBundle> {
    const text = await within(LONGEST_ANSWER, item, NO_ANSWER);
    return text ? (JSON.parse(text) as TokenBundle) : {};
  }

  private async read(): Promise<TokenBundle> {
    const item = secureStorage.getItem(ITEM);
    try {
      return await this.readItem(item);
    } catch (error) {
      this.isUnreadable = !this.bundle.accessToken;
      void item.then(() => this.takeUpLate(item)).catch(() => {});
      console.warn('[secureTokenStore] failed to read keychain', (error as Error)?.name);
      return {};
    }
  }

  /** Nobody has signed in meanwhile, so the session that was stored is still the member's. */
  private async takeUpLate(item: Promise<string | undefined>) {
    const stored = await this.readItem(item);
    if (!this.isUnreadable || this.bundle.accessToken) return;
    this.isUnreadable = false;
    this.bundle = { ...stored, ...this.bundle };
    this.scheduleWrite();
    if (this.bundle.accessToken) this.onLateSession?.();
  }

  getIdToken = () => this.bundle.idToken;
  getAccessToken = () => this.bundle.accessToken;

  setTokens({ idToken, accessToken }: TokenSet) {
    if (idToken && accessToken) this.isUnreadable = false;
    this.change({ idToken, accessToken });
  }

  getRefreshTokenCookie = () => this.bundle.refreshTokenCookie;
  setRefreshTokenCookie = (refreshTokenCookie: Cookie) => this.change({ refreshTokenCookie });
  removeRefreshTokenCookie = () => this.change({ refreshTokenCookie: undefined });

  getFaRtCookie = () => this.bundle.faRtCookie;
  setFaRtCookie = (faRtCookie: Cookie) => this.change({ faRtCookie });
  removeFaRtCookie = () => this.change({ faRtCookie: undefined });

  getSessionCookies = () => this.bundle.sessionCookies ?? [];
  setSessionCookies = (sessionCookies: Cookie[]) => this.change({ sessionCookies });
  removeSessionCookies = () => this.change({ sessionCookies: undefined });

  getRealmSessionCookies = () => this.bundle.realmSessionCookies ?? [];
  setRealmSessionCookies = (realmSessionCookies: Cookie[]) => this.change({ realmSessionCookies });
  removeRealmSessionCookies = () => this.change({ realmSessionCookies: undefined });

  getRenewalKey = () => this.bundle.renewalKey;
  setRenewalKey = (renewalKey: string) => this.change({ renewalKey });
  removeRenewalKey() {
    if (this.bundle.renewalKey) this.change({ renewalKey: undefined });
  }

  private change(changed: Partial<TokenBundle>) {
    this.bundle = { ...this.bundle, ...changed };
    this.scheduleWrite();
  }

  /** Changes made in one turn become one write; writes follow each other, so that the last state is the one stored. */
  private scheduleWrite() {
    if (this.isWriteWaiting) return;
    this.isWriteWaiting = true;
    this.writing = this.writing.then(() => {
      this.isWriteWaiting = false;
      return this.write();
    });
  }

  private async write(): Promise<boolean> {
    // A change made before the item was read must not wipe what is in it.
    await this.hydrate();
    if (this.isUnreadable) return true;
    try {
      const written = isEmpty(this.bundle)
        ? secureStorage.removeItem(ITEM)
        : secureStorage.setItem(ITEM, JSON.stringify(this.bundle));
      await within(LONGEST_ANSWER, written, NO_ANSWER);
      return true;
    } catch (error) {
      console.error('[secureTokenStore] failed to write keychain', error);
      return false;
    }
  }

  /** Settles when every change made before the call was written; false when the storage refused the last one. */
  flushPendingWrites(): Promise<boolean> {
    return this.writing;
  }
}

export const secureTokenStore = new SecureTokenStore();
