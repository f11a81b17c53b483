import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { SuccessHeader } from '../parts/confirmation';
import { OrderDetails, OrderStatus } from '../parts/OrderDetails';
import { useGetSwagOrderQuery } from '../requests';

export default function SwagCheckoutConfirmationScreen({ route }: ScreenProps<'SwagCheckoutConfirmation'>) {
  const goBack = useNavigationGoBack();
  const query = useGetSwagOrderQuery(route.params.orderId, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  return (
    <Page leave="close" footer={<Button content="Done" size="large" behavior="fill" onPress={goBack} />}>
      <QueryView query={query} errorTitle="We couldn’t load your order">
        {(order) => (
          <>
            {/* A link opens this page again, when the order may have been canceled. */}
            {order.status && order.status !== 'CONFIRMED' ? <OrderStatus order={order} /> : <SuccessHeader />}
            <OrderDetails order={order} />
          </>
        )}
      </QueryView>
    </Page>
  );
}
