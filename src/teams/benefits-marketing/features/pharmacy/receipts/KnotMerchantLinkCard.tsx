import { pharmacyLog } from '@core/features/pharmacy/events';
import { LoadingRows } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { selectManagedMerchants } from '../rules';
import { ClickEventName, ComponentName } from './events';
import { KnotMerchantPickerSheet } from './KnotMerchantPickerSheet';
import { LinkedAccountsList } from './LinkedAccountsList';
import { useListMerchantsQuery } from './requests';

/** The stores whose receipts the member shares, and the way to add one. */
export function KnotMerchantLinkCard() {
  // A store may end the connection at any time, and then sends no receipts until the member signs in again.
  const query = useListMerchantsQuery(undefined, { refetchOnFocus: true });
  const managed = selectManagedMerchants(query.currentData);
  const picker = useZelkSheet();

  function linkFirst() {
    pharmacyLog(ComponentName.KnotMerchantLinkCard).click(ClickEventName.LinkMerchantPressed);
    picker.open();
  }

  const invitation = (
    <Box gap="between-sm">
      <Heading.Sm>Receipts</Heading.Sm>
      <EmptyState
        icon="receipt-regular"
        title="Link your store accounts"
        text="We’ll find HSA/FSA-eligible items in your receipts, so you can get paid back."
        action={{ label: 'Link an account', onPress: linkFirst }}
      />
    </Box>
  );

  return (
    <>
      <QueryView
        query={query}
        errorTitle="We couldn’t load your linked accounts"
        loading={<LoadingRows count={1} />}
        isEmpty={() => managed.length === 0}
        empty={invitation}
      >
        {() => (
          <Card layout="dense" shadowMode="xSmallBottom">
            <LinkedAccountsList merchants={managed} onAddAccount={picker.open} />
          </Card>
        )}
      </QueryView>
      <KnotMerchantPickerSheet
        sheet={picker}
        merchants={query.currentData?.filter((merchant) => !managed.includes(merchant)) ?? []}
      />
    </>
  );
}
