import { SignInEvents } from '@core/constants/analytics-events/sign-in-events';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { failureBody, isHttpFailure } from '@core/services/errors/http-failure';
import { crashReporting } from '@platform/crash-reporting';
import { formatMagicLinkError, isMagicLinkErrorResponse, MAGIC_LINK_ERROR_CODES, type MagicLinkError } from './errors';
import { ForeignAddressError } from './identity-address';
import {
  completeMagicLinkAuth,
  completeMagicLinkMfa,
  completeMagicLinkStepUp,
  type PollAnswer,
  pollMagicLinkStatus,
} from './requests';

export const POLL_INTERVAL_MS = 3000;
export const MAX_POLL_DURATION_MS = 600_000;
export const MAX_BACKOFF_MS = 30_000;
export const TOO_EARLY_MAX = 3;
export const UNKNOWN_STATUS_MAX = 2;

export interface MagicLinkFlow {
  /** "stepup", "mfa", or anything else for a sign-in. */
  flow?: string;
  email?: string;
  actionUrl?: string;
  pollingUrl?: string;
}

export interface MagicLinkState {
  phase: 'idle' | 'polling' | 'completing' | 'error';
  error?: MagicLinkError;
  /** Seconds until the link expires, as the server counts them. */
  expiresIn?: number;
}

export interface MagicLinkTokens {
  accessToken: string;
  idToken: string;
}

interface Listener {
  onState(state: MagicLinkState): void;
  onSuccess(result: MagicLinkTokens): void;
  onError(error: MagicLinkError): void;
}

const EXPIRED: MagicLinkError = {
  code: MAGIC_LINK_ERROR_CODES.EXPIRED,
  message: 'This link has expired. Please request a new one.',
};

const NOT_COMPLETED = "We couldn't complete sign-in. Please try again from the first step.";

const statusOf = (error: unknown) => (error as { response?: { status?: number } })?.response?.status;

/** No answer, or one that says nothing of the link: it may still be good. */
const isUndecided = (error: unknown) => isHttpFailure(error) && (statusOf(error) ?? 500) >= 500;

/** Neither what the HTTP client says of a failure nor the server's name for it is meant for members. */
function describeFailedCompletion(error: unknown): MagicLinkError {
  const described = formatMagicLinkError(error, MAGIC_LINK_ERROR_CODES.COMPLETION_FAILED);
  const body = failureBody(error);
  const isForMembers = !isHttpFailure(error) || (isMagicLinkErrorResponse(body) && Boolean(body.error_description));
  return isForMembers ? described : { ...described, message: getErrorMessage(error, NOT_COMPLETED) };
}

function complete(
  { flow, email, actionUrl }: MagicLinkFlow,
  signal: AbortSignal,
): Promise<MagicLinkTokens> | undefined {
  if (!actionUrl) return undefined;
  if (flow === 'stepup') return completeMagicLinkStepUp({ actionUrl, signal });
  if (!email) return undefined;
  const finish = flow === 'mfa' ? completeMagicLinkMfa : completeMagicLinkAuth;
  return finish({ actionUrl, loginId: email, signal });
}

/**
 * Follows one e-mailed link until the member has opened it, and completes the flow. `runId` is the guard: an answer
 * that belongs to an older run says nothing any more.
 */
export class MagicLinkRun {
  private context: MagicLinkFlow = {};
  private runId = 0;
  private deadline?: number;
  private inFlight = false;
  private timer?: ReturnType<typeof setTimeout>;
  private isPaused = false;
  private completion?: AbortController;
  private transientErrCount = 0;
  private unknownStatusCount = 0;
  private tooEarlyCount = 0;
  private state: MagicLinkState = { phase: 'idle' };

  constructor(private readonly listener: Listener) {}

  start = (context: MagicLinkFlow): void => {
    this.end();
    this.context = context;
    this.deadline = Date.now() + MAX_POLL_DURATION_MS;
    this.draw({ phase: 'polling', error: undefined, expiresIn: undefined });
    this.schedule(POLL_INTERVAL_MS);
  };

  /** No further poll is sent, and an answer on its way is dropped. */
  cancel = (): void => {
    this.end();
    if (this.state.phase !== 'idle') this.draw({ phase: 'idle' });
  };

  /** Nobody is asked while the app sleeps; the member comes back from the mailbox, so then at once. */
  pause = (): void => {
    this.isPaused = true;
    clearTimeout(this.timer);
  };

  resume = (): void => {
    this.isPaused = false;
    if (this.state.phase === 'polling' && !this.inFlight) this.schedule(0);
  };

  private end() {
    clearTimeout(this.timer);
    // Whoever has left must not find themselves signed in.
    this.completion?.abort();
    this.runId += 1;
    this.deadline = undefined;
    this.inFlight = false;
    this.transientErrCount = 0;
    this.unknownStatusCount = 0;
    this.tooEarlyCount = 0;
  }

