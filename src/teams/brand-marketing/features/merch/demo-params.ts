import type { DemoParams } from '@core/services/navigation/route-params';

const order = { orderId: 'past-order-6032' };

export const demoParams: DemoParams = {
  SwagProductDetail: { params: { identifier: 'everyday-tee' }, shows: 'Everyday Tee' },
  SwagCapsule: { params: { identifier: 'art' }, shows: 'Art' },
  SwagCheckoutWebView: { params: { url: '/-/web/collection/checkout/none' }, shows: 'Checkout' },
  SwagCheckoutConfirmation: { params: order, shows: 'Order confirmed' },
  SwagOrder: { params: order, shows: 'Brass Key Ring' },
};
