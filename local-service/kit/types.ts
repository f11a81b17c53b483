import type { ZodType } from 'zod';
import type { World } from './world.ts';

/** Every host of the program is a path prefix on the app's own origin: `/-/api`, `/-/identity` … */
export type HostName =
  'api' | 'identity' | 'web' | 'content' | 'flags' | 'static' | 'pictures' | 'updates' | 'brand' | 'partner';

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** One request as a handler sees it. */
export interface Exchange<Body = unknown> {
  method: Method;
  /** The path below the host prefix, without the query. */
  path: string;
  /** Values of the `:name` segments of the route, decoded. */
  params: Record<string, string>;
  query: URLSearchParams;
  /** Lower-case names; what browsers may not send arrives here under its true name. */
  headers: Record<string, string>;
  cookies: Record<string, string>;
  body: Body;
  /** The member whose valid bearer token came with the request; the empty text when there is none. */
  memberId: string;
  /** Proof that the member passed a challenge; taken out of `zelkDeviceInformation`, so that no route's body lists it. */
  requestToken: string;
  world: World;
  /** The service's clock, which a test can move. */
  now(): Date;
}

export interface Answer {
  status: number;
  body?: unknown;
  headers?: Record<string, string>;
  /** Whole `Set-Cookie` lines. */
  setCookies?: string[];
}

export interface Route {
  host: HostName;
  method: Method;
  /** `/unit/:unitUuid/packages`; the path is matched segment by segment. */
  path: string;
  /** Refuses the request with 401 when it carries no valid bearer token. Default: true for `api`. */
  auth?: boolean;
  /** Not part of the real backend: it plays a third party or reveals secrets. Mounted only with `--test-routes`. */
  testOnly?: true;
  /**
   * The exact body that is accepted; anything else is refused with 400. Use strict objects.
   * Without it only an empty body is. An upload arrives as a record of texts and files.
   */
  body?: ZodType;
  /** Answers 200 with the returned value as JSON, or with an `Answer` built by `answer(…)`. */
  handle: (exchange: Exchange<never>) => unknown | Promise<unknown>;
}

/** What `refuse(…)` puts into the error body `{ error: … }`. */
export interface Refusal {
  status: number;
  code: string;
  message?: string;
  retry?: boolean;
  humanReadableMessage?: boolean;
  customProperties?: Record<string, unknown>;
}
