import type { ScreenProps } from '@core/services/navigation/route-params';
import { PageFrame } from '@kit/screen/Page';
import { TransactionList } from '../parts/TransactionList';

export default function CardTransactionsScreen({ route }: ScreenProps<'CardTransactionsScreen'>) {
  return (
    <PageFrame title="Transactions" testID="card-transactions">
      <TransactionList cardId={route.params.cardId} />
    </PageFrame>
  );
}
