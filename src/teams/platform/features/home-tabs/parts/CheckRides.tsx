import { rideOrdersKey } from '@core/features/rides/ride-orders';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useZelkObject } from '@platform/key-value/zelk-storage';
import { withWidgetBoundary } from '../../error-boundaries/ErrorBoundary';
import { Begun } from './Begun';

const RunningRides = withWidgetBoundary(lazyPart(() => import('@app/teams/qzt/features/dining-checkout/RunningRides')));

/** The way back to the rides that were booked with a restaurant's check. What is below waits for it, and doesn't move. */
export function CheckRides() {
  const [orderIds = []] = useZelkObject<string[]>(rideOrdersKey());
  return (
    <Begun isThere={orderIds.length > 0}>
      <RunningRides orderIds={orderIds} />
    </Begun>
  );
}
