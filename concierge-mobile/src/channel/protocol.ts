import { decodeTokenPayload } from '@core/features/auth/token-payload';
import { classifyApiHost } from '@core/services/config/hosts';
import { originOf } from '@core/services/config/origins';
import { isRecord } from '@core/services/utilities/is-record';
import { captureMessage } from '../tracing';

const TOKEN_EXPIRED = 109;
/** Lower codes come from the client itself: time-outs, closed transports. */
const FIRST_SERVER_CODE = 100;

export interface ChannelError extends Error {
  code?: number;
  type?: string;
  temporary?: boolean;
}

export interface ChannelErrorEvent {
  type?: string;
  error?: Error | { code?: number; message?: string; temporary?: boolean };
}

export function parseJwtSub(token: string): string | null {
  try {
    const { sub } = decodeTokenPayload(token);
    return typeof sub === 'string' && sub ? sub : null;
  } catch {
    return null;
  }
}

export function wrapCentrifugeError({ error, type }: ChannelErrorEvent, prefix: string): ChannelError {
  if (error instanceof Error) return error;
  const { code, message, temporary } = error ?? {};
  const label = code === undefined ? prefix : `${prefix} (code ${code})`;
  const facts = Object.entries({ code, type, temporary }).filter(([, value]) => value !== undefined);
  return Object.assign(new Error(message ? `${label}: ${message}` : prefix), Object.fromEntries(facts));
}

export function isRecoverableCentrifugeError(error: unknown): boolean {
  if (!isRecord(error)) return false;
  const { temporary, code } = error;
  return temporary === true || (typeof code === 'number' && (code < FIRST_SERVER_CODE || code === TOKEN_EXPIRED));
}

export function getCentrifugoUrl(apiHost: string): string {
  const { isDev, isStaging } = classifyApiHost(apiHost);
  const lowerEnvironment = isDev ? 'dev' : 'staging';
  const origin = originOf('socket', isDev || isStaging ? lowerEnvironment : 'production');
  return `${origin.replace(/^http/, 'ws')}/connection/websocket`;
}

export const withTokenRefreshFallback =
  (fetchToken: () => Promise<string>, onToken: (token: string) => void, fallback: () => string) =>
  async (): Promise<string> => {
    const startedAt = Date.now();
    try {
      const token = await fetchToken();
      onToken(token);
      return token;
    } catch (error) {
      captureMessage('Concierge WebSocket token refresh failed', {
        level: 'info',
        tags: { 'concierge.component': 'websocket', 'concierge.action': 'token_refresh_failed' },
        extra: {
          durationMs: Date.now() - startedAt,
          errorMessage: error instanceof Error ? error.message : `${error}`,
        },
      });
      return fallback();
    }
  };

/** Doubles from 1 s to 30 s, and varies by a quarter either way so that clients don't return all at once. */
export function backoffDelay(attempts: number): number {
  const base = Math.min(1000 * 2 ** attempts, 30_000);
  return Math.round(base + 0.25 * base * (2 * Math.random() - 1));
}
