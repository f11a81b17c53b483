import type { LyftFareEstimate, LyftRideTypeEnum } from '@core/features/rides/types';
import { useState } from 'react';

/**
 * The car that a ride would use as its prices are asked for again: the picked one, else the first that was offered. One
 * that is gone isn't replaced by another, so that nobody books a car they didn't choose.
 */
export function useChosenFare(fareEstimates: readonly LyftFareEstimate[], picked?: LyftRideTypeEnum) {
  const [offered, setOffered] = useState<LyftRideTypeEnum>();
  const first = fareEstimates[0]?.rideType;
  // Each trip has a list of its own, and there is none while its prices load.
  if (offered ? !first : first) setOffered(first);
  const wanted = picked ?? offered ?? first;
  return fareEstimates.find(({ rideType }) => rideType === wanted);
}
