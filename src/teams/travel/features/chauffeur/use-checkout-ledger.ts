import { computeCheckoutLedger } from '@travel/blacklane/ledger';
import type { BlacklaneCheckoutData, BlacklaneCheckoutState, BlacklaneVatLookup } from '@travel/blacklane/types';
import { useTravelPointsEarned } from '../helicopter/use-travel-points-earned';
import { useTravelCreditsContext } from '../travel-checkout/TravelCreditsProvider';
import type { useTravelPayment } from '../travel-checkout/use-travel-payment';

interface Checkout {
  data: Pick<BlacklaneCheckoutData, 'vehicleOptions'>;
  state: Pick<BlacklaneCheckoutState, 'selectedVehicleId'>;
  vatLookup: BlacklaneVatLookup;
  payment: Pick<ReturnType<typeof useTravelPayment>, 'points' | 'pointsValue'>;
}

/** What the chosen car costs after the credits and points that are switched on, and what it earns. */
export function useCheckoutLedger({ data, state, vatLookup, payment }: Checkout) {
  const { totalEnabledCredits } = useTravelCreditsContext();
  const ledger = computeCheckoutLedger({
    vehicleOptions: data.vehicleOptions,
    selectedVehicleId: state.selectedVehicleId,
    vatLookup,
    totalEnabledCredits,
    enabledPoints: payment.points,
    enabledPointsInDollars: payment.pointsValue,
  });
  const { additionalPointsEarned } = useTravelPointsEarned({
    useCase: 'BLACKLANE',
    // The estimate is made from US dollars.
    cashChargedDollars: ledger.currency === 'USD' ? ledger.total : 0,
    zelkCashApplied: ledger.zelkCashApplied,
    pointsValueApplied: ledger.pointsValueApplied,
  });
  return { ledger, estimatedPoints: additionalPointsEarned };
}
