import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import type { SwagOrder } from '@core/features/merch/types';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Divider } from '@kit/layout/Divider';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { NoOrdersFound, OrderHistoryOrderSection, OrdersError, SwagOrderHistoryLoading } from '../parts/order-history';
import { groupOrders } from '../rules';
import { useSwagAuthGuard } from '../use-store-navigation';
import { useSwagOrderHistory } from '../use-swag-order-history';

type Row = { id: string; dateLabel: string } | { id: string; order: SwagOrder };

const toRows = (orders: SwagOrder[]): Row[] =>
  groupOrders(orders).flatMap(({ dateLabel, orders: ofMonth }) => [
    { id: dateLabel, dateLabel },
    ...ofMonth.map((order) => ({ id: order.id, order })),
  ]);

function HistoryRow({ row }: { row: Row }) {
  if ('dateLabel' in row) {
    return (
      <Box pt="padding-md" pb="padding-4xl">
        <Strong.Xs weight="standard">{row.dateLabel}</Strong.Xs>
      </Box>
    );
  }
  return (
    <Box>
      <OrderHistoryOrderSection order={row.order} />
      <Box py="padding-6xl">
        <Divider />
      </Box>
    </Box>
  );
}

const OrdersRetry = ({ onRetry }: { onRetry: () => void }) => (
  <Box alignItems="center" pb="padding-4xl">
    <OrdersError />
    <RetryButton style={styles.retry} onRetry={onRetry} />
  </Box>
);

export default function SwagOrderHistoryScreen() {
  useSwagAuthGuard();
  const goBack = useNavigationGoBack();
  const { orders, isLoading, isFetchingMore, error, hasMore, fetchNextPage } = useSwagOrderHistory();

  function renderEmpty() {
    if (isLoading) return <SwagOrderHistoryLoading />;
    return error ? <OrdersRetry onRetry={fetchNextPage} /> : <NoOrdersFound />;
  }

  function renderFooter() {
    if (orders.length === 0) return null;
    if (isFetchingMore) return <ActivityIndicator aria-label="Loading more orders" />;
    return error ? <OrdersRetry onRetry={fetchNextPage} /> : null;
  }

  return (
    <ThemeProvider>
      <ZelkSystemBars />
      <BrandUpdateContainer screenName="SwagOrderHistory">
        <PageFrame title="Order history" onLeave={goBack}>
          <PageList
            data={toRows(orders)}
            keyExtractor={({ id }) => id}
            getItemType={(row) => ('order' in row ? 'order' : 'month')}
            renderItem={({ item }) => <HistoryRow row={item} />}
            ItemSeparatorComponent={null}
            ListEmptyComponent={renderEmpty()}
            ListFooterComponent={renderFooter()}
            onEndReached={() => {
              if (hasMore && !error) fetchNextPage();
            }}
            onEndReachedThreshold={0.5}
          />
        </PageFrame>
      </BrandUpdateContainer>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ retry: { alignSelf: 'center' } });
