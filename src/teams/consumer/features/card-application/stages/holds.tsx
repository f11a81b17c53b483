import { useTask } from '@app/shared/tasks/use-task';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { trackCardApplicationSubmitted } from '@core/features/zelk-card/application-events';
import { getQueryError } from '@core/services/errors/readers';
import { ErrorText } from '@kit/screen/ErrorText';
import { ResultPage } from '@kit/screen/ResultPage';
import { identityCheckKit } from '@platform/identity-check';
import { useState } from 'react';
import { useApplication, useStageContent } from '../ApplicationProvider';
import { useRecheckCreditMutation, useVerifyApplicantIdentityMutation } from '../requests';
import { useCardAppliedRedirect } from '../use-card-applied-redirect';

function useResultProps() {
  const { title = '', body, primaryCta = 'Continue' } = useStageContent() ?? {};
  return { page: { title, text: body, onDone: useCardAppliedRedirect(), testID: 'card-application' }, primaryCta };
}

export function ApplicationPending() {
  const { page, primaryCta } = useResultProps();
  return <ResultPage {...page} status="pending" doneLabel={primaryCta} />;
}

export function ApplicationDeclined() {
  const { page, primaryCta } = useResultProps();
  return <ResultPage {...page} status="failed" doneLabel={primaryCta} />;
}

export function CreditFrozen() {
  const { applicationId, startPolling } = useApplication();
  const { page, primaryCta } = useResultProps();
  const [recheckCredit, { error, isLoading }] = useRecheckCreditMutation();

  async function recheck() {
    const { data } = await recheckCredit({ applicationId });
    if (data) startPolling(data.timeoutInMilliseconds);
  }

  return (
    <ResultPage
      {...page}
      status="pending"
      icon="lock-key-regular"
      doneLabel="Finish later"
      action={{ label: primaryCta, isLoading, onPress: () => void recheck() }}
    >
      {error && (
        <ErrorText>{getQueryError(error, 'We couldn’t check your credit. Please try again.').message}</ErrorText>
      )}
    </ResultPage>
  );
}

const NOT_VERIFIED = 'We couldn’t verify your identity. Please try again.';

/** With a journey token the member has a check to take; without one, the issuer is reviewing it. */
export function IdentityVerification() {
  const { applicationId, journeyApplicationToken, setJourneyApplicationToken, updateApplication } = useApplication();
  const { page, primaryCta } = useResultProps();
  const [verifyApplicantIdentity] = useVerifyApplicantIdentityMutation();
  const { isRunning: isLoading, run } = useTask(NOT_VERIFIED);
  const [message, setMessage] = useState<string>();
  const showRefusal = useRefusalNotice();

  function fail(reason: string) {
    if (!showRefusal('We didn’t submit your card application', reason)) setMessage(reason);
  }

  async function verify() {
    if (!journeyApplicationToken) return;
    setMessage(undefined);
    const outcome = await identityCheckKit.run(journeyApplicationToken);
    if (outcome === 'canceled') return;
    if (outcome !== 'approved') return fail(NOT_VERIFIED);
    const { data, error } = await verifyApplicantIdentity({ applicationId, journeyApplicationToken });
    if (!data) return fail(getQueryError(error, NOT_VERIFIED).message);
    void trackCardApplicationSubmitted({ applicationId });
    updateApplication(data);
    setJourneyApplicationToken(undefined);
  }

  if (!journeyApplicationToken)
    return (
      <ResultPage
        {...page}
        status="pending"
        text="We have what we need. This usually takes a moment, and we’ll email you when there’s a decision."
      />
    );
  return (
    <ResultPage
      {...page}
      status="pending"
      icon="shield-check-regular"
      doneLabel="Finish later"
      action={{ label: primaryCta, isLoading, onPress: () => void run(verify) }}
    >
      {message && <ErrorText>{message}</ErrorText>}
    </ResultPage>
  );
}
