import { useGetCheckDetailsQuery, useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { visitSchema } from '@core/features/dining/schemas';
import type { DiningCheck, DiningVisitRecord, DiningVisitWithChecks } from '@core/features/dining/types';
import { selectUserId } from '@core/features/user/selectors';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { crashReporting } from '@platform/crash-reporting';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { describeFailure, getLiveDocuments, logFirestoreOperation } from './documents';

export const POLLING_INTERVAL = 30_000;

type VisitWithChecks = DiningVisitWithChecks<DiningVisitRecord>;
type VisitData = VisitWithChecks & { source: 'firebase' | 'api' };

/** The visit as the live document store has it; nothing before its first answer. */
function useLiveVisit(visitId: string | undefined, skip: boolean) {
  const memberId = useSelector(selectUserId);
  const [state, setState] = useState<{ visitId?: string; data?: VisitWithChecks; hasFailed?: boolean }>({});

  useEffect(() => {
    if (skip || !visitId || !memberId) return undefined;
    const fail = (message: string, failure: unknown) => {
      logFirestoreOperation(message, describeFailure(failure), 'error');
      setState((last) => ({ ...(last.visitId === visitId && last), visitId, hasFailed: true }));
    };
    return getLiveDocuments(memberId).listen(`visits/${visitId}`, {
      onDocuments([document]) {
        try {
          setState({ visitId, data: visitSchema(document) });
        } catch (failure) {
          fail('visit unreadable', failure);
        }
      },
      onError: (failure) => fail('visit listener failed', failure),
    });
  }, [visitId, memberId, skip]);

  return !skip && state.visitId === visitId ? state : {};
}

/**
 * Follows a member's visit and its checks. The service answers first and stands in, by polling, while the live document
 * store can't be reached.
 */
export function useRealtimeCheckData(visitId: string | undefined, skip = false) {
  const isSkipped = skip || !visitId;
  const live = useLiveVisit(visitId, isSkipped);
  const { data: answer, isError } = useGetDiningVisitsQuery(undefined, {
    skip: isSkipped || (live.data && !live.hasFailed),
    pollingInterval: live.hasFailed ? POLLING_INTERVAL : 0,
    skipPollingIfUnfocused: true,
  });

  const fromService = isSkipped ? undefined : answer?.visits.find(({ visit }) => visit.id === visitId);
  const useService = !live.data || live.hasFailed;
  const data: VisitData | undefined =
    useService && fromService ? { ...fromService, source: 'api' } : live.data && { ...live.data, source: 'firebase' };
  const { visit, checks, source } = data ?? {};

  useEffect(() => {
    if (!source) return;
    crashReporting.addBreadcrumb({
      category: 'polling',
      message: 'Visit and checks data received',
      level: 'info',
      data: { visitId, hasVisit: Boolean(visit), checksCount: checks?.length ?? 0, dataSource: source },
    });
  }, [visitId, visit, checks, source]);

  return { visit, checks, isLoadingChecks: !isSkipped && !data && !isError };
}

interface CheckDataInput {
  isMember: boolean;
  visitId?: string;
  orderId?: string;
  checkId?: string;
}

interface CheckData {
  check?: DiningCheck;
  visit?: DiningVisitRecord;
  isLoading: boolean;
  isFetching: boolean;
  error?: ZelkErrorDetails;
}

/** The check that a checkout shows: a member's is followed live, a guest's is read again and again. */
export function useCheckData({ isMember, visitId, orderId, checkId }: CheckDataInput): CheckData {
  const isGuest = !isMember && Boolean(orderId && checkId);
  const { visit, checks, isLoadingChecks } = useRealtimeCheckData(visitId, !isMember || !visitId);
  const query = useGetCheckDetailsQuery(
    { orderId: orderId ?? '', checkId: checkId ?? '' },
    {
      skip: !isGuest,
      refetchOnMountOrArgChange: true,
      pollingInterval: POLLING_INTERVAL,
      skipPollingIfUnfocused: true,
      refetchOnFocus: true,
    },
  );
  if (!isGuest) return { check: checks?.[0], visit, isLoading: isLoadingChecks, isFetching: false };
  const { currentData, isLoading, isFetching, error } = query;
  return { check: currentData?.check, visit, isLoading, isFetching, error: error as ZelkErrorDetails | undefined };
}
