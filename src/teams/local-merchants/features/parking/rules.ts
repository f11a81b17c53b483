import type { Point } from '@core/features/location/distance';
import type { LicensePlate, ParkingAccount } from './types';

type MaybePoint = { [Field in keyof Point]?: number | null } | null;

const isKnown = (point?: MaybePoint): point is Point => point?.latitude != null && point.longitude != null;

/** Where parking is searched. Null when neither point is complete. */
export function getActiveCoordinates(current?: MaybePoint, fallback?: MaybePoint): Point | null {
  if (isKnown(current)) return current;
  return isKnown(fallback) ? fallback : null;
}

/** As the operator's cameras read it: "abc-1234" is "ABC1234". */
export const normalizePlateNumber = (typed: string) => typed.replace(/[\s\-·.]/g, '').toUpperCase();

export const formatPlate = ({ state, plateNumber }: LicensePlate) => `${state} ${plateNumber}`;

/** The account with a car that was just registered. The first one opens it. */
export function withCar(account: ParkingAccount | null, car: LicensePlate): ParkingAccount {
  const others = account?.licensePlates.filter((plate) => formatPlate(plate) !== formatPlate(car)) ?? [];
  return { provider: 'METROPOLIS', ...account, licensePlates: [...others, car] };
}
