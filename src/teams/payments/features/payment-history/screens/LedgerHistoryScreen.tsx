import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import { SummaryList } from '@app/teams/payments/parts/SummaryList';
import type { LedgerHistoryEntry } from '@core/features/payment/types';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ownValue } from '@core/services/utilities/own-value';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { AmountRow } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { ListHeading } from '../parts/PaymentList';
import { useGetLedgerHistoryQuery } from '../requests';
import { DAY_PATTERN, formatEntryDate, hasLedger, withMonths } from '../rules';

const KINDS = {
  CHARGE: { label: 'Charge', icon: 'invoice-regular' },
  CREDIT: { label: 'Credit', icon: 'gift-regular' },
  PAYMENT: { label: 'Payment', icon: 'check-circle-regular' },
} as const;

const OTHER_KIND = { label: 'Entry', icon: 'list-bullets-regular' } as const;

const kindOf = ({ type }: LedgerHistoryEntry) => ownValue(KINDS, type) ?? OTHER_KIND;
const amountOf = ({ type, amount }: LedgerHistoryEntry) =>
  type === 'PAYMENT' || type === 'CREDIT' ? formatDeduction(amount) : toCurrencyString(amount);

function LedgerHistoryDetailSheet({
  sheet: { ref, close },
  entry,
}: {
  sheet: SheetController;
  entry?: LedgerHistoryEntry;
}) {
  return (
    <SheetPartial ref={ref} accessibilityLabel="Ledger entry">
      {entry && (
        <Box gap="between-lg">
          <Heading.Md>{entry.description}</Heading.Md>
          <SummaryList
            size="small"
            items={[
              { label: 'Amount', value: toCurrencyString(entry.amount) },
              { label: 'Type', value: kindOf(entry).label },
              { label: 'Date', value: formatEntryDate(entry, DAY_PATTERN) },
            ]}
          />
          <Button content="Done" size="large" behavior="fill" color="secondary" onPress={close} />
        </Box>
      )}
    </SheetPartial>
  );
}

/** A link may be about another of the member's homes. */
function NoLedger({ hasHome }: { hasHome: boolean }) {
  const { navigateTo } = useZelkNavigation();
  return (
    <EmptyState
      icon="house-regular"
      title={hasHome ? 'This home has no ledger' : 'Choose your home first'}
      text="Properties in the Zelk network show your charges and payments here."
      action={{ label: 'Choose or add a home', onPress: () => navigateTo('UnitSelectorModal') }}
    />
  );
}

/** The property's own record of the lease account. */
export default function LedgerHistoryScreen() {
  const query = useGetLedgerHistoryQuery(undefined, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  const { home, status } = useLoadedHome(hasLedger);
  const sheet = useZelkSheet();
  const [selected, setSelected] = useState<LedgerHistoryEntry>();

  const renderItem = ({ item }: { item: string | LedgerHistoryEntry }) =>
    typeof item === 'string' ? (
      <ListHeading>{item}</ListHeading>
    ) : (
      <AmountRow
        icon={kindOf(item).icon}
        title={item.description}
        note={formatEntryDate(item, 'MMM D')}
        amount={amountOf(item)}
        amountNote={kindOf(item).label}
        onPress={() => {
          setSelected(item);
          sheet.open();
        }}
      />
    );

  return (
    <PageFrame testID="ledger-history" title="Resident ledger">
      <PageList
        data={withMonths(query.currentData ?? [])}
        renderItem={renderItem}
        keyExtractor={(_, index) => String(index)}
        getItemType={(item) => typeof item}
        onRefresh={query.refetch}
        ListEmptyComponent={
          status === 'loaded' && !hasLedger(home) ? (
            <NoLedger hasHome={home !== undefined} />
          ) : (
            <QueryView
              query={query}
              errorTitle="We couldn’t load your ledger"
              loading={<LoadingRows count={6} />}
              empty={
                <EmptyState
                  icon="list-bullets-regular"
                  title="Nothing on your ledger yet"
                  text="Charges and payments on your lease will show up here."
                />
              }
            />
          )
        }
      />
      <LedgerHistoryDetailSheet sheet={sheet} entry={selected} />
    </PageFrame>
  );
}
