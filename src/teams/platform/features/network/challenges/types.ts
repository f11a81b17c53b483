import type { HttpFailure } from '@core/services/errors/http-failure';

export interface RetrySettings {
  retries?: number;
  [option: string]: unknown;
}

export interface ChallengeContext {
  error: HttpFailure;
  retryConfig: RetrySettings;
}

export type ChallengeResult =
  { kind: 'pass' } | { kind: 'fail'; error: unknown } | { kind: 'resolve'; response: unknown };

export interface ChallengeHandler {
  name: string;
  matches(context: ChallengeContext): boolean;
  handle(context: ChallengeContext): ChallengeResult | Promise<ChallengeResult>;
}
