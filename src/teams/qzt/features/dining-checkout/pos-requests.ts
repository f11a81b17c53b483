import { fetcher } from '@app/teams/platform/features/network/fetcher';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';

// Plain requests: callers get the response or the failure, and report it.

export const postMatchTable = (tableId: string, reservationId?: string) =>
  fetcher.post('/pos/order/match', { reservationId, tableId }, retryOnce);

/** `amount` is in dollars. */
export const postGetBonusPoints = (amount: number, merchantId: string, isZelkCard: boolean, multiplier = 3) =>
  fetcher.post<{ points: number }>(path`/merchant/${merchantId}/points`, { amount, isZelkCard, multiplier }, retryOnce);
