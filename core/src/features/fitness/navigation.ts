import { EquinoxSignUpStateContext } from '@core/features/gym/sign-up-state';
import { navigate, returnTo } from '@core/services/navigation/navigation-ref';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import { useContext } from 'react';
import { EQUINOX_BRAND } from './constants';
import { FitnessClassStateV2 } from './enums';
import { useGetFitnessClassBookingsV2Query } from './requests';
import { isBarrys, isSoulCycle, resolveFitnessClassForStudioSlotPress } from './rules';
import type { FitnessClassItem, FitnessOffer, FitnessStudioSlotPressInput } from './types';

interface ClassKey {
  brand: string;
  zelkClassId: string;
}

const BOOKING_STEPS = ['ChangeFitnessSeat', 'ComplimentaryAddons', 'FitnessCheckout'];

const fitnessNavigation = {
  /** `isForVellora`: the member's seat in the class is a member-day seat. */
  goToFitnessClass: ({ zelkClassId, isForVellora }: { zelkClassId: string; isForVellora?: boolean }) =>
    navigate('FitnessClassV2', { zelkClassId, isForVellora: Boolean(isForVellora) }),

  /** The screen reads the class and its free seats itself. */
  goToSeatSelection: (
    { brand, zelkClassId }: ClassKey,
    { bookingStatus, bookingId }: { bookingStatus?: FitnessClassStateV2; bookingId?: string },
  ) => navigate('ChangeFitnessSeat', { brand, zelkClassId, bookingStatus, bookingId }),

  goToComplimentaryAddons: ({ brand, zelkClassId }: ClassKey) =>
    navigate('ComplimentaryAddons', { brand, zelkClassId }),

  goToFitnessCheckout: ({ brand, zelkClassId }: ClassKey) => returnTo('FitnessCheckout', { brand, zelkClassId }),

  /**
   * Takes the place of the steps before it, so that Back leads to the class and not into a finished booking. `newSpot`:
   * where a booking was moved to.
   */
  goToBookingConfirmation: (booking: ClassKey & { bookingId?: string; newSpot?: string }) =>
    replaceScreens((name) => BOOKING_STEPS.includes(name), { name: 'FitnessBookingConfirmation', params: booking }),
};

export const useFitnessNavigation = () => fitnessNavigation;

/**
 * Leads from a class to its next booking step. A caller that may show classes of the gym partner stands within
 * `EquinoxFlowProvider`, which knows the member's membership.
 */
export function useFitnessClassNavigation() {
  const gym = useContext(EquinoxSignUpStateContext);
  const { goToFitnessClass, goToFitnessCheckout, goToSeatSelection } = useFitnessNavigation();

  function bookGymClass(item: FitnessClassItem, state?: FitnessClassStateV2) {
    if (!gym) throw new Error('Booking a class of the gym partner needs an EquinoxFlowProvider around the caller');
    if (state === FitnessClassStateV2.EQUINOX_ADD_TO_CAL) gym.addClassToCalendar(item);
    else gym.openClass(item.classInstanceDeeplink);
  }

  /** Without a known state, a member-day class is booked as one. */
  function bookClass(item: FitnessClassItem, knownState?: FitnessClassStateV2, isForVellora?: boolean) {
    if (item.brand === EQUINOX_BRAND) return bookGymClass(item, knownState);
    const bookingStatus =
      knownState ?? FitnessClassStateV2[item.isVelloraClass ? 'VELLORA_SEAT_BOOKABLE' : 'REGULAR_SEAT_BOOKABLE'];
    switch (bookingStatus) {
      case FitnessClassStateV2.BOOKED:
        return goToFitnessClass({ zelkClassId: item.zelkClassId, isForVellora });
      case FitnessClassStateV2.VELLORA_SEAT_BOOKABLE:
        return goToSeatSelection(item, { bookingStatus });
      case FitnessClassStateV2.REGULAR_SEAT_BOOKABLE:
      case FitnessClassStateV2.VELLORA_CLASS_REGULAR_SEAT_BOOKABLE: {
        const picksSeat = isBarrys(item.brand) || isSoulCycle(item.brand);
        return picksSeat ? goToSeatSelection(item, { bookingStatus }) : goToFitnessCheckout(item);
      }
      default:
        return undefined;
    }
  }

  return { bookClass };
}

/** Finds the class behind a studio's slot, with the member's booking of it. */
function useStudioSlots(offer: FitnessOffer) {
  const { data: bookings } = useGetFitnessClassBookingsV2Query({ includeSoulcycle: true });
  return (slot: FitnessStudioSlotPressInput) => {
    const item = resolveFitnessClassForStudioSlotPress(offer, slot);
    return { item, booking: item && bookings?.find(({ zelkClassId }) => zelkClassId === item.zelkClassId) };
  };
}

export const useIsStudioSlotBooked = (offer: FitnessOffer, slot: FitnessStudioSlotPressInput) =>
  useStudioSlots(offer)(slot).booking !== undefined;

/** `onFallback` takes a press that no class stands behind. A class that the member has booked opens its own page. */
export function useFitnessStudioSlotPress(offer: FitnessOffer, onFallback: () => void) {
  const { bookClass } = useFitnessClassNavigation();
  const findClass = useStudioSlots(offer);
  return (slot: FitnessStudioSlotPressInput) => {
    const { item, booking } = findClass(slot);
    if (!item) return onFallback();
    bookClass(item, booking && FitnessClassStateV2.BOOKED, booking?.isVelloraSeat);
  };
}
