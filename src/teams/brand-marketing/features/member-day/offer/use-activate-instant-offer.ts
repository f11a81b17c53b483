import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { trackVelloraTab } from '@core/features/member-day/events';
import { useAppDispatch } from '@core/features/store/hooks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { type InstantOfferActivation, memberDayOfferApi } from '../requests';

const { activateInstantOffer, getInstantOffer } = memberDayOfferApi.endpoints;

export function useActivateInstantOffer(offerId: string, title: string) {
  const dispatch = useAppDispatch();
  const read = () => dispatch(getInstantOffer.initiate(offerId, { forceRefetch: true, subscribe: false })).unwrap();
  /** Finds out what became of an activation whose response was lost. */
  const lookUpOptions: LookUpOptions<InstantOfferActivation | undefined> = {
    name: `instant-offer:${offerId}`,
    readAnswer: acceptAnyAnswer,
    // An offer may give points, a credit or cash.
    onAccepted: () => dispatch(memberDayOfferApi.util.invalidateTags(REWARD_BALANCE_TAGS)),
    async lookUp() {
      const offer = await read();
      return offer.status === 'ACTIVATED' ? offer : undefined;
    },
  };
  const { submit } = useSubmission<{ offerId: string }, InstantOfferActivation | undefined>({
    ...lookUpOptions,
    resends: 2,
    send: (content, { headers }) =>
      dispatch(activateInstantOffer.initiate({ ...content, headers }, { track: false })).unwrap(),
    // Activated on another device.
    readError: ({ code }) => (code === 'OFFER_ALREADY_ACTIVATED' ? 'accepted' : undefined),
    describe: () => title,
  });

  return {
    lookUpOptions,
    /**
     * Activates the offer once, also when the response is lost. Rejects with the service's refusal, and resolves with
     * nothing when the member has already been told that the outcome is unknown.
     */
    async activate(): Promise<InstantOfferActivation | undefined> {
      const outcome = await submit({ offerId });
      if (outcome.kind === 'refused') throw outcome.error;
      if (outcome.kind !== 'accepted') return undefined;
      trackVelloraTab('REDEEMED_COMPLIMENTARY_ITEM');
      return outcome.answer ?? { offerId, status: 'ACTIVATED' };
    },
  };
}
