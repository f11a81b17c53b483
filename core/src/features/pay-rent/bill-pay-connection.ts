import { DAY_MS } from '@core/services/time/durations';
import type { BillPayState } from './types';

/** What a read of the property portal's connection says. */
export interface ConnectionInfo {
  lastFetchedBalanceTime?: string;
  portalUrl?: string;
  jobInfo?: {
    currentJob?: string;
    jobId?: string;
    mfaRequired?: boolean;
    mfaMessage?: string;
    updateTime?: string;
  };
}

export interface SeenCodeRequest {
  message: string;
  updateTime: string;
}

export const initialBillPayState: BillPayState = {
  isStaleBalance: false,
  ensureConnectionJobId: '',
  isMFARequired: false,
  isCreatingConnection: false,
  isConnectionStatusAvailable: false,
  createConnectionState: { portalUrl: '', sourceGuid: '' },
  errorMessage: '',
};

const FIVE_DAYS = 5 * DAY_MS;

/** Asks the member for a code once a request: the same request read again changes nothing. */
export function followConnection(
  state: BillPayState,
  seen: SeenCodeRequest,
  { lastFetchedBalanceTime, portalUrl, jobInfo = {} }: ConnectionInfo,
  now: number,
): { state: BillPayState; seen: SeenCodeRequest } {
  const isEnsuring = jobInfo.currentJob === 'EnsureConnection';
  const asksForCode = isEnsuring && jobInfo.mfaRequired === true;
  const asked: SeenCodeRequest = asksForCode
    ? { message: jobInfo.mfaMessage ?? '', updateTime: jobInfo.updateTime ?? '' }
    : { message: '', updateTime: '' };
  if (!portalUrl) return { state: { ...initialBillPayState }, seen: asked };

  const isNew = !seen.updateTime || seen.message !== asked.message || seen.updateTime !== asked.updateTime;
  return {
    seen: asked,
    state: {
      ...state,
      isStaleBalance: Boolean(lastFetchedBalanceTime) && now - Date.parse(lastFetchedBalanceTime ?? '') > FIVE_DAYS,
      ensureConnectionJobId: isEnsuring ? (jobInfo.jobId ?? '') : '',
      isMFARequired: asksForCode && (isNew || state.isMFARequired),
      isConnectionStatusAvailable: true,
    },
  };
}
