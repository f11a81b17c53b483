/*
 * Shows the card activation offers and opens the detail screen for a pressed one. The routing
 * provider supplies the handler to the placements inside it. Each state change that isn't loading
 * calls onOffersLoaded, if given.
 */
import { PlxScreenPlacements } from '@app/teams/member-rewards/features/placements/PlxScreenPlacements';
import { type PlxRouteHandlers, PlxRoutingProvider } from '@core/features/placements/routing';
import { CARD_ACTIVATION_OFFERS_SCREEN_ID } from '@core/features/placements/screen-ids';
import { navigate } from '@core/services/navigation/navigation-ref';
import type { CardBlockProps } from '../blocks';

/**
 * Kept outside the component, so the provider's value stays the same between renders.
 */
const handlers: PlxRouteHandlers = {
  CURRENT_PLX: (offer) => {
    navigate('ZelkCardOfferDetailScreen', { offer });
    return true;
  },
};

export const CardHolderActivationOffers = ({ onOffersLoaded }: CardBlockProps) => (
  <PlxRoutingProvider value={handlers}>
    <PlxScreenPlacements
      screenId={CARD_ACTIVATION_OFFERS_SCREEN_ID}
      onPLXStateChange={(_, { isLoading }) => isLoading || onOffersLoaded?.()}
    />
  </PlxRoutingProvider>
);
