import type { CheckRide } from '@core/features/rides/check-ride';
import type { Cents } from '@core/services/format/money';

/** The check that a ride is offered with. */
export interface DiningContext {
  merchantId: string;
  /** Of the restaurant's point of sale. The car comes once this order's diner has paid. */
  orderId?: string;
  orderAmountCents?: Cents;
}

/** What either ride block of a check gets. */
export interface CheckRideProps {
  /** Without a sign-in. */
  isGuest?: boolean;
  /** The ride that was added to this check. */
  ride?: CheckRide;
  onRideAdded: (ride: CheckRide) => void;
  onRideRemoved: () => void;
}
