import { RideShareOfferFormActions } from '@core/features/rides/offers';
import { formatTimeFromSeconds } from '@core/features/rides/pickup-times';
import { getLyftRideDetails, type RideTypeDetails } from '@core/features/rides/ride-types';
import type { DiscountedCost, LyftFareEstimate, LyftRideTypeEnum } from '@core/features/rides/types';
import { View } from 'react-native';
import { useOffer } from '../context/offer';
import { FareEstimateCard } from './FareEstimateCard';
import { Price } from './Price';

export const RIDE_TIME_ESTIMATE_DEFAULT_TEXT = 'Car will arrive shortly after checkout';
/** The first car is selected for the member, so it needn't be one that they chose. */
export const CAR_GONE = 'The selected car isn’t available for this trip';
const RIDE_TIME_ESTIMATE_TEXT = 'Car will arrive in {{timeEstimate}} after checkout';

export function describeArrival({ pickupEtaSeconds }: Partial<LyftFareEstimate> = {}): string {
  const timeEstimate = formatTimeFromSeconds(pickupEtaSeconds);
  return timeEstimate
    ? RIDE_TIME_ESTIMATE_TEXT.replace('{{timeEstimate}}', timeEstimate)
    : RIDE_TIME_ESTIMATE_DEFAULT_TEXT;
}

const formActions = new RideShareOfferFormActions();

interface Props {
  fareEstimates: readonly LyftFareEstimate[];
  selected?: LyftRideTypeEnum;
  /** The lines below the name of the car. */
  describe: (fare: LyftFareEstimate, car: RideTypeDetails) => { subtitle: string; description?: string };
  onSelect: (fare: LyftFareEstimate) => void;
}

/** The cars for a trip, with the offer in force taken off their prices. */
export function SelectFareEstimate({ fareEstimates, selected, describe, onSelect }: Props) {
  const { withDiscount } = useOffer();
  const priced = fareEstimates.map((fare) => ({ fare, cost: withDiscount(fare.priceCents) as DiscountedCost }));
  const priceConfig = formActions.getFareEstimateConfig(priced);
  return (
    <View role="radiogroup" aria-label="Choose your car" style={{ gap: 8 }}>
      {priced.map(({ fare, cost }) => {
        const car = getLyftRideDetails(fare.rideType);
        return (
          <FareEstimateCard
            key={fare.rideType}
            {...describe(fare, car)}
            title={car.title}
            imageSrc={car.imageSrc}
            isSelected={fare.rideType === selected}
            trailing={<Price {...priceConfig} cost={cost} size="sm" weight="emphasis" />}
            onPress={() => onSelect(fare)}
          />
        );
      })}
    </View>
  );
}
