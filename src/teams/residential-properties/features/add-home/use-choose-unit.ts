import type { BuildingUnit } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { getMaskedContactDetails } from '@core/features/unit-connection/actions';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showErrorBanner } from '@kit/toasts/banners';

/** Leads on from a unit of a partner property. `onNoContacts` is called when there is nowhere to send a code. */
export function useChooseUnit(onNoContacts?: (unit: BuildingUnit) => void) {
  const dispatch = useAppDispatch();
  const { moveOnTo, navigateTo } = useZelkNavigation();
  return async (unit: BuildingUnit) => {
    const { uuid: unitUuid, unitName, isVacant, residentId } = unit;
    if (isVacant) return navigateTo('VacantUnit', { unitName });
    if (residentId) return navigateTo('ConfirmAddress', { unitName });
    const result = await dispatch(getMaskedContactDetails(unitUuid));
    if (!getMaskedContactDetails.fulfilled.match(result)) {
      return showErrorBanner(getErrorMessage(result.payload, 'We couldn’t look up this unit. Please try again.'));
    }
    if (result.payload.length === 0 && onNoContacts) return onNoContacts(unit);
    moveOnTo('UnitOtpContacts', { unitUuid, maskedUnitContactData: result.payload });
  };
}
