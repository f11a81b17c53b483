import type { BankTransaction } from '@core/features/rent-reporting/types';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Strong } from '@kit/screen/text';
import { useState } from 'react';
import { PaymentVerificationTrackingEvents } from '../events';
import { useGetBankTransactionsQuery } from '../requests';
import { formatDay } from '../rules';
import { filterTransactions, type TransactionFilterType } from './rules';
import { useFlow } from './use-flow';

const FILTERS: TransactionFilterType[] = ['RENT', 'POSITIVE', 'NONE'];

interface ItemProps {
  transaction: BankTransaction;
  isChosen: boolean;
  onPress: () => void;
}

const TransactionItem = ({ transaction: { description, date, amount }, isChosen, onPress }: ItemProps) => (
  <ItemRow
    leading={<Checkbox isSelected={isChosen} />}
    title={description}
    note={formatDay(date)}
    trailing={<Strong.Xxs tabular>{`${amount < 0 ? '+' : ''}${toCurrencyString(Math.abs(amount))}`}</Strong.Xxs>}
    onPress={onPress}
  />
);

export function ChooseTransactions({ account, enrollmentId }: { account: WalletBankAccount; enrollmentId: string }) {
  const flow = useFlow();
  const query = useGetBankTransactionsQuery({ enrollmentId, accountId: account.id });
  const [filter, setFilter] = useState<TransactionFilterType>('POSITIVE');
  const [chosenIds, setChosenIds] = useState<string[]>([]);
  const toggle = (id: string) =>
    setChosenIds((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]));

  function submit() {
    void trackButtonClick(PaymentVerificationTrackingEvents.TRANSACTIONS_SUBMITTED, { count: chosenIds.length });
    return flow.verify(account.id, chosenIds);
  }

  return (
    <Page
      heading="Choose your rent payment"
      description="If you paid in parts, select all of them."
      onLeave={flow.back}
      footer={
        <Button
          content={chosenIds.length > 1 ? `Submit ${chosenIds.length} transactions` : 'Submit'}
          size="large"
          behavior="fill"
          isLoading={flow.submitting.isLoading}
          offReason={flow.submitting.offReason || (chosenIds.length === 0 && 'Choose a payment')}
          onPress={submit}
        />
      }
    >
      <ButtonSegmented
        choices={3}
        accessibilityLabel="Transactions to show"
        segmentContent={['Rent', 'Payments', 'All']}
        position={FILTERS.indexOf(filter)}
        onPositionChange={(position) => setFilter(FILTERS[position] ?? 'NONE')}
      />
      <SearchCount
        search={filter}
        count={query.currentData && filterTransactions(query.currentData.transactions, filter, chosenIds).length}
      />
      <QueryView
        query={query}
        errorTitle="We couldn’t load your transactions"
        isEmpty={({ transactions }) => filterTransactions(transactions, filter, chosenIds).length === 0}
        empty={
          <EmptyState icon="receipt-regular" title="No matching transactions" text="Try another filter or account." />
        }
      >
        {({ transactions }) => (
          <RowGroup>
            {filterTransactions(transactions, filter, chosenIds).map((transaction) => (
              <TransactionItem
                key={transaction.id}
                transaction={transaction}
                isChosen={chosenIds.includes(transaction.id)}
                onPress={() => toggle(transaction.id)}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
    </Page>
  );
}
