import {
  CardApplicationType,
  trackCardApplicationApproved,
  trackCardApplicationStarted,
} from '@core/features/zelk-card/application-events';
import type { CardApplication } from '@core/features/zelk-card/application-types';
import { useGetCardProductsQuery } from '@core/features/zelk-card/requests';
import type { CardProduct } from '@core/features/zelk-card/vocabulary';
import { useContentQuery } from '@core/services/content/use-content-query';
import { showToast } from '@kit/toasts/show-toast';
import { useIsFocused } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query';
import { createContext, type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';
import { CARDLESS_APPLICATION_QUERY } from './content';
import {
  useApplicationDispatch,
  useCreateCardApplicationQuery,
  useGetCardApplicationMutation,
  zelkCardApplicationApi,
} from './requests';
import { type ApplicationStage, isDraft, stageOf } from './rules';

const DECISION_POLL_MS = 2000;
const REVIEW_POLL_MS = 5000;

/** The wait that follows a submission. Its `outcome` shows once the progress bar has filled. */
interface DecisionWait {
  endsAt: number;
  outcome?: ApplicationStage;
}

/** Reads the application, one request after another, for as long as there is an interval and the screen is in front. */
function useApplicationPolling(
  applicationId: string,
  intervalMs: number | undefined,
  onRead: (application: CardApplication | undefined) => void,
) {
  const isFocused = useIsFocused();
  const [getCardApplication] = useGetCardApplicationMutation();
  const handleRead = useEffectEvent(onRead);
  useEffect(() => {
    if (!intervalMs || !isFocused) return;
    let isStopped = false;
    async function poll() {
      const { data } = await getCardApplication({ applicationId });
      if (isStopped) return;
      timer = setTimeout(poll, intervalMs);
      handleRead(data);
    }
    let timer = setTimeout(poll, intervalMs);
    return () => {
      isStopped = true;
      clearTimeout(timer);
    };
  }, [applicationId, intervalMs, isFocused, getCardApplication]);
}

function useApplicationState(cardProduct: CardProduct | undefined) {
  const dispatch = useApplicationDispatch();
  const products = useGetCardProductsQuery(cardProduct ? undefined : skipToken);
  const created = useCreateCardApplicationQuery(cardProduct && products.data ? { cardProduct } : skipToken);
  const content = useContentQuery(CARDLESS_APPLICATION_QUERY, { variables: { variant: 'default' }, useCache: true });
  const [currentStage, setStage] = useState<ApplicationStage>();
  const [decisionWait, setDecisionWait] = useState<DecisionWait>();
  const [journeyApplicationToken, setJourneyApplicationToken] = useState<string>();
  // Held here for a member who goes back a stage.
  const [agreements, setAgreements] = useState<string[]>([]);
  const application = created.currentData;
  const applicationId = application?.id ?? '';
  const stages = content.data?.cardlessApplicationVariant?.stages;
  if (application && !currentStage) setStage(stageOf(application, products.data));

  const isStarted = application !== undefined && isDraft(application);
  useEffect(() => {
    if (isStarted) void trackCardApplicationStarted({ applicationId, type: CardApplicationType.POST_SIGNUP });
  }, [isStarted, applicationId]);

  const { updateQueryData } = zelkCardApplicationApi.util;

  /** Adds the answer to a step, which may say nothing, and what the member has `entered` in it. */
  function updateApplication(answer: Partial<CardApplication>, entered?: CardApplication['applicationData']) {
    if (!cardProduct) return;
    const update = (known: CardApplication) => ({
      ...known,
      ...answer,
      applicationData: { ...known.applicationData, ...entered, ...answer.applicationData },
    });
    dispatch(updateQueryData('createCardApplication', { cardProduct }, update));
  }

  function handleRead(record: CardApplication | undefined) {
    if (record && cardProduct) dispatch(updateQueryData('createCardApplication', { cardProduct }, () => record));
    const stage = record && stageOf(record, products.data);
    const isToSubmit = stage === 'DESIGN_SELECTION' || stage === 'FINANCIAL_INFO';
    if (stage === 'APPROVED' || stage === 'COUNTEROFFER') void trackCardApplicationApproved({ applicationId });
    if (!decisionWait) {
      // The issuer has sent it back from its review.
      if (isToSubmit) {
        // Another submission is another credit check.
        setAgreements([]);
        showToast({ title: 'Check your details and submit your application again.', duration: 6000 });
      }
      return setStage(stage ?? currentStage);
    }
    // The service may still call it a draft just after the submission.
    const outcome = !stage || isToSubmit ? 'PENDING' : stage;
    // Just after the member has lifted a freeze of their credit, the service may still report it.
    const isDecided = outcome !== 'PENDING' && outcome !== currentStage;
    if (isDecided || Date.now() >= decisionWait.endsAt) setDecisionWait({ ...decisionWait, outcome });
  }

  function pollInterval() {
    if (decisionWait) return decisionWait.outcome ? undefined : DECISION_POLL_MS;
    const isInReview = currentStage === 'IDENTITY_VERIFICATION' && !journeyApplicationToken;
    return isInReview || currentStage === 'PENDING' ? REVIEW_POLL_MS : undefined;
  }
  useApplicationPolling(applicationId, pollInterval(), handleRead);

  const failed = [products, created].find(({ isError }) => isError);
  const hasContentFailed = !stages && !content.loading;
  return {
    currentStage,
    setStage,
    createApplicationData: application,
    applicationId,
    updateApplication,
    products: products.data,
    stages,
    hasStartFailed: failed !== undefined || hasContentFailed,
    startError: failed?.error ?? content.error,
    retryStart() {
      void failed?.refetch();
      if (hasContentFailed) content.refetch();
    },
    decisionWait,
    startPolling: (timeoutInMilliseconds: number) => setDecisionWait({ endsAt: Date.now() + timeoutInMilliseconds }),
    showDecision() {
      const outcome = decisionWait?.outcome ?? 'PENDING';
      if (outcome === 'CREDIT_FROZEN' && outcome === currentStage)
        showToast({ title: 'Your credit file is still frozen. Please try again in a little while.', duration: 6000 });
      setStage(outcome);
      setDecisionWait(undefined);
    },
    journeyApplicationToken,
    setJourneyApplicationToken,
    agreements,
    setAgreements,
  };
}

const ApplicationContext = createContext<ReturnType<typeof useApplicationState> | undefined>(undefined);

export function ApplicationProvider({
  preselectedTier,
  children,
}: {
  preselectedTier?: CardProduct;
  children: ReactNode;
}) {
  return <ApplicationContext value={useApplicationState(preselectedTier)}>{children}</ApplicationContext>;
}

export function useApplication() {
  const application = use(ApplicationContext);
  if (!application) throw new Error('useApplication needs an ApplicationProvider');
  return application;
}

/** The current stage's texts. */
export function useStageContent() {
  const { stages, currentStage } = useApplication();
  return stages?.find(({ stageName }) => stageName === currentStage);
}
