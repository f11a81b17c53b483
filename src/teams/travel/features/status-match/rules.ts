import { hasExpired } from '@core/features/loyalty-credits/rules';
import {
  type StatusMatchDetails,
  type StatusMatchOption,
  USERVIEW,
  type UserView,
} from '@core/features/status-match/types';
import type { AccountStatus } from '@core/features/transfer-partners/use-partners';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { ownValue } from '@core/services/utilities/own-value';

export const ANIMATION_STEP = { HIDDEN: 0, STEP1: 1, STEP2: 2 } as const;

/** "Jan 2026" */
export const formatDate = (date: Date | string) => formatCalendarDate(date, 'MMM YYYY');

const VIEWS: Record<StatusMatchDetails['status'], UserView> = {
  REQUESTED: USERVIEW.REQUESTED,
  ACTIVE: USERVIEW.SUCCESS,
  FAILED: USERVIEW.FAILED,
  EXPIRED: USERVIEW.PRE_ACTIVATION,
};

/** A status that this version doesn't know may be of a match under way, and asking again could transfer points twice. */
export const getUserView = (details?: StatusMatchDetails): UserView =>
  details ? (ownValue(VIEWS, details.status) ?? USERVIEW.REQUESTED) : USERVIEW.PRE_ACTIVATION;

/** Asked for, or granted. */
export const isMatchHeld = (details?: StatusMatchDetails) =>
  getUserView(details) === USERVIEW.REQUESTED || getUserView(details) === USERVIEW.SUCCESS;

/** What stands between the member and asking for a match. */
export type NextStep =
  'log-in' | 'loading' | 'expired' | 'unavailable' | 'update' | 'link' | 'fix-account' | 'activate';

interface Situation {
  account: AccountStatus;
  /** Undefined while they load. */
  options?: StatusMatchOption[];
  option?: StatusMatchOption;
  details?: StatusMatchDetails;
  appVersion: string;
  now: number;
}

export function getNextStep({ account, options, option, details, appVersion, now }: Situation): NextStep {
  if (account === 'guest') return 'log-in';
  if (!options || account === 'loading') return 'loading';
  if (!option) return details?.status === 'EXPIRED' ? 'expired' : 'unavailable';
  if (hasExpired({ expirationDate: option.offerEndsAt }, now)) return 'expired';
  if (appVersion.localeCompare(option.minimumAppVersion ?? '', 'en', { numeric: true }) < 0) return 'update';
  if (account === 'unlinked') return 'link';
  return account === 'linked' ? 'activate' : 'fix-account';
}
