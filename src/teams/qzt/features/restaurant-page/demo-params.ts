import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  RestaurantDetails: { params: { merchantId: 'osteria-lina' }, shows: 'Ready to dine at Osteria Lina?' },
};
