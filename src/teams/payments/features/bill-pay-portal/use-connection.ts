import { useFeatureFlag, useFeatureVariant } from '@core/features/flags/use-feature-flags';
import { selectBillPayState } from '@core/features/pay-rent/selectors';
import { setBillPayIsCreatingConnection, setBillPayPortalUrl } from '@core/features/pay-rent/state';
import { OTHER_HOME } from '@core/features/residence/recheck-home';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { handleError } from '@core/services/errors/handle-error';
import { randomUuid } from '@platform/random';
import { useSelector, useStore } from 'react-redux';
import { POLL_COUNT, type PollOptions } from './poll';
import {
  FRESH_READ,
  portalApi,
  useCreateConnectionOTPMutation,
  useDeleteConnectionMutation,
  useGetUserConnectionInfoQuery,
  useLazyGetUserConnectionInfoQuery,
} from './requests';
import { buildConnectionRequest, getConnectionPhase, getPortalDomain, isEligibleForPortal } from './rules';
import type { ConnectionStatus, LoginValues, Portal } from './types';

const { endpoints } = portalApi;

export function useBillpay() {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const getIsMfaRequired = () => selectBillPayState(store.getState()).isMFARequired;
  return {
    getIsMfaRequired,
    startPolling: () => void dispatch(endpoints.startConnectionPolling.initiate({ getIsMfaRequired }, FRESH_READ)),
    async pollStatus(options: Pick<PollOptions, 'count' | 'needFetchBalance' | 'onEachPoll'>): Promise<void> {
      const poll = { ...options, getIsMfaRequired, pollId: randomUuid() };
      await dispatch(endpoints.getRefetchConnectionStatus.initiate(poll, FRESH_READ));
    },
  };
}

export function useDeleteConnectionOnlyWhenVAccountVerified() {
  const [readInfo] = useLazyGetUserConnectionInfoQuery();
  const [deleteConnection] = useDeleteConnectionMutation();
  async function deleteIfVerified() {
    const { isVaccountVerified } = await readInfo().unwrap();
    if (isVaccountVerified !== true) return;
    await deleteConnection().unwrap();
    await readInfo();
  }
  return () => deleteIfVerified().catch((err) => handleError({ err, tags: { operationId: 'deleteConnection' } }));
}

export function useBillPayFeatureFlag() {
  const isManualOff = useFeatureFlag('noWayToManualAuth');
  const { enabled, payload } = useFeatureVariant('showBillpayOverwrite');
  const { data: info, isLoading, isFetching, isError, refetch } = useGetUserConnectionInfoQuery();
  const isEligible = isEligibleForPortal(enabled ? payload?.value : undefined, info);
  return {
    isUserEligibleForBillPayAI: isEligible,
    /** Nobody can say yet whether the portal can be paid through. */
    isEligibilityUnknown: !isEligible && isError && !info,
    refetch,
    noWayToManualAuth: isManualOff || info?.showSkipButton !== true,
    isLoading,
    isFetching,
  };
}

export function useBillPayMutateConnection() {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const { createConnectionState, isCreatingConnection, isConnectionStatusAvailable } = useSelector(selectBillPayState);
  const { pollStatus } = useBillpay();
  const [createConnectionOTP] = useCreateConnectionOTPMutation();
  const [deleteConnection] = useDeleteConnectionMutation();

  return {
    connectionFormData: createConnectionState,
    isCreatingConnection,
    isConnectionStatusAvailable,
    updatePortalURL: (portal: Portal) => void dispatch(setBillPayPortalUrl(portal)),

    /** Resolves to the job's id, or to nothing after any failure. */
    async handleCreateConnection({ portalUsername, portalCred }: LoginValues): Promise<string | undefined> {
      const portal = selectBillPayState(store.getState()).createConnectionState;
      const request = buildConnectionRequest(portal, portalUsername, selectResidentUnit(store.getState()));
      const { data } = await (portalCred
        ? dispatch(endpoints.createConnection.initiate({ ...request, password: portalCred }, { track: false }))
        : createConnectionOTP(request));
      return data?.jobId;
    },

    fetchConnectionStatus: ({ isConnectionCompleted }: { isConnectionCompleted: boolean }) =>
      pollStatus({
        count: isConnectionCompleted ? POLL_COUNT : 1,
        needFetchBalance: false,
        onEachPoll({ isMFARequired, hasUnrecoverableError }) {
          dispatch(setBillPayIsCreatingConnection(!isMFARequired && !hasUnrecoverableError && !isConnectionCompleted));
        },
      }),

    /**
     * Resolves to whether the connection is gone: a lost answer, or a refusal to delete what isn't there, counts too. Rejects
     * with a refusal that gives members its reason.
     */
    async handleDeleteConnection(): Promise<boolean> {
      const { error } = await deleteConnection();
      // What can be read by now is the connection of the other home.
      if (checkIsSameErrorCode(error, OTHER_HOME)) throw error;
      // Not a poll, which reads nothing while a code prompt is open.
      const { data: info } = await dispatch(endpoints.getUserConnectionInfo.initiate(undefined, FRESH_READ));
      const isGone = !error || (info !== undefined && !info.portalUrl);
      if (!isGone && getErrorMessage(error)) throw error;
      return isGone;
    },
  };
}

/** The connection as screens read it. */
export function useBillPayConnection() {
  const dispatch = useAppDispatch();
  const query = useGetUserConnectionInfoQuery();
  const { isMFARequired, isStaleBalance } = useSelector(selectBillPayState);
  const { pollStatus, getIsMfaRequired } = useBillpay();
  const { currentData: info } = query;

  async function fetchConnectionStatus(job: { isConnectionCompleted: boolean; updatedJobId: string }) {
    await pollStatus({ count: job.isConnectionCompleted ? POLL_COUNT : 1, needFetchBalance: false });
    const { data } = await dispatch(endpoints.getConnectionStatus.initiate({ jobId: job.updatedJobId }, FRESH_READ));
    return data as ConnectionStatus | undefined;
  }

  return {
    query,
    info,
    phase: getConnectionPhase(info),
    propertyDomainUrl: getPortalDomain(info?.portalUrl),
    isStaleBalance,
    isMfaRequired: isMFARequired,
    getIsMfaRequired,
    fetchConnectionStatus,

    /** Resolves once the portal has answered or asks for a code. Rejects if the refresh can't be started. */
    async refreshBalance(): Promise<void> {
      await dispatch(endpoints.refreshConnection.initiate(undefined, FRESH_READ)).unwrap();
      await new Promise<void>((resolve) => {
        const onEachPoll = ({ isMFARequired: needsCode }: { isMFARequired: boolean }) => needsCode && resolve();
        void pollStatus({ count: POLL_COUNT, needFetchBalance: false, onEachPoll }).then(resolve);
      });
    },

    /** Rejects when the portal refuses the code. The job is followed from there. */
    async answerCode(code: string): Promise<void> {
      const { error } = await dispatch(endpoints.answerConnectionCode.initiate({ code }, { track: false }));
      // Not a poll, which won't start while the prompt counts as open. A refusal may have ended the job too.
      await dispatch(endpoints.getUserConnectionInfo.initiate(undefined, FRESH_READ));
      if (error) throw error;
      void pollStatus({ count: POLL_COUNT, needFetchBalance: false });
    },
  };
}
