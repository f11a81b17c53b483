import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { lyftLinkApi } from '@core/features/rides/link-requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { handleError } from '@core/services/errors/handle-error';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { SvcTypes } from '@core/services-query/svc';

const { getLyftBenefit, claimLyftBenefit } = lyftLinkApi.endpoints;

/** No request is sent without it, so nothing else would report its failure. */
const getFingerprint = () =>
  getSeonFingerprint().catch((err) => {
    handleError({ err, tags: { operationId: 'claimLyftBenefit', svc: SvcTypes.LOYALTY } });
    throw err;
  });

/** Claims a benefit once, also when the response is lost. */
export function useClaimLyftBenefit(benefitType: string) {
  const dispatch = useAppDispatch();
  return useSubmission<{ title: string }, unknown>({
    name: `lyft-benefit:${benefitType}`,
    resends: 2,
    async send(_content, { headers, pin }) {
      const { seonFingerprint } = pin({ seonFingerprint: await getFingerprint() });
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
