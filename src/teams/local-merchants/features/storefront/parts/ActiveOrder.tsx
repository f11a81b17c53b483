import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { useOrderStatusPolling } from '../polling';
import { isNewlyCanceled } from '../rules';
import { getOrderStatusTexts } from '../texts';

/** An order that is on its way. One that ends while the member looks on says how, and a canceled one also afterward. */
export function ActiveOrder() {
  const { navigateTo } = useZelkNavigation();
  const { recentOrder, hasActiveOrder } = useOrderStatusPolling();
  const [followedId, setFollowedId] = useState<string>();
  if (hasActiveOrder && recentOrder?.id !== followedId) setFollowedId(recentOrder?.id);
  const now = useTimestamp({ every: MINUTE_MS });
  if (!recentOrder || (recentOrder.id !== followedId && !isNewlyCanceled(recentOrder, now))) return null;
  return (
    <RowGroup>
      <LinkRow
        icon="moped-fill"
        title={getOrderStatusTexts(recentOrder.status).title}
        note={hasActiveOrder ? 'Follow your order' : 'See your order'}
        onPress={() => navigateTo('StorefrontOrder', { orderId: recentOrder.id })}
      />
    </RowGroup>
  );
}
