import { asDollars, type DollarAmount, type Dollars, type Points, toCents } from '@core/services/format/money';
import type { BlacklaneVatLookup, BlacklaneVehicleOption } from './types';

export interface BlacklaneCheckoutLedger {
  /** The price without its taxes. */
  rideCharge: Dollars;
  taxesAndFees: Dollars;
  zelkCashApplied: Dollars;
  pointsApplied: number;
  pointsValueApplied: Dollars;
  creditsApplied: Dollars;
  /** What a card pays. */
  total: Dollars;
  currency: string;
}

interface Order {
  /** At least one. */
  vehicleOptions: readonly Pick<BlacklaneVehicleOption, 'id' | 'priceCents' | 'currency'>[];
  selectedVehicleId: string | null;
  vatLookup: BlacklaneVatLookup;
  totalEnabledCredits: DollarAmount;
  enabledPoints: Points | number;
  enabledPointsInDollars: DollarAmount;
}

/** The chosen vehicle, or the first while none is chosen. */
export const findVehicle = <Option extends { id: string }>(
  options: readonly Option[],
  selectedVehicleId: string | null,
): Option | undefined => options.find(({ id }) => id === selectedVehicleId) ?? options[0];
const toDollars = (cents: number) => asDollars(cents / 100);

/** Credits pay first. Points pay what the credits leave, and only as many of them as that takes. */
export function computeCheckoutLedger(order: Order): BlacklaneCheckoutLedger {
  const { vehicleOptions, selectedVehicleId, vatLookup, enabledPoints } = order;
  const option = findVehicle(vehicleOptions, selectedVehicleId);
  if (!option) throw new Error('There is no vehicle to price');
  const { priceCents, currency } = option;
  const taxCents = vatLookup[option.id]?.vatAmountCents ?? 0;

  // Credits and points are worth US dollars.
  const isInDollars = currency === 'USD';
  const pointsWorthCents = isInDollars ? toCents(order.enabledPointsInDollars) : 0;
  const creditCents = isInDollars ? Math.min(toCents(order.totalEnabledCredits), priceCents) : 0;
  const pointsCents = Math.max(0, Math.min(pointsWorthCents, priceCents - creditCents));
  const pointsApplied = pointsCents > 0 ? Math.round((enabledPoints * pointsCents) / pointsWorthCents) : 0;
  return {
    rideCharge: toDollars(priceCents - taxCents),
    taxesAndFees: toDollars(taxCents),
    zelkCashApplied: toDollars(creditCents),
    pointsApplied,
    pointsValueApplied: toDollars(pointsCents),
    creditsApplied: toDollars(creditCents + pointsCents),
    total: toDollars(Math.max(0, priceCents - creditCents - pointsCents)),
    currency,
  };
}
