export type AuthSessionResult = { type: 'success'; url: string } | { type: 'cancel' } | { type: 'dismiss' };

export interface BrowserOptions {
  /** Keeps the session's cookies apart from those of the system's browser. */
  preferEphemeralSession?: boolean;
  toolbarColor?: string;
  controlsColor?: string;
  showTitle?: boolean;
}

export interface InAppBrowser {
  /** Resolves when the page was handed over or the browser has closed. Takes web addresses only. */
  open(url: string): Promise<void>;
  /** Opens a sign-in page and waits until it leads to the redirect address. */
  openAuthSession(url: string, redirectUrl: string, options?: BrowserOptions): Promise<AuthSessionResult>;
}
