import { getFingerprintToSend } from '@app/teams/platform/features/security/fingerprint';
import { lyftLinkApi } from '@core/features/rides/link-requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { SvcTypes } from '@core/services-query/svc';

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
