import { getBlacklaneInitialValues } from '@core/features/rides/form-rules';
import type {
  BlacklaneFareEstimate,
  DiscountedCost,
  LyftFareEstimate,
  PassengerDetails,
  RidePlace,
} from '@core/features/rides/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { type Cents, ZERO_CENTS } from '@core/services/format/money';
import type { CardCharge } from '../payment/rules';

/** The fields of a member's ride form, whichever partner drives. */
export interface MemberRideFormValues {
  /** The fare after the merchant's discount. */
  cost: DiscountedCost | null;
  passenger: PassengerDetails;
  origin: RidePlace | null;
  destination: RidePlace | null;
  /** Of an airport transfer. */
  flightDetails: { flightNumber: string };
  fareEstimate: LyftFareEstimate | BlacklaneFareEstimate | null;
  selectedCard: WalletCreditCard | null;
  card: CardCharge | Record<string, never>;
  /** `isSettled`: false while the member still changes the amount. */
  points: { points: number; amountCents: Cents; isSettled: boolean };
  zelkCash: { amountCents: Cents };
  /** Null for a ride now. */
  pickupTimeMs: number | null;
}

export const INITIAL_VALUES: MemberRideFormValues = {
  ...getBlacklaneInitialValues([
    'cost',
    'passenger',
    'origin',
    'destination',
    'fareEstimate',
    'selectedCard',
    'pickupTimeMs',
  ]),
  flightDetails: { flightNumber: '' },
  card: {},
  points: { points: 0, amountCents: ZERO_CENTS, isSettled: true },
  zelkCash: { amountCents: ZERO_CENTS },
};
