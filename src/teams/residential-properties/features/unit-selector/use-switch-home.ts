import useAutopay from '@app/shared/home/use-autopay';
import { useLeaseManagementData, useLeaseSelection } from '@core/features/lease-management/hooks';
import { setRenewalSelectedLeaseId, setRenewalSelectedOption } from '@core/features/leases/state';
import { setSelectedMortgageUnit } from '@core/features/mortgage/state';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useAppDispatch } from '@core/features/store/hooks';
import { connectToUnitV2 } from '@core/features/unit-connection/actions';
import { isMaskedUnit } from '@core/features/unit-connection/rules';
import { selectUserUnits } from '@core/features/unit-connection/state';
import type { SwitcherUnit, UserUnit } from '@core/features/unit-connection/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { navigate } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showAlert } from '@platform/alert';
import { useRef, useState } from 'react';
import { useSelector } from 'react-redux';

export const OTHER_ADDRESS = 'other';

/** Lets the sheet finish closing. */
const ADDRESS_LOOKUP_DELAY_MS = 500;

const matches = (entry: UserUnit, selectedId: string, residentId?: string) =>
  isMaskedUnit(entry)
    ? entry.unitUuid === selectedId
    : entry.uuid === selectedId && (entry.isMortgage === true || entry.residentId === residentId);

/** What picking an entry of the unit selector does. */
export function useSwitchHome(closeSheet?: () => void) {
  const close = () => closeSheet?.();
  const dispatch = useAppDispatch();
  const { moveOnTo } = useZelkNavigation();
  const userUnits = useSelector(selectUserUnits);
  const { getAutopayConfiguration } = useAutopay();
  const { allLeases } = useLeaseManagementData();
  const { handleOverrideVariant, handleSetSelection } = useLeaseSelection();
  const [switchingTo, setSwitchingTo] = useState<string>();
  // A ref, because a second press can arrive before the rows have rendered as busy.
  const isSwitching = useRef(false);

  function selectLeaseOf({ leaseId }: SwitcherUnit) {
    const entry = allLeases.find(({ lease }) => lease.leaseId === leaseId);
    if (!entry) return;
    const offer = entry.type === 'lease-renewal' ? entry.offer : undefined;
    dispatch(setRenewalSelectedOption(offer?.leaseRenewalOptions[0]));
    dispatch(setRenewalSelectedLeaseId(offer?.leaseId));
    handleOverrideVariant(entry.type);
    handleSetSelection({ leaseId: entry.lease.leaseId, type: entry.type });
  }

  async function switchTo(unit: SwitcherUnit) {
    const { uuid: unitUuid, isMortgage, inNetworkUnit } = unit;
    if (isMortgage) dispatch(setSelectedMortgageUnit(unit));
    const residentId = isMortgage ? undefined : unit.residentId;
    isSwitching.current = true;
    setSwitchingTo(unitUuid);
    const result = await dispatch(
      connectToUnitV2({
        unitUuid,
        isOON: !inNetworkUnit,
        isMortgage,
        residentId,
        waitForRefresh: false,
        blockUi: false,
      }),
    );
    isSwitching.current = false;
    setSwitchingTo(undefined);
    if (connectToUnitV2.rejected.match(result)) {
      const text = 'We could not switch to this home right now. Please try again in a moment.';
      showAlert('Unable to switch home', getErrorMessage(result.payload, text));
      return;
    }
    void getAutopayConfiguration();
    selectLeaseOf(unit);
    if (!closeSheet) moveOnTo('RentHome', { deepLinkTabId: TabIds.PAY_RENT });
  }

  async function handleConfirm(selectedId: string, residentId?: string) {
    if (isSwitching.current) return;
    if (selectedId === OTHER_ADDRESS) {
      close();
      setTimeout(() => navigate('AddressLookup', {}), closeSheet ? ADDRESS_LOOKUP_DELAY_MS : 0);
      return;
    }
    const entry = userUnits.find((unit) => matches(unit, selectedId, residentId));
    if (entry && !isMaskedUnit(entry)) await switchTo(entry);
    close();
    if (entry && isMaskedUnit(entry)) {
      navigate('UnitOtpContacts', { unitUuid: entry.unitUuid, maskedUnitContactData: entry.maskedUnitContactData });
    }
  }

  return { handleConfirm, switchingTo, close };
}
