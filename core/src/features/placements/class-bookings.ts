import { useFitnessClassState } from '@core/features/fitness/class-state';
import { getFitnessClassItemFromOffer } from '@core/features/fitness/rules';
import type { PlxOffer } from './types';

/** The booking state of the offer's first class. */
export const usePlxFitnessBookingStatus = (offer: PlxOffer) =>
  useFitnessClassState(getFitnessClassItemFromOffer(offer));
