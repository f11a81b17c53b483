import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  Merchant: { params: { merchantId: 'osteria-lina' }, shows: 'Ready to dine at Osteria Lina?' },
};
