import { HelpRow } from '@app/shared/links/HelpRow';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { formatDate } from '@core/services/time/date-pattern';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { OrderDetails } from '../parts/OrderDetails';
import { useGetSwagOrderQuery } from '../requests';
import { getOrderStatusLabel } from '../rules';

export default function SwagOrderScreen({ route }: ScreenProps<'SwagOrder'>) {
  const query = useGetSwagOrderQuery(route.params.orderId, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  return (
    <Page title="Order" onRefresh={query.refetch}>
      <QueryView query={query} errorTitle="We couldn’t load your order">
        {(order) => (
          <>
            <Box gap="between-2xs">
              <Heading.Lg>{getOrderStatusLabel(order) || 'Your order'}</Heading.Lg>
              {order.placedAt && (
                <Secondary.Md>Ordered {formatDate(new Date(order.placedAt), 'MMMM D, YYYY')}</Secondary.Md>
              )}
            </Box>
            <OrderDetails order={order} />
            <HelpRow subject="order" />
          </>
        )}
      </QueryView>
    </Page>
  );
}
