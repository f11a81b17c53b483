import type { LyftFareEstimate } from '@core/features/rides/types';

interface Ride {
  origin?: { address?: string } | null;
  destination?: object | null;
  fares: { isError: boolean; data: { fareEstimates: readonly LyftFareEstimate[] } };
  fareEstimate?: LyftFareEstimate | null;
  needsCard: boolean;
}

/** Why no car can be called yet. */
export function findRideProblem({ origin, destination, fares, fareEstimate, needsCard }: Ride): string | undefined {
  if (!origin) return 'Choose where we pick you up';
  // A restaurant is a pickup that nobody types.
  if (!origin.address) return 'A valid pickup address is required';
  if (!destination) return 'Choose where you’re going';
  if (fares.isError) return 'We couldn’t find a car. Please try again.';
  if (!fareEstimate) return fares.data.fareEstimates.length > 0 ? 'Choose a car' : 'There’s no car for this ride yet';
  return needsCard ? 'Add a card' : undefined;
}
