import type { ResidentUnit } from '@core/features/residence/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { getZelkError } from '@core/services/errors/readers';
import { asCents, formatCents } from '@core/services/format/money';
import {
  type CreateConnectionRequest,
  ENSURE_CONNECTION,
  type Portal,
  type PortalBalance,
  type UserConnectionInfo,
} from './types';

export const getIsUnsupportedUrl = (url: string, blocked: string[]) =>
  blocked.some((entry) => url.toLowerCase().includes(entry.toLowerCase()));
export const getIsVenmoOrPaypalUrl = (url: string) => getIsUnsupportedUrl(url, ['venmo', 'paypal']);
export const getIsZelkUrl = (url: string) => getIsUnsupportedUrl(url, ['zelk']);

export interface UrlCheck {
  type: 'supported' | 'unsupported';
  category?: 'VenmoOrPaypal' | 'Zelk';
}

export function checkUrl(url: string, isAcceptedByService: boolean, blocked: string[] = []): UrlCheck {
  if (getIsVenmoOrPaypalUrl(url)) return { type: 'unsupported', category: 'VenmoOrPaypal' };
  if (getIsZelkUrl(url)) return { type: 'unsupported', category: 'Zelk' };
  return { type: isAcceptedByService && !getIsUnsupportedUrl(url, blocked) ? 'supported' : 'unsupported' };
}

/** "https://www.pay.example/login" becomes "pay.example". */
export const getPortalDomain = (url = '') =>
  url
    .trim()
    .replace(/^https?:\/\//i, '')
    .split(/[/?#]/)[0]
    ?.replace(/^(.*@)?(www\.)?/i, '')
    .toLowerCase() ?? '';

/** The flag's variant overrides what the service says of the member. */
export function isEligibleForPortal(overwrite: unknown, info?: UserConnectionInfo): boolean {
  if (overwrite === 'billpay' || overwrite === 'manual') return overwrite === 'billpay';
  return info?.isUserWhitelisted === true && info.isUserBlocked !== true;
}

type UnitAddress = Pick<ResidentUnit, 'lineOne' | 'name' | 'city' | 'state' | 'zip'>;

export function buildConnectionRequest(
  { portalUrl, sourceGuid }: Portal,
  username: string,
  unit?: UnitAddress | null,
): CreateConnectionRequest {
  const parts = [unit?.lineOne, unit?.name, unit?.city, unit?.state, unit?.zip].map((part) => part?.trim());
  return {
    url: portalUrl.trim(),
    username,
    address: parts.filter(Boolean).join(', '),
    ...(sourceGuid ? { source_id: sourceGuid } : {}),
  };
}

/** Nothing is due while the member is in credit. */
export const dueOf = ({ balanceCents }: PortalBalance) => asCents(Math.max(balanceCents, 0));

export const describeBalance = ({ balanceCents }: PortalBalance) =>
  balanceCents < 0 ? `${formatCents(-balanceCents)} in credit` : formatCents(balanceCents);

export type ConnectionPhase = 'none' | 'connecting' | 'needs-code' | 'syncing' | 'failed' | 'ready';

export function getConnectionPhase({ portalUrl, jobInfo }: UserConnectionInfo = {}): ConnectionPhase {
  if (!portalUrl) return 'none';
  if (jobInfo?.success === false) return 'failed';
  // The service may go on naming this job once it has succeeded.
  const isLoggingIn = jobInfo?.currentJob === ENSURE_CONNECTION && jobInfo.success !== true;
  if (isLoggingIn) return jobInfo.mfaRequired ? 'needs-code' : 'connecting';
  return jobInfo?.success === null ? 'syncing' : 'ready';
}

/** The member has been told already, or is being led elsewhere. */
const SILENT_CODES = ['ERR_CANCELED', 'FORCE_ZELK_CLIENT_LOGOUT', 'UNSUPPORTED_OPERATION'];

/** The toast for a failure outside the payment itself; nothing for a silent one. */
export function getPaymentToastTitle({ error, customErrorMessage }: { error?: unknown; customErrorMessage?: string }) {
  const { code = '', message } = getZelkError(error);
  if (SILENT_CODES.includes(code)) return undefined;
  if (code === 'INVALID_BANK_ACCOUNT' && message) return message;
  return customErrorMessage ?? getErrorMessage(error, 'Something went wrong. Please try again.');
}
