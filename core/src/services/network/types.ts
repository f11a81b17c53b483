import type { RequestPriority } from './request-priority';

/** Carries a request to the service and its answer back. */
export type Transport = (request: { path: string; authorization: string; body: unknown }) => Promise<{
  status: number;
  data: unknown;
}>;

/** One request to the service, as the object form of the fetcher takes it. */
export interface FetcherRequest {
  /** Path on the API host, or an absolute address when `baseApiHost` is the empty text. */
  url: string;
  /** Send the member's credentials. */
  auth?: boolean;
  /** A text is sent as it is. */
  body?: Record<string, unknown> | unknown[] | FormData | string;
  params?: Record<string, unknown>;
  /**
   * For a change that the service makes at the home it holds, which the member may have switched on another device. It is
   * sent only if that is the home on screen, and else refused with `OTHER_HOME`.
   */
  forHomeOnScreen?: boolean;
  paramsSerializer?: (params: Record<string, unknown>) => string;
  extraHeaders?: Record<string, string>;
  /** They would be dropped without a word: `extraHeaders` is what gets sent. */
  headers?: never;
  /** Force the fraud-check fingerprint header. */
  fingerprint?: boolean;
  shouldUseNewFingerPrintHeader?: boolean;
  deviceToken?: boolean;
  priority?: RequestPriority;
  apiHost?: string;
  baseApiHost?: '';
  responseType?: 'blob' | 'json' | 'text' | 'arraybuffer';
  /** Null means something else than a missing field here. Otherwise null fields of the response are removed. */
  keepsNulls?: boolean;
  signal?: AbortSignal;
  /** In milliseconds, from the first byte sent to the last one received. For a large file the standard limit is too short. */
  timeout?: number;
  retryCount?: number;
  retryCondition?: (error: unknown) => boolean;
  /** Names the operation, for the screen that may ask the member to prove it. */
  stepUpContext?: string;
  /** Replaces the HTTP client's connection, as for a card's security code, which only the vault holds. */
  transport?: Transport;
}
