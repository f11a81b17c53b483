import { PlxListingResultRowSkeleton } from '@app/shared/offers/listing-skeletons';
import type { PlxCardProps } from '@app/shared/offers/types';
import { getOfferCardKey } from '@core/features/placements/offer-card';
import type { PlxOffer } from '@core/features/placements/types';
import { Suspense } from 'react';
import { useWindowDimensions } from 'react-native';
import { type PlacementLook, resolveLook } from '../blocks';
import type { BlockPlace } from '../tracking';
import { PlxBlock } from './PlxBlock';
import { useOfferDetails } from './use-offer-details';

interface Props extends PlacementLook, Pick<PlxCardProps, 'variant' | 'themeMode'> {
  item: PlxOffer;
  place: Omit<BlockPlace, 'blockType'>;
}

/** One offer as a card, for a list that lays out its rows itself. An unknown kind of card becomes a listing's row. */
export function BlockBaseCard({ item, place, variant, themeMode, ...wanted }: Props) {
  const { width } = useWindowDimensions();
  const { showDetails, details } = useOfferDetails();
  const look = resolveLook(wanted, width) ?? resolveLook({ displayType: 'LIST', blockType: 'LISTING_RESULT' }, width);
  if (!look) return null;
  const { Card, blockType, opensDetails } = look;
  return (
    <Suspense fallback={<PlxListingResultRowSkeleton />}>
      <PlxBlock
        // A recycled row must not keep the impression of its previous offer, but one that moves does.
        key={getOfferCardKey(item, 0)}
        Card={Card}
        offer={item}
        blockType={blockType}
        variant={variant}
        themeMode={themeMode}
        opensDetails={opensDetails}
        showDetails={showDetails}
        place={{ ...place, blockType }}
      />
      {details}
    </Suspense>
  );
}
