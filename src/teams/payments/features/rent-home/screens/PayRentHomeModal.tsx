import { Page } from '@kit/screen/Page';
import { PayRentTab } from '../parts/PayRentTab';

/** The rent tab over whatever the member was doing. */
export default function PayRentHomeModal() {
  return (
    <Page title="Rent" leave="close" testID="pay-rent-modal">
      <PayRentTab />
    </Page>
  );
}
