import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useDebounce } from '@core/services/utilities/use-debounce';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { useState } from 'react';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { USE_ACCOUNT_NUMBERS } from '../../bill-pay-portal/texts';
import { useSearchBillersQuery } from '../requests';

const PAUSE_MS = 250;

function SelectMortgageLenderScreen() {
  const { navigateTo } = useZelkNavigation();
  const [name, setName] = useState('');
  const billers = useSearchBillersQuery(useDebounce(name.trim(), PAUSE_MS));
  return (
    <Page
      testID="select-lender"
      heading="Who’s your lender?"
      description="Choose the company you send your mortgage payments to."
    >
      <TextEntry
        type="search"
        variant="simple"
        label="Search lenders"
        placeholder="Search lenders"
        value={name}
        onChangeText={setName}
      />
      <SearchCount search={name} count={billers.currentData?.length} />
      <QueryView
        query={billers}
        errorTitle="We couldn’t load lenders"
        empty={
          <EmptyState
            icon="magnifying-glass-regular"
            title="No lenders found"
            text="Try the name on your latest mortgage statement. You can pay any other lender on its own site."
            action={{
              label: USE_ACCOUNT_NUMBERS,
              onPress: () => navigateTo('PaymentSelector', { flow: 'mortgage-vaccount' }),
            }}
          />
        }
      >
        {(found) => (
          <RowGroup>
            {found.map(({ id, name, location }) => (
              <LinkRow
                key={id}
                icon="bank-regular"
                title={name}
                note={location}
                onPress={() => navigateTo('VerifyYourLoanNumber', { billerDirectoryId: id })}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
    </Page>
  );
}

export default withBillPayHome(SelectMortgageLenderScreen);
