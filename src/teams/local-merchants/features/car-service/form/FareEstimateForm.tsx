import type { FareEstimatesResult } from '@core/features/rides/fares';
import { RideShareOfferFormActions } from '@core/features/rides/offers';
import { formatTimeFromSeconds } from '@core/features/rides/pickup-times';
import { getLyftRideDetails } from '@core/features/rides/ride-types';
import type { DiscountedCost, LyftFareEstimate } from '@core/features/rides/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { Heading } from '@kit/typography/families';
import { View } from 'react-native';
import { useOffer } from '../context/offer';
import { FareEstimateCard, FareEstimateFormLoader } from '../parts/FareEstimateCard';
import { Price } from '../parts/Price';
import { Section } from '../parts/Section';

const formActions = new RideShareOfferFormActions();

const describeTime = ({ pickupEtaSeconds, tripSeconds }: LyftFareEstimate) =>
  pickupEtaSeconds
    ? `${formatTimeFromSeconds(pickupEtaSeconds)} away`
    : `${formatTimeFromSeconds(tripSeconds)} on the road`;

interface Props {
  fares: FareEstimatesResult<LyftFareEstimate>;
  selected?: LyftFareEstimate | null;
  onSelect: (fare: LyftFareEstimate) => void;
}

/** The cars for a trip, with the restaurant's share taken off their prices. */
export function FareEstimateForm({ fares, selected, onSelect }: Props) {
  const { withDiscount } = useOffer();
  const { fareEstimates } = fares.data;
  if (fareEstimates.length === 0 && fares.isFetching) return <FareEstimateFormLoader />;
  if (fareEstimates.length === 0) {
    return (
      <Section gap="between-md">
        <FareEstimateCard
          isDisabled
          isError={fares.isError}
          title="Standard"
          subtitle={fares.isError ? 'Error looking for available cars' : 'Currently no cars available'}
          description={getErrorMessage(
            fares.error,
            fares.isError ? '' : 'Try another destination, or check again in a moment.',
          )}
        />
        <View style={{ alignItems: 'flex-start' }}>
          <Button content="Try again" color="secondary" size="small" onPress={() => void fares.refetch()} />
        </View>
      </Section>
    );
  }

  const priced = fareEstimates.map((fare) => ({ ...fare, cost: withDiscount(fare.priceCents) as DiscountedCost }));
  const priceConfig = formActions.getFareEstimateConfig(priced);
  return (
    <Section gap="between-md">
      <Heading.Xs>Choose your car</Heading.Xs>
      <View role="radiogroup" aria-label="Choose your car" style={{ gap: 8 }}>
        {priced.map(({ cost, ...fare }) => {
          const { title, subtitle, imageSrc } = getLyftRideDetails(fare.rideType);
          return (
            <FareEstimateCard
              key={fare.rideType}
              title={title}
              subtitle={subtitle}
              description={describeTime(fare)}
              imageSrc={imageSrc}
              isSelected={fare.rideType === selected?.rideType}
              trailing={<Price {...priceConfig} cost={cost} size="sm" weight="emphasis" />}
              onPress={() => onSelect(fare)}
            />
          );
        })}
      </View>
    </Section>
  );
}
