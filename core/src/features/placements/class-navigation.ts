import { FitnessClassStateV2 } from '@core/features/fitness/enums';
import { isBarrys, isSoulCycle, resolveFitnessClassForStudioSlotPress } from '@core/features/fitness/rules';
import type { FitnessClassItem, FitnessStudioSlotPressInput } from '@core/features/fitness/types';
import { EquinoxSignUpStateContext } from '@core/features/gym/sign-up-state';
import { openLink } from '@core/services/links/open-link';
import { navigate } from '@core/services/navigation/navigation-ref';
import { useContext } from 'react';
import { EQUINOX_BRAND } from './row-actions/class-actions';
import type { PlxOffer } from './types';

// TODO(fitness): these screens are reserved names; check the parameters against them and move this to that feature.
const fitnessNavigation = {
  goToFitnessCheckout: ({ brand, zelkClassId }: FitnessClassItem) =>
    navigate('FitnessCheckout', { brand, zelkClassId }),
  goToSeatSelection: (item: FitnessClassItem, { bookingStatus }: { bookingStatus: FitnessClassStateV2 }) =>
    navigate('ChangeFitnessSeat', {
      zelkClassId: item.zelkClassId,
      brand: item.brand,
      availability: {
        canBook: item.canBook ?? true,
        availableSpots: item.availableSpots ?? 0,
        velloraClass: item.isVelloraClass ?? false,
        availableVelloraSpots: item.availableVelloraSpots ?? 0,
      },
      bookingStatus,
    }),
};

export const useFitnessNavigation = () => fitnessNavigation;

/** Leads to a class's next booking step. Without a known state, a member-day class is booked as one. */
export function useFitnessClassNavigation() {
  const gym = useContext(EquinoxSignUpStateContext);
  const { goToFitnessCheckout, goToSeatSelection } = useFitnessNavigation();

  function bookClass(item: FitnessClassItem, knownStatus?: FitnessClassStateV2) {
    const { brand, classInstanceDeeplink } = item;
    if (brand === EQUINOX_BRAND) {
      if (!gym?.isLinked) return gym?.openSignUpSheet?.();
      return classInstanceDeeplink ? void openLink(classInstanceDeeplink) : undefined;
    }
    const bookingStatus =
      knownStatus ?? FitnessClassStateV2[item.isVelloraClass ? 'VELLORA_SEAT_BOOKABLE' : 'REGULAR_SEAT_BOOKABLE'];
    if (bookingStatus === FitnessClassStateV2.BOOKED) return navigate('FitnessBookings');
    const picksSeat =
      bookingStatus === FitnessClassStateV2.VELLORA_SEAT_BOOKABLE || isBarrys(brand) || isSoulCycle(brand);
    return picksSeat ? goToSeatSelection(item, { bookingStatus }) : goToFitnessCheckout(item);
  }

  return { bookClass, canBookGymClasses: Boolean(gym) };
}

/** `onFallback` takes a press that no class stands behind. */
export function useFitnessStudioSlotPress(offer: PlxOffer, onFallback: () => void) {
  const { bookClass } = useFitnessClassNavigation();
  return (slot: FitnessStudioSlotPressInput) => {
    const item = resolveFitnessClassForStudioSlotPress(offer, slot);
    if (item) bookClass(item);
    else onFallback();
  };
}
