import { selectRentReportingRecords } from '@core/features/rent-reporting/state';
import type { RentReportingRecord } from '@core/features/rent-reporting/types';
import { useShallowEqualSelector } from '@core/features/store/hooks';
import { Radio } from '@kit/controls/selection/Radio';
import { Icon } from '@kit/icons/Icon';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup, Rows } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { View } from 'react-native';
import { RentReportingPaymentItem } from '../parts/RentReportingPaymentItem';
import { WithEnrollment } from '../parts/WithEnrollment';
import { useFetchRentReportingHistoryQuery } from '../requests';
import { formatLeaseAddress, formatLeaseTerm } from '../rules';

function History({ opensWith }: { opensWith: RentReportingRecord }) {
  const records = useShallowEqualSelector(selectRentReportingRecords);
  const { ref, open, close } = useZelkSheet();
  const [chosenId, setChosenId] = useState(opensWith.id);
  const chosen = records.find(({ id }) => id === chosenId) ?? opensWith;
  // Keyed by the enrollment, so another lease's payments or its late response never show under this address.
  const query = useFetchRentReportingHistoryQuery(chosen.id, { refetchOnMountOrArgChange: true, refetchOnFocus: true });

  function choose(id: string) {
    setChosenId(id);
    close();
  }

  return (
    <>
      <RowGroup>
        <ItemRow
          mask
          title={formatLeaseAddress(chosen)}
          note={formatLeaseTerm(chosen)}
          trailing={<Icon token="caret-down-regular" size="content-xs-h" color={SECONDARY_COLOR} />}
          onPress={open}
        />
      </RowGroup>
      <QueryView
        query={query}
        errorTitle="We couldn’t load your reporting history"
        isEmpty={({ history }) => !history?.length}
        empty={
          <EmptyState icon="receipt-regular" title="No payments yet" text="Your rent payments will show up here." />
        }
      >
        {({ history = [] }) => (
          <RowGroup title="Payments">
            {history.map((entry) => (
              <RentReportingPaymentItem key={entry.dueOn} entry={entry} />
            ))}
          </RowGroup>
        )}
      </QueryView>
      <SheetPartial ref={ref} accessibilityLabel="Choose a lease">
        <Heading.Md>Choose a lease</Heading.Md>
        <View role="radiogroup" aria-label="Lease">
          <Rows>
            {records.map((record) => (
              <ItemRow
                mask
                key={record.id}
                title={formatLeaseAddress(record)}
                note={formatLeaseTerm(record)}
                trailing={<Radio isSelected={record.id === chosen.id} />}
                onPress={() => choose(record.id)}
              />
            ))}
          </Rows>
        </View>
      </SheetPartial>
    </>
  );
}

export default function RentReportingHistoryScreen() {
  return (
    <Page title="Reporting history">
      <WithEnrollment>{(record) => <History opensWith={record} />}</WithEnrollment>
    </Page>
  );
}
