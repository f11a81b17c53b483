import type { MapItem } from '@core/features/map/map-items';
import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';
import { useFocusEffect } from '@react-navigation/native';

export const MAP_FEATURE = FsEventFeatureName.MAP;
export const ComponentName = { NeighborhoodMap: 'NeighborhoodMap' } as const;
export const ClickEventName = { MapPinPressed: 'component-pressed/map-pin' } as const;
export const ViewEventName = { MapTimeSpent: 'time-spent/map' } as const;

const events = createFeatureEvents().for(MAP_FEATURE, ComponentName.NeighborhoodMap);

function timeFocus() {
  const startedAt = Date.now();
  return () => {
    const durationMs = Date.now() - startedAt;
    const durationSeconds = Math.round(durationMs / 1000);
    events.view(ViewEventName.MapTimeSpent, { screenName: 'map', durationMs, durationSeconds });
  };
}

function trackPinPress({ type, id, name }: Pick<MapItem, 'type' | 'id' | 'name'>) {
  events.click(ClickEventName.MapPinPressed, {
    screenName: 'map',
    merchantCategory: type,
    merchantId: id,
    merchantName: name,
  });
}

export function useMapAnalytics() {
  useFocusEffect(timeFocus);
  return { trackPinPress };
}
