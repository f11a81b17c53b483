import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  DiningRide: { params: { orderId: 'order-1042' }, shows: 'You don’t have a ride' },
};
