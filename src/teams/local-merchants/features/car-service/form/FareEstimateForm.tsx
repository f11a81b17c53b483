/*
 * Shows the cars for a trip in one of three states: a loader, a disabled card with a retry button
 * when the list is empty, or the list to choose from. The caller holds the choice, which comes in
 * as `selected` and goes out through `onSelect`.
 */
import type { FareEstimatesResult } from '@core/features/rides/fares';
import { formatTimeFromSeconds } from '@core/features/rides/pickup-times';
import type { LyftFareEstimate } from '@core/features/rides/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ErrorText } from '@kit/screen/ErrorText';
import { Heading } from '@kit/typography/families';
import { View } from 'react-native';
import { FareEstimateCard, FareEstimateFormLoader } from '../parts/FareEstimateCard';
import { CAR_GONE, SelectFareEstimate } from '../parts/fare-options';
import { Section } from '../parts/Section';

/**
 * The wait for the car wins over the length of the trip. A pickup estimate of 0 counts as missing:
 * with 0 and 900 trip seconds, the text is the formatted 900 seconds and "on the road". Without
 * either there is no text.
 */
function describeTime({ pickupEtaSeconds, tripSeconds }: LyftFareEstimate, arrival: string): string | undefined {
  if (pickupEtaSeconds) return `${formatTimeFromSeconds(pickupEtaSeconds)} ${arrival}`;
  return tripSeconds ? `${formatTimeFromSeconds(tripSeconds)} on the road` : undefined;
}

interface Props {
  fares: FareEstimatesResult<LyftFareEstimate>;
  /**
   * Only its `rideType` marks a car in the list, so a fare with a new price still matches. Without
   * a selection, the `CAR_GONE` text stands above the list.
   */
  selected?: LyftFareEstimate | null;
  /** What follows the minutes until the car is there. */
  arrival?: string;
  onSelect: (fare: LyftFareEstimate) => void;
}

/** The cars for a trip, with the restaurant's share taken off their prices. */
export function FareEstimateForm({ fares, selected, arrival = 'away', onSelect }: Props) {
  // Loading has to be checked before the empty list, or it would read as no cars. A failed request
  // that still has cars in `data` shows them, because `isError` matters only for an empty list.
  const { fareEstimates } = fares.data;
  if (fares.isLoading) return <FareEstimateFormLoader />;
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
          <RetryButton color="secondary" size="small" onRetry={fares.refetch} />
        </View>
      </Section>
    );
  }

  return (
    <Section gap="between-md">
      <Heading.Xs>Choose your car</Heading.Xs>
      {!selected && <ErrorText>{`${CAR_GONE}.`}</ErrorText>}
      <SelectFareEstimate
        fareEstimates={fareEstimates}
        selected={selected?.rideType}
        describe={(fare, { subtitle }) => ({ subtitle, description: describeTime(fare, arrival) })}
        onSelect={onSelect}
      />
    </Section>
  );
}
