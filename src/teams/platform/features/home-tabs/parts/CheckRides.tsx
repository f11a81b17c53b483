import { rideOrdersKey } from '@core/features/rides/ride-orders';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useZelkObject } from '@platform/key-value/zelk-storage';
import { Suspense } from 'react';
import { withWidgetBoundary } from '../../error-boundaries/ErrorBoundary';

const RunningRides = withWidgetBoundary(lazyPart(() => import('@app/teams/qzt/features/dining-checkout/RunningRides')));

/** The way back to the rides that were booked with a restaurant's check, for guests too. */
export function CheckRides() {
  const [orderIds = []] = useZelkObject<string[]>(rideOrdersKey());
  if (orderIds.length === 0) return null;
  return (
    <Suspense fallback={null}>
      <RunningRides orderIds={orderIds} />
    </Suspense>
  );
}
