import { formatLandlordAddress } from '@core/features/residence/address';
import type { Landlord } from '@core/features/residence/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { LandlordSheets } from './LandlordSheets';

const EDIT = { isEditing: true };

const TITLE = 'Who gets your checks';

/** For a home outside the network. Owners pay their association by check, too. */
export function LandlordDetails({ landlord }: { landlord?: Landlord }) {
  const { navigateTo } = useZelkNavigation();
  if (!landlord?.name) {
    return (
      <>
        <RowGroup title={TITLE}>
          <LinkRow
            icon="user-plus-regular"
            title="Add your landlord or association"
            note="Tell us where to mail your checks"
            onPress={() => navigateTo('PaymentPayable')}
          />
        </RowGroup>
        <LandlordSheets />
      </>
    );
  }
  const { name, checkMemo, address } = landlord;
  return (
    <>
      <RowGroup title={TITLE}>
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
      <LandlordSheets />
    </>
  );
}
