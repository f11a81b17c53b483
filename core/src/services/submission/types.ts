import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import type { IDEMPOTENCY_KEY } from './sent-requests';

/** What an error says about a submission. */
export type ErrorVerdict = 'accepted' | 'refused' | 'unknown';

/** What an answer or a record says about it. `canceled`: it was carried out at first, and undone since. */
export type Verdict = ErrorVerdict | 'canceled';

/** Handed to `send`. A retry of the same content gets the same key until the outcome is known. */
export interface Attempt {
  idempotencyKey: string;
  /** For `extraHeaders`. Needed unless the body has an `idempotencyKey`: the network layer tracks requests by either. */
  headers: Record<typeof IDEMPOTENCY_KEY, string>;
  /**
   * Returns the value that the attempt's first request was given, so that a retry has an identical body (a device
   * fingerprint or a "confirm duplicate" flag changes between presses). Call it once. The value is stored on the device
   * as `pinned`, where `lookUp` can read it, and stays there after a sign-out, since the same member may press again:
   * no secrets, and nothing that tells who or where somebody is.
   */
  pin<Value extends object>(value: Value): Value;
  /** Call right before sending through anything but the fetcher (the card vault). */
  markSent(): void;
}

/** An attempt without a known outcome. It is stored on the device, so it survives a reload. */
export interface OpenAttempt {
  name: string;
  idempotencyKey: string;
  contentHash: string;
  /** The result of `describe`. */
  summary?: string;
  pinned?: object;
  /** The route that it was last pressed on. */
  screenKey?: string;
  openedAt: number;
  lastSentAt: number;
  /** The member was told of it and chose to submit something else. */
  isAcknowledged?: boolean;
  /**
   * The last request was refused before it was processed, and the member was told so. The key is kept because an earlier
   * request may still have been carried out.
   */
  wasRefused?: boolean;
  /** Its success was found before. The member may know of it, so the same content may be meant as a second order. */
  wasAnnounced?: boolean;
  /** Different contents were sent under this `flowKey`, so finding the key doesn't tell which one went through. */
  isAmbiguous?: boolean;
}

/** The part of a submission that is enough to find out what became of an open attempt. */
export interface LookUpOptions<Answer> {
  /** One submission at a time runs under this name: `rent-payment`, `gift-card:${cardId}`. */
  name: string;
  /** Judges the body of a 2xx answer or of a look-up. Throwing counts as "unknown". See also `acceptAnyAnswer`. */
  readAnswer: (answer: Answer) => Verdict;
  /** Finds an attempt on the service without sending it again: its record, or `undefined` if there is none. */
  lookUp?: (attempt: OpenAttempt) => Promise<Answer | undefined>;
  /** `lookUp` reads a list that canceled records are taken out of. */
  omitsCanceled?: boolean;
  /**
   * Refetches and tracking, also after a successful look-up, which gives the attempt that it was about. One that
   * `wasAnnounced` comes a second time. A failure here is reported and changes nothing.
   */
  onAccepted?: (answer: Answer | undefined, found?: OpenAttempt) => unknown;
}

export interface SubmissionOptions<Content, Answer> extends LookUpOptions<Answer> {
  /** Sends the request. For retries inside one request, give the fetcher `retryCount` and `attempt.headers`. */
  send: (content: Content, attempt: Attempt) => Promise<Answer>;
  /** Names the content for the member: "$2,143.00 with Visa ••••9910". Stored on the device while the attempt is open. */
  describe?: (content: Content) => string;
  /**
   * Reads price, balance and availability again right before sending. If anything differs from the review, it updates
   * the screen and returns a sentence saying what changed. Then, or if it rejects, nothing is sent. It runs again before
   * the request is repeated after an identity check or with a renewed session.
   */
  recheck?: (content: Content) => Promise<string | undefined>;
  /**
   * What has to be done right before, such as turning points into credit. It runs only once nothing speaks against
   * sending; then everything is checked again. If it rejects, `submit` does too, and nothing is sent.
   */
  prepare?: () => Promise<void>;
  /**
   * Overrides how an HTTP error is judged, e.g. a 504 that counts as accepted. `undefined` keeps the default.
   * `isRetry`: an earlier request under this key got no response, so an "in progress" error may be about that one.
   */
  readError?: (error: ZelkErrorDetails, request: { isRetry: boolean }) => ErrorVerdict | undefined;
  /** How often to send again, under the same key, while the outcome is unknown. Default 0. */
  resends?: number;
  /** For a service that wants one key for a whole flow, refusals included: `useState(randomUuid)`. */
  flowKey?: string;
  /**
   * The service takes no idempotency key, so a retry could be carried out twice. While an attempt is open, the member is
   * asked before the same content is sent again, and `resends` is ignored.
   */
  hasNoKey?: boolean;
  /**
   * The service carries out one submission of this name and refuses any other, as when an invoice is paid. So nobody is
   * asked whether to send other content while an attempt is open.
   */
  isOnceOnly?: boolean;
  /**
   * The caller tells of an unknown outcome by itself, so the shared sheet stays closed. `on-screen`: only the screen says
   * so, and whoever has left it gets the sheet.
   */
  hasOwnUnknownMessage?: boolean | 'on-screen';
}

export type Outcome<Answer> =
  /** `isEarlier`: an earlier press of the same content may have done it. No `answer` if `readError` accepted it. */
  | { kind: 'accepted'; answer: Answer | undefined; isEarlier: boolean }
  /** Nothing was carried out. The screen shows the error. */
  | { kind: 'refused'; error: ZelkErrorDetails }
  /** It may have been carried out. Never call it a failure. */
  | { kind: 'unknown'; error: ZelkErrorDetails }
  /** Nothing was sent and the member has been told why, or they have logged out. The screen stays as it is. */
  | { kind: 'stopped' }
  /** A second press while the first is running. Ignore it. */
  | { kind: 'busy' };
