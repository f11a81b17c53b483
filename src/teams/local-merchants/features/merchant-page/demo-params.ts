import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  Merchant: { params: { merchantId: 'sora-table' }, shows: 'Ready to dine at Sora Table?' },
};
