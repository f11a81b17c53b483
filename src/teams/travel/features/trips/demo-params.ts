/*
 * Example parameters for opening the Trip screen, with a matching text.
 */
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  Trip: { params: { tripId: 'trip-los-angeles' }, shows: 'Los Angeles' },
};
