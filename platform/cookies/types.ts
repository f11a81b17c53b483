export interface Cookie {
  name: string;
  value: string;
  domain?: string;
  path?: string;
  expires?: string;
  secure?: boolean;
  httpOnly?: boolean;
  version?: string;
}

export type CookieMap = Record<string, Cookie>;

/** One platform keeps two jars: the web view's and the one of the system's network layer. */
export type CookieJar = 'web-view' | 'system';

/** The phone's own cookie stores. The app's requests carry their cookies themselves and don't rely on these. */
export interface CookieStore {
  get(url: string, jar: CookieJar): Promise<CookieMap>;
  set(url: string, cookie: Cookie, jar: CookieJar): Promise<void>;
  clearByName(url: string, name: string, jar: CookieJar): Promise<void>;
  clearAll(jar: CookieJar): Promise<void>;
  /** Writes to disk what the jars still hold in memory. */
  flush(): Promise<void>;
}
