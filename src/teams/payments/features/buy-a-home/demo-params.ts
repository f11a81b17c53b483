import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  HomeDetails: { params: { propertyId: 'ny-1021' }, shows: 'Request a tour' },
};
