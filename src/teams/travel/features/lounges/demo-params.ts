import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  AvailableLounges: { params: { airport: 'JFK' }, shows: 'Terminal 4' },
  Lounge: { params: { lounge: 'jfk-1' }, shows: 'Hours' },
};
