import { getNavigationRouteFromPLXOffer } from '@app/shared/offers/offer-navigation';
import type { PlxCardProps } from '@app/shared/offers/types';
import { useOfferActions } from '@app/shared/offers/use-offer-actions';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import type { PlxOffer } from '@core/features/placements/types';
import { ZelkEventObjectType } from '@core/services/analytics/product-analytics';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { type BlockPlace, onCardPressed, reportOf, useBenefitCardTracking } from '../tracking';

export interface PlxBlockProps extends Omit<PlxCardProps, 'onPress' | 'onChinPress' | 'onAsk'> {
  Card: ComponentType<PlxCardProps>;
  place: BlockPlace;
  /** The card's least height. */
  minHeight?: number;
  opensDetails?: boolean;
  showDetails: (offer: PlxOffer) => void;
}

/** One card with its presses and its tracking. A card that can't be drawn is reported and left out. */
export const PlxBlock = withWidgetBoundary(function Block(props: PlxBlockProps) {
  const { Card, place, minHeight, opensDetails, showDetails, ...card } = props;
  const { offer, variant } = card;
  const { open, ask } = useOfferActions(offer, variant, () => showDetails(offer));
  const view = useBenefitCardTracking(offer, place);

  function press() {
    const { route, mobileLink, navigationType } = getNavigationRouteFromPLXOffer(offer);
    const report = { ...reportOf(place), destinationLocation: route ?? mobileLink, navigationType };
    const extra = { placementId: place.placementId };
    onCardPressed(offer, ZelkEventObjectType.CAROUSEL, { ...report, clickElement: 'OfferCover' }, extra);
    if (opensDetails) showDetails(offer);
    else open();
  }

  return (
    <View ref={view} collapsable={false} style={[styles.block, { minHeight }]}>
      <Card {...card} onPress={press} onChinPress={ask && (() => ask())} onAsk={ask} />
    </View>
  );
});

/** Cards in a row are equally tall. */
const styles = StyleSheet.create({ block: { flexGrow: 1 } });
