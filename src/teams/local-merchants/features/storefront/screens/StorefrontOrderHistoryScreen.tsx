import { getDateString } from '@core/features/member-day/rules';
import type { StorefrontOrderRecord } from '@core/features/storefront/types';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Image } from '@kit/images/Image';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading, Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useOrderStatusPolling } from '../polling';
import { useGetOrdersQuery } from '../requests';
import { describeOrderItems, getCostTextForOrderListItem } from '../rules';
import { getOrderStatusTexts, storefrontStrings } from '../texts';

const GROCERY = { context: 'grocery' } as const;

export const StorefrontPastOrderHeadline = () => (
  <Box pb="padding-3xl">
    <Heading.Md>{storefrontStrings.YOUR_ORDER_HISTORY}</Heading.Md>
  </Box>
);

export const NoPastOrdersFound = () => (
  <View style={styles.empty}>
    <Label.Md>{storefrontStrings.NO_PAST_ORDERS_FOUND}</Label.Md>
  </View>
);

function OrderRow({ order }: { order: StorefrontOrderRecord }) {
  const { navigateTo } = useZelkNavigation();
  const { id, items, placedAt, status } = order;
  const state = getOrderStatusTexts(status).progressText;
  return (
    <LinkRow
      leading={<Image source={items?.[0]?.imageUrl} width={48} height={48} skeletonBorderRadius={10} />}
      title={describeOrderItems(items)}
      note={
        <View>
          <Secondary.Xs>{[placedAt && getDateString(placedAt), state].filter(Boolean).join(' · ')}</Secondary.Xs>
          <Secondary.Xs tabular>{getCostTextForOrderListItem(order)}</Secondary.Xs>
        </View>
      }
      onPress={() => navigateTo('StorefrontOrder', { orderId: id })}
    />
  );
}

export default function StorefrontOrderHistoryScreen() {
  const goBack = useNavigationGoBack();
  const query = useGetOrdersQuery();
  // Keeps the newest one's status up to date.
  useOrderStatusPolling();
  return (
    <ThemeProvider colorOptions={GROCERY}>
      <PageFrame title="Delivery" onLeave={goBack}>
        <PageList
          data={query.currentData?.orders ?? []}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <OrderRow order={item} />}
          ListHeaderComponent={<StorefrontPastOrderHeadline />}
          ListEmptyComponent={
            <QueryView
              query={query}
              isEmpty={({ orders }) => orders.length === 0}
              errorTitle="We couldn’t load your orders"
              empty={<NoPastOrdersFound />}
            />
          }
          onRefresh={query.refetch}
        />
      </PageFrame>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  empty: { minHeight: 240, alignItems: 'center', justifyContent: 'center' },
});
