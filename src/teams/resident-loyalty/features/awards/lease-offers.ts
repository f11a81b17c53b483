import { useGetEscrowAccountsDetailedCore } from '@core/features/awards/requests';
import type { CampaignOffer, CampaignType } from '@core/features/awards/types';
import { getLeaseStage, isOneOf } from '@core/features/leases/rules';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSelectedLease, useSelectOffer } from '../lease/hooks';

const SWIPE_THRESHOLD = 50;
const SWIPE_VELOCITY_THRESHOLD = 500;

/** 1 for the next offer, -1 for the previous one, 0 to stay. */
export function swipeStep(translationX: number, velocityX: number): number {
  'worklet';
  if (translationX < -SWIPE_THRESHOLD || velocityX < -SWIPE_VELOCITY_THRESHOLD) return 1;
  return translationX > SWIPE_THRESHOLD || velocityX > SWIPE_VELOCITY_THRESHOLD ? -1 : 0;
}

export interface LeaseOfferItem {
  id: string;
  campaignType: CampaignType;
  onPress: () => void;
}

export const isAboutLease = ({ campaignType }: { campaignType: CampaignType }) =>
  isOneOf(campaignType, ['EARLY_LEASE_RENEWAL', 'NEW_LEASE']);

interface OfferActions {
  onViewCampaignOffer: (offer: CampaignOffer) => () => void;
  onViewDuplicateCampaignOffer: (offer: CampaignOffer) => () => void;
  onViewLeaseRenewalOffer: () => () => void;
}

export function useLeaseOffersBase(actions: OfferActions) {
  const { liveOffers, loading } = useGetEscrowAccountsDetailedCore();
  const { entry, allLeases } = useSelectedLease();
  const renewals = allLeases.flatMap(({ type, offer }) => (type === 'lease-renewal' ? offer.campaignOfferEventId : []));
  const isOpen = entry?.type === 'lease-renewal' && getLeaseStage(entry.offer.status) === 'undecided';
  const renewal = isOpen ? entry.offer : undefined;
  const offers = liveOffers
    // The property's campaign may outlive the resident's answer, and another home's offer has no place here.
    .filter(({ id }) => !renewals.includes(id) || id === renewal?.campaignOfferEventId)
    .map(
      (offer): LeaseOfferItem => ({
        ...offer,
        onPress: isAboutLease(offer) ? actions.onViewDuplicateCampaignOffer(offer) : actions.onViewCampaignOffer(offer),
      }),
    );
  if (renewal && !offers.some(({ id }) => id === renewal.campaignOfferEventId)) {
    offers.push({
      id: renewal.campaignOfferEventId,
      campaignType: 'EARLY_LEASE_RENEWAL',
      onPress: actions.onViewLeaseRenewalOffer(),
    });
  }
  return { offers, isLoading: loading };
}

export function useLeaseOffers() {
  const { navigateTo } = useZelkNavigation();
  const selectOffer = useSelectOffer();
  return useLeaseOffersBase({
    // `openLink` resolves a path against the website of the current environment.
    onViewCampaignOffer:
      ({ id }) =>
      () =>
        void openLink(`/residentoffers?offerEventId=${encodeURIComponent(id)}`),
    onViewDuplicateCampaignOffer:
      ({ campaignType }) =>
      () => {
        selectOffer(campaignType === 'NEW_LEASE' ? 'new-lease' : 'lease-renewal');
        navigateTo('MyLease');
      },
    onViewLeaseRenewalOffer: () => () => navigateTo('MyLease'),
  });
}
