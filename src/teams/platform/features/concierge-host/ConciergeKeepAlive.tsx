import type { ConciergeState } from '@concierge/state';
import { untilLoaded } from '@core/services/navigation/lazy-screen';
import { lazy, Suspense } from 'react';
import { useSelector } from 'react-redux';

const Host = lazy(
  untilLoaded(async () => ({ default: (await import('./ConciergeHostWrapper')).ConciergeHostWrapper })),
);

/** Keeps the channel open from the first use of the concierge to logout, so that answers arrive on any screen. */
export function ConciergeKeepAlive() {
  // Read without the slice's own selector, which would load the slice.
  const isStarted = useSelector((state: { concierge?: ConciergeState }) => state.concierge?.isStarted);
  if (!isStarted) return null;
  return (
    <Suspense fallback={null}>
      <Host />
    </Suspense>
  );
}
