import { useAppDispatch } from '@core/features/store/hooks';
import { useSubmission } from '@core/services/submission/use-submission';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { trackVelloraTab } from '../events';
import { type InstantOfferActivation, memberDayOfferApi } from '../requests';

const { activateInstantOffer, getInstantOffer } = memberDayOfferApi.endpoints;

/**
 * Activates an offer once, also when the response is lost. Rejects with the service's refusal, and resolves with nothing
 * when the member has already been told that the outcome is unknown.
 */
export function useActivateInstantOffer(offerId: string, title: string) {
  const dispatch = useAppDispatch();
  const read = () => dispatch(getInstantOffer.initiate(offerId, { forceRefetch: true, subscribe: false })).unwrap();
  const { submit } = useSubmission<{ offerId: string }, InstantOfferActivation>({
    name: `instant-offer:${offerId}`,
    resends: 2,
    send: (content, { headers }) =>
      dispatch(activateInstantOffer.initiate({ ...content, headers }, { track: false })).unwrap(),
    readAnswer: ({ status }) => (status === 'ACTIVATED' ? 'accepted' : 'unknown'),
    // Activated on another device.
    readError: ({ code }) => (code === 'OFFER_ALREADY_ACTIVATED' ? 'accepted' : undefined),
    describe: () => title,
    onAccepted: () => dispatch(memberDayOfferApi.util.invalidateTags([ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS])),
    async lookUp() {
      const offer = await read();
      return offer.status === 'ACTIVATED' ? offer : undefined;
    },
  });

  return async (): Promise<InstantOfferActivation | undefined> => {
    const outcome = await submit({ offerId });
    if (outcome.kind === 'refused') throw outcome.error;
    if (outcome.kind !== 'accepted') return undefined;
    trackVelloraTab('REDEEMED_COMPLIMENTARY_ITEM');
    return outcome.answer ?? { offerId, status: 'ACTIVATED' };
  };
}
