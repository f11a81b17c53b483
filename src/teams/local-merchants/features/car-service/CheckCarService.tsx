import type { CheckRideProps, DiningContext } from './types';

export function CheckCarService(_: CheckRideProps & { diningContext: DiningContext }) {
  return null;
}
