import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { useOrderStatusPolling } from '../polling';
import { useGetOrdersQuery } from '../requests';
import { describeOrderItems, isNewlyCanceled, isUnderWay } from '../rules';
import { getOrderStatusTexts } from '../texts';

/** Orders that are on their way. One that ends while the member looks on says how, and a canceled one also afterward. */
export function ActiveOrders() {
  const { navigateTo } = useZelkNavigation();
  useOrderStatusPolling();
  const orders = useGetOrdersQuery().data?.orders ?? [];
  const now = useTimestamp({ every: MINUTE_MS });
  const [followedIds, setFollowedIds] = useState<string[]>([]);
  const newIds = orders.flatMap((order) => (isUnderWay(order, now) && !followedIds.includes(order.id) ? order.id : []));
  if (newIds.length > 0) setFollowedIds([...followedIds, ...newIds]);
  const shown = orders.filter((order) => followedIds.includes(order.id) || isNewlyCanceled(order, now));
  if (shown.length === 0) return null;
  return (
    <RowGroup>
      {shown.map(({ id, status, items }) => (
        <LinkRow
          key={id}
          icon="moped-fill"
          title={getOrderStatusTexts(status).title}
          note={describeOrderItems(items)}
          onPress={() => navigateTo('StorefrontOrder', { orderId: id })}
        />
      ))}
    </RowGroup>
  );
}
