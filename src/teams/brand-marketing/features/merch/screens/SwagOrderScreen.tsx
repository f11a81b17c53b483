import { HelpRow } from '@app/shared/links/HelpRow';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { OrderDetails, OrderStatus } from '../parts/OrderDetails';
import { useGetSwagOrderQuery } from '../requests';

export default function SwagOrderScreen({ route }: ScreenProps<'SwagOrder'>) {
  const query = useGetSwagOrderQuery(route.params.orderId, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  return (
    <Page title="Order" onRefresh={query.refetch}>
      <QueryView query={query} errorTitle="We couldn’t load your order">
        {(order) => (
          <>
            <OrderStatus order={order} />
            <OrderDetails order={order} />
            <HelpRow subject="order" />
          </>
        )}
      </QueryView>
    </Page>
  );
}
