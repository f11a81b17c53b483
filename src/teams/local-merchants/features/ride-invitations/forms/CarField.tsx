import { useOffer } from '@app/teams/local-merchants/features/car-service/context/offer';
import { FareEstimateForm as LyftFareEstimateForm } from '@app/teams/local-merchants/features/car-service/form/FareEstimateForm';
import {
  FareEstimateCard,
  FareEstimateFormLoader,
} from '@app/teams/local-merchants/features/car-service/parts/FareEstimateCard';
import { CAR_GONE } from '@app/teams/local-merchants/features/car-service/parts/fare-options';
import { Price } from '@app/teams/local-merchants/features/car-service/parts/Price';
import type { FareEstimatesResult } from '@core/features/rides/fares';
import { RideShareOfferFormActions } from '@core/features/rides/offers';
import { BlacklaneBusinessClassImage, getBlacklaneVehicleDetails } from '@core/features/rides/ride-types';
import type { BlacklaneFareEstimate, DiscountedCost, LyftFareEstimate } from '@core/features/rides/types';
import { getQueryError } from '@core/services/errors/readers';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ErrorText } from '@kit/screen/ErrorText';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useEffect } from 'react';
import { useController, useFormContext } from 'react-hook-form';
import { View } from 'react-native';
import type { MemberRideFormValues } from './values';

type Fare = LyftFareEstimate | BlacklaneFareEstimate;

/**
 * Keeps the chosen car and its price up to date: each answer brings new prices. The first car is chosen at first. One that
 * is gone isn't replaced by another, so that nobody books a car they didn't choose.
 */
function useChosenFare<Offered extends Fare>({ data }: FareEstimatesResult<Offered>) {
  const { setValue } = useFormContext<MemberRideFormValues>();
  const { field } = useController<MemberRideFormValues, 'fareEstimate'>({ name: 'fareEstimate' });
  const { withDiscount } = useOffer();
  const { fareEstimates } = data;
  const wanted = field.value?.rideType;
  const chosen = wanted ? fareEstimates.find(({ rideType }) => rideType === wanted) : fareEstimates[0];
  const cost = withDiscount(chosen?.priceCents) ?? null;
  useEffect(() => {
    // While other prices load there is no price, but still a choice.
    if (chosen) setValue('fareEstimate', chosen);
    setValue('cost', cost);
    // Not the token alone: one may stand for all cars of a trip.
  }, [chosen?.costToken, cost?.priceCents, cost?.compareAtPriceCents]);
  // The cars leave the page once the trip lacks an end.
  useEffect(() => () => setValue('cost', null), [setValue]);
  return { chosen, choose: field.onChange as (fare: Offered) => void };
}

export function LyftCarField({ fares }: { fares: FareEstimatesResult<LyftFareEstimate> }) {
  const { chosen, choose } = useChosenFare(fares);
  return <LyftFareEstimateForm fares={fares} selected={chosen} onSelect={choose} />;
}

const formActions = new RideShareOfferFormActions();

/** The chauffeur's cars. A shown list stays while its prices are asked for again. */
export function BlacklaneCarField({ fares }: { fares: FareEstimatesResult<BlacklaneFareEstimate> }) {
  const { chosen, choose } = useChosenFare(fares);
  const { withDiscount } = useOffer();
  const { fareEstimates } = fares.data;
  if (fares.isLoading) return <FareEstimateFormLoader />;
  if (fareEstimates.length === 0) {
    return (
      <Box gap="between-md" alignItems="flex-start">
        <View style={{ width: '100%' }}>
          <FareEstimateCard
            isDisabled
            isError
            imageSrc={BlacklaneBusinessClassImage}
            title="Business Class"
            subtitle={fares.isError ? 'Error looking for available cars' : 'Currently no cars available'}
            description={fares.isError ? getQueryError(fares.error, 'Please try again.').message : undefined}
          />
        </View>
        <RetryButton color="secondary" size="small" onRetry={fares.refetch} />
      </Box>
    );
  }

  const priced = fareEstimates.map((fare) => ({ fare, cost: withDiscount(fare.priceCents) as DiscountedCost }));
  const priceConfig = formActions.getFareEstimateConfig(priced);
  return (
    <Box gap="between-md">
      <Heading.Xs>Choose your car</Heading.Xs>
      {!chosen && <ErrorText>{`${CAR_GONE}.`}</ErrorText>}
      <View role="radiogroup" aria-label="Choose your car" style={{ gap: 8 }}>
        {priced.map(({ fare, cost }) => {
          const { title, subtitle, imageSrc, capacity, luggage } = getBlacklaneVehicleDetails(fare.rideType);
          return (
            <FareEstimateCard
              key={fare.rideType}
              title={title}
              subtitle={subtitle}
              description={`Up to ${fare.passengers ?? capacity} people and ${fare.luggage ?? luggage} bags`}
              imageSrc={imageSrc}
              isSelected={fare.rideType === chosen?.rideType}
              trailing={<Price {...priceConfig} cost={cost} size="sm" weight="emphasis" />}
              onPress={() => choose(fare)}
            />
          );
        })}
      </View>
    </Box>
  );
}
