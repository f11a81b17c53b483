import { SegmentSection, trackEvent } from '@core/services/analytics/session-analytics';
import { getCurrentIsoTime } from '@core/services/time/current-time';
import { AmbrelTrackingEvents } from './events';

type Section = 'AMBREL_FEED' | 'AMBREL_POST_DETAIL';

/** One event of the circle in the session replay. */
export function trackCircleEvent(
  event: keyof typeof AmbrelTrackingEvents,
  section: Section,
  metadata: Record<string, unknown> & { userId: string },
) {
  const code = AmbrelTrackingEvents[event];
  void trackEvent(code, {
    code,
    section: SegmentSection[section],
    metadata: { ...metadata, timestamp: getCurrentIsoTime() },
  });
}
