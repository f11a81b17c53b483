import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  BarTab: { params: { revenueCenterId: 'osteria-lina-bar', token: 'old' }, shows: 'This link has expired' },
};
