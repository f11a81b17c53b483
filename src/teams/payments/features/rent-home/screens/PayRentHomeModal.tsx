import { useIsRental } from '@core/features/residence/use-is-rental';
import { Page } from '@kit/screen/Page';
import { PayRentTab } from '../parts/PayRentTab';

/** The rent tab over whatever the member was doing. */
export default function PayRentHomeModal() {
  return (
    <Page title={useIsRental() ? 'Rent' : 'Mortgage'} leave="close" testID="pay-rent-modal">
      <PayRentTab />
    </Page>
  );
}
