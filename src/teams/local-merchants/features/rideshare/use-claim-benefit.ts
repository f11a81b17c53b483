import { useTask } from '@app/shared/tasks/use-task';
import { getFingerprintToSend } from '@app/teams/platform/features/security/fingerprint';
import { lyftLinkApi } from '@core/features/rides/link-requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { SvcTypes } from '@core/services-query/svc';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { useLyftStatus, useOpenLyftLinking, useRefreshLyftLink } from './use-lyft-link';

const { getLyftBenefit, claimLyftBenefit } = lyftLinkApi.endpoints;

const TAGS = { operationId: 'claimLyftBenefit', svc: SvcTypes.LOYALTY };

/** Claims a benefit once, also when the response is lost. */
export function useClaimLyftBenefit(benefitType: string) {
  const dispatch = useAppDispatch();
  return useSubmission<{ title: string }, unknown>({
    name: `lyft-benefit:${benefitType}`,
    resends: 2,
    async send(_content, { headers, pin }) {
      const { seonFingerprint } = pin({ seonFingerprint: await getFingerprintToSend(TAGS) });
      return dispatch(claimLyftBenefit.initiate({ benefitType, seonFingerprint, headers }, { track: false })).unwrap();
    },
    readAnswer: acceptAnyAnswer,
    describe: ({ title }) => title,
    async lookUp() {
      const benefit = await dispatch(
        getLyftBenefit.initiate(benefitType, { forceRefetch: true, subscribe: false }),
      ).unwrap();
      return benefit.status === 'CLAIMED' ? benefit : undefined;
    },
  });
}

/** Claims a benefit for the linked Lyft account. A member without one links it first, by the page's `RideshareSheet`. */
export function useRideBenefitClaim(benefitType: string, title: string) {
  const { data: link, isLoading: isLinkLoading } = useLyftStatus();
  const refreshLink = useRefreshLyftLink();
  const openLinking = useOpenLyftLinking();
  const { submit, isSubmitting } = useClaimLyftBenefit(benefitType);
  const task = useTask();
  const [refusal, setRefusal] = useState<string>();

  function refuse(title: string) {
    setRefusal(title);
    showToast({ title, type: 'negative' });
  }

  async function claim() {
    setRefusal(undefined);
    const isLinked = link?.isLinked ?? (await refreshLink());
    if (isLinked === undefined) return refuse('We couldn’t reach Lyft. Please try again.');
    if (!isLinked) return openLinking();
    const outcome = await submit({ title });
    if (outcome.kind === 'accepted') showToast({ title: `${title} is in your Lyft account`, type: 'positive' });
    if (outcome.kind === 'refused') refuse(getErrorMessage(outcome.error, 'We couldn’t claim this benefit.'));
  }

  return {
    claim: () => void task.run(claim),
    isClaiming: isSubmitting || task.isRunning || isLinkLoading,
    /** Why the last claim failed. */
    refusal,
  };
}
