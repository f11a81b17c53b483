import type { CheckRide } from '@core/features/rides/check-ride';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { isValidLocation } from '@core/features/rides/places';
import type { LyftRideTypeEnum, RidePlace } from '@core/features/rides/types';
import { useState } from 'react';

interface RideChoice {
  origin?: RidePlace;
  destination?: RidePlace;
  /** Null for a ride now. Nothing: the usual time of the offer. */
  pickupTimeMs?: number | null;
  /** Nothing: the first car on the list. */
  rideType?: LyftRideTypeEnum;
}

interface Options {
  isOpen: boolean;
  /** The ride to change. */
  ride?: CheckRide;
  places?: CarServiceConfig['defaultFormValues'];
  getDefaultPickupTime: () => number | null | undefined;
}

/** The service may not tell the places of a ride that was found again. */
export const knownPlace = (place?: RidePlace) => (isValidLocation(place) ? place : undefined);

function toChoice({ rideDetails }: CheckRide, places: Options['places']): RideChoice {
  const { origin, destination, rideType, pickupTimeMs = null } = rideDetails;
  return { origin: knownPlace(origin) ?? places?.origin, destination: knownPlace(destination), rideType, pickupTimeMs };
}

/** What a diner has chosen of a ride. It stays while the check is on screen. */
export function useRideChoice({ isOpen, ride, places, getDefaultPickupTime }: Options) {
  const [initial] = useState<RideChoice>(() => (ride ? toChoice(ride, places) : { ...places }));
  const [choice, setChoice] = useState(initial);
  // As of when the form opens: a time from when the check opened may have passed.
  const [opening, setOpening] = useState<{ isOpen: boolean; pickupTimeMs?: number | null }>({ isOpen: false });
  if (isOpen !== opening.isOpen) {
    setOpening({ isOpen, pickupTimeMs: isOpen ? getDefaultPickupTime() : opening.pickupTimeMs });
  }
  const { pickupTimeMs = opening.pickupTimeMs } = choice;
  return {
    choice: { ...choice, pickupTimeMs },
    isUntouched: choice === initial,
    change: (part: RideChoice) => setChoice((now) => ({ ...now, ...part })),
  };
}
