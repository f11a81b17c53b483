import { formatLandlordAddress } from '@core/features/residence/address';
import { selectLandlordForm } from '@core/features/residence/selectors';
import type { Landlord } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useSelector } from 'react-redux';
import { LandlordSheets } from './LandlordSheets';
import { updatePM } from './requests';

const EDIT = { isEditing: true };

/** Who the checks for a rental outside the network go to. */
export function LandlordDetails({ landlord }: { landlord?: Landlord }) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { propertyManagerName } = useSelector(selectLandlordForm);
  if (!landlord?.name) {
    return (
      <RowGroup title="Landlord">
        <LinkRow
          icon="user-plus-regular"
          title="Add your landlord"
          note="Tell us where to mail your rent checks"
          onPress={() => navigateTo('PaymentPayable')}
        />
      </RowGroup>
    );
  }
  const { name, checkMemo, address } = landlord;
  return (
    <>
      <RowGroup title="Landlord">
        <LinkRow
          icon="user-regular"
          title="Payable to"
          note={name}
          onPress={() => navigateTo('PaymentPayable', EDIT)}
        />
        <LinkRow
          icon="note-pencil-regular"
          title="Check memo"
          note={checkMemo || 'None'}
          mask="note"
          onPress={() => navigateTo('CheckMemo', EDIT)}
        />
        <LinkRow
          icon="mailbox-regular"
          title="Mailing address"
          note={address ? formatLandlordAddress(address) : 'None'}
          mask="note"
          onPress={() => navigateTo('AddressForm', EDIT)}
        />
      </RowGroup>
      {/* The name screen doesn't wait for its save, so a refusal lands here. */}
      <LandlordSheets onRetry={() => void dispatch(updatePM({ propertyManagerName }))} />
    </>
  );
}
