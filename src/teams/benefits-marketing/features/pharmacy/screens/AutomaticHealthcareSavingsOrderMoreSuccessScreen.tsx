import { displayMethod } from '@app/shared/wallet/method-display';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { splitLocation } from '../../reimbursements/rules';
import { FinishBenefitsButtonContainer } from '../parts/FinishBenefitsButtonContainer';
import { PurchasesList } from '../parts/order-items';
import { useGetPharmacyOrderQuery } from '../requests';

export default function AutomaticHealthcareSavingsOrderMoreSuccessScreen({
  route,
}: ScreenProps<'AutomaticHealthcareSavingsOrderMoreSuccess'>) {
  const { navigateTo } = useZelkNavigation();
  const { allCreditCards } = useWallet();
  const query = useGetPharmacyOrderQuery({ orderId: route.params.orderId });
  const order = query.currentData;
  if (!order) {
    return (
      <Page title="Your order" leave="close">
        <QueryView
          query={query}
          errorTitle="We couldn’t load your order"
          isEmpty={(found) => found === null}
          empty={
            <EmptyState
              icon="receipt-regular"
              title="We couldn’t find this order"
              action={{
                label: 'See your purchases',
                onPress: () => navigateTo('AutomaticHealthcareSavingsReimbursements'),
              }}
            />
          }
        />
      </Page>
    );
  }
  const card = allCreditCards.find(({ id }) => id === order.creditCardId);
  const { store, address } = splitLocation(order.location);
  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      <ResultPage
        testID="order-result"
        status="success"
        title="Order placed"
        amount={formatCents(order.totalCents)}
        text={`Pick it up at ${[store, address].filter(Boolean).join(', ')}.`}
        onDone={() => navigateTo('NeighborhoodHome')}
        footer={<FinishBenefitsButtonContainer />}
      >
        <Card>
          <PurchasesList
            reorderItems={order.items.map(({ amountCents, ...item }) => ({ ...item, priceCents: amountCents }))}
          />
        </Card>
        <Card>
          {card && <ValueLine mask label="Paid with" value={displayMethod(card).title} />}
          <ValueLine label="Points earned" value={formatNumber(order.points)} />
        </Card>
      </ResultPage>
    </ThemeProvider>
  );
}
