import { getDateString } from '@core/features/member-day/rules';
import type { SwagOrder } from '@core/features/merch/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { Badge } from '@kit/controls/badges/Badge';
import { CopyToClipboardButton } from '@kit/controls/buttons/CopyToClipboardButton';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { LoadingState } from '@kit/screen/loading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet, View } from 'react-native';
import { formatOrderAddress, formatOrderTotal, getOrderStatusLabel, optimizeCollectionImageUrl } from '../rules';

const SHOWN_PICTURES = 4;

export function OrderNumber({ orderNumber }: Pick<SwagOrder, 'orderNumber'>) {
  return (
    <Box flexDirection="row" flexShrink={1} alignItems="center" gap="between-sm">
      <Secondary.Sm tabular style={{ flexShrink: 1 }}>
        Order {orderNumber}
      </Secondary.Sm>
      <CopyToClipboardButton
        text={orderNumber}
        accessibilityLabel={`Copy order number ${orderNumber}`}
        iconSize="content-xs"
      />
    </Box>
  );
}

export function OrderHistoryAddressRow({ line1, line2 }: { line1: string; line2: string }) {
  if (!line1 && !line2) return null;
  return (
    <Box gap="between-3xs">
      <Strong.Xxs mask numberOfLines={2}>
        {line1}
      </Strong.Xxs>
      {line2 !== '' && (
        <Secondary.Sm mask numberOfLines={2}>
          {line2}
        </Secondary.Sm>
      )}
    </Box>
  );
}

function OrderPictures({ lineItems }: Pick<SwagOrder, 'lineItems'>) {
  const hidden = lineItems.length - SHOWN_PICTURES;
  return (
    <Box flexDirection="row" gap="between-sm">
      {lineItems.slice(0, SHOWN_PICTURES).map(({ id, productImageUrl }) => (
        <Thumbnail
          key={id}
          size="xl"
          {...(productImageUrl
            ? { variant: 'image', src: optimizeCollectionImageUrl(productImageUrl) }
            : { variant: 'icon-tile', icon: 'shopping-bag-fill' })}
        />
      ))}
      {hidden > 0 && <Thumbnail size="xl" variant="text-tile" text02={`+${hidden}`} />}
    </Box>
  );
}

export function OrderHistoryOrderSection({ order }: { order: SwagOrder }) {
  const { navigateTo } = useZelkNavigation();
  const { id, orderNumber, lineItems, placedAt } = order;
  const count = lineItems.reduce((sum, { quantity }) => sum + quantity, 0);
  const status = getOrderStatusLabel(order);
  const [first] = lineItems;
  const others = lineItems.length - 1;
  const title = others > 0 ? `${first?.productTitle} and ${others} more` : (first?.productTitle ?? '');
  return (
    <Box gap="between-lg">
      <PressTarget onPress={() => navigateTo('SwagOrder', { orderId: id })} style={styles.order}>
        <View style={styles.heading}>
          <Box flex={1} gap="between-3xs">
            <Strong.Xs numberOfLines={2}>{title}</Strong.Xs>
            <Secondary.Sm tabular>
              {[
                placedAt && getDateString(placedAt),
                pluralizeUnit({ count, singularUnitName: 'item', showCount: true }),
                formatOrderTotal(order),
              ]
                .filter(Boolean)
                .join(' · ')}
            </Secondary.Sm>
          </Box>
          <Icon token="caret-right-regular" size="content-xs-h" />
        </View>
        <OrderPictures lineItems={lineItems} />
      </PressTarget>
      <View style={styles.foot}>
        <OrderNumber orderNumber={orderNumber} />
        {status && <Badge content={status} color="secondary" size="small" />}
      </View>
      <OrderHistoryAddressRow {...formatOrderAddress(order)} />
    </Box>
  );
}

const Message = ({ role, text }: { role?: 'alert'; text: string }) => (
  <Secondary.Md role={role} style={styles.message}>
    {text}
  </Secondary.Md>
);

export const NoOrdersFound = () => <Message text="No orders found" />;
export const OrdersError = () => <Message role="alert" text="We couldn't load your orders. Please try again." />;

export const SwagOrderHistoryLoading = () => (
  <LoadingState>
    <Box gap="between-4xl" pt="padding-3xl">
      {['first', 'second', 'third'].map((order) => (
        <Box key={order} gap="between-md">
          <Skeleton width="55%" height={20} />
          <Skeleton width="40%" height={16} />
          <Box flexDirection="row" gap="between-sm">
            <Skeleton width={64} height={64} borderRadius={12} />
            <Skeleton width={64} height={64} borderRadius={12} />
          </Box>
        </Box>
      ))}
    </Box>
  </LoadingState>
);

const styles = StyleSheet.create({
  order: { gap: 14 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  foot: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  message: { textAlign: 'center', paddingVertical: 40 },
});
