import { useMyHomeHeader } from '@app/shared/home/use-my-home-header';
import { useIsRental } from '@core/features/residence/use-is-rental';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { PayRentTab } from '../parts/PayRentTab';

/** The rent tab over whatever the member was doing. As there, the home that is paid for stands at the top. */
export default function PayRentHomeModal() {
  const { caption, title, openSwitcher } = useMyHomeHeader();
  return (
    <Page title={useIsRental() ? 'Rent' : 'Mortgage'} leave="close" testID="pay-rent-modal">
      {title && (
        <RowGroup>
          <LinkRow icon="house-regular" title={title} note={caption} onPress={openSwitcher} />
        </RowGroup>
      )}
      <PayRentTab />
    </Page>
  );
}