  private draw(change: Partial<MagicLinkState>) {
    this.state = { ...this.state, ...change };
    this.listener.onState(this.state);
  }

  private schedule(pause: number) {
    clearTimeout(this.timer);
    if (!this.isPaused) this.timer = setTimeout(() => void this.runPollTick(), pause);
  }

  private async runPollTick(): Promise<void> {
    const { pollingUrl } = this.context;
    if (!pollingUrl || this.inFlight) return;
    if (this.deadline !== undefined && Date.now() >= this.deadline) {
      console.log('[MagicLink] Polling deadline reached — stopping');
      void trackEvent(SignInEvents.MAGIC_LINK_DEADLINE);
      this.emitTerminalError(EXPIRED);
      return;
    }
    const run = this.runId;
    this.inFlight = true;
    try {
      const answer = await pollMagicLinkStatus(pollingUrl);
      if (run !== this.runId) return;
      this.transientErrCount = 0;
      await this.take(answer, run);
    } catch (error) {
      if (run === this.runId) this.handlePollError(error);
    } finally {
      if (run === this.runId) this.inFlight = false;
    }
  }

  private async take({ status, expires_in }: PollAnswer, run: number): Promise<void> {
    if (status === 'expired') {
      this.emitTerminalError(EXPIRED);
      return;
    }
    if (status !== 'pending' && status !== 'confirmed') {
      this.handleUnknownStatus(status);
      return;
    }
    this.unknownStatusCount = 0;
    if (status === 'confirmed') {
      await this.handleConfirmed(run);
      return;
    }
    this.draw({ expiresIn: expires_in });
    this.schedule(POLL_INTERVAL_MS);
  }

  private handleUnknownStatus(status: unknown) {
    crashReporting.captureMessage('[MagicLink] Unknown poll status', {
      level: 'warning',
      tags: { context: 'magic-link.poll' },
      extras: { status },
    });
    this.unknownStatusCount += 1;
    if (this.unknownStatusCount < UNKNOWN_STATUS_MAX) {
      this.schedule(POLL_INTERVAL_MS);
      return;
    }
    this.emitTerminalError({
      code: MAGIC_LINK_ERROR_CODES.UNKNOWN,
      message: 'Magic link returned an unexpected status. Please try again.',
    });
  }

  private handlePollError(error: unknown) {
    if (error instanceof ForeignAddressError) {
      this.emitTerminalError({ code: MAGIC_LINK_ERROR_CODES.UNKNOWN, message: error.message });
      return;
    }
    if (statusOf(error) === 404) {
      this.emitTerminalError({
        code: MAGIC_LINK_ERROR_CODES.SESSION_NOT_FOUND,
        message: 'Session not found or already consumed.',
      });
      return;
    }
    this.transientErrCount += 1;
    const pause = Math.min(POLL_INTERVAL_MS * 2 ** this.transientErrCount, MAX_BACKOFF_MS);
    console.log(`[MagicLink] Poll request failed (retry in ${pause}ms)`);
    this.schedule(pause);
  }

  private async handleConfirmed(run: number): Promise<void> {
    console.log('[MagicLink] Magic link confirmed — completing authentication');
    void trackEvent(SignInEvents.MAGIC_LINK_CONFIRMED);
    clearTimeout(this.timer);
    this.draw({ phase: 'completing' });
    this.completion = new AbortController();
    const completion = complete(this.context, this.completion.signal);
    if (!completion) {
      this.emitTerminalError({
        code: MAGIC_LINK_ERROR_CODES.COMPLETION_FAILED,
        message: 'Missing flow context — unable to complete sign-in.',
      });
      return;
    }
    const outcome = await completion.then(
      (result) => ({ result }),
      (error: unknown) => ({ error }),
    );
    if (run !== this.runId) return;
    if ('error' in outcome) {
      this.handleCompletionError(outcome.error);
      return;
    }
    void trackEvent(SignInEvents.MAGIC_LINK_SUCCESS);
    this.listener.onSuccess(outcome.result);
    this.draw({ phase: 'idle' });
  }

  /**
   * The server can confirm a link a moment before it lets it be used, and a phone that comes back from the mailbox can
   * be without a connection for a moment.
   */
  private handleCompletionError(error: unknown) {
    if (isUndecided(error)) {
      this.draw({ phase: 'polling' });
      this.handlePollError(error);
      return;
    }
    const formatted = describeFailedCompletion(error);
    this.tooEarlyCount += 1;
    if (formatted.code !== MAGIC_LINK_ERROR_CODES.TOO_EARLY || this.tooEarlyCount >= TOO_EARLY_MAX) {
      this.emitTerminalError(formatted);
      return;
    }
    this.draw({ phase: 'polling' });
    this.schedule(POLL_INTERVAL_MS);
  }

  private emitTerminalError(error: MagicLinkError) {
    this.end();
    this.draw({ phase: 'error', error });
    this.listener.onError(error);
  }
}
