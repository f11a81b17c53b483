import type { SwagCheckout, SwagProduct } from '@core/features/merch/types';
import type { DemoParams } from '@core/services/navigation/route-params';

const order = { orderId: 'past-order-6032' };

export const demoParams: DemoParams = {
  SwagProductDetail: { params: { identifier: 'everyday-tee' }, shows: 'Everyday Tee' },
  SwagCapsule: { params: { identifier: 'art' }, shows: 'Art' },
  SwagCheckoutWebView: {
    async params(ask, serviceUrl) {
      const { variants } = await ask<SwagProduct>('GET', '/collection/products/everyday-tee');
      const { url } = await ask<SwagCheckout>('PUT', '/collection/checkouts/00000000-0000-4000-8000-000000000002', {
        lines: [{ variantId: variants[0]?.id, quantity: 1 }],
        shippingAddress: null,
      });
      return { url: serviceUrl + url };
    },
    shows: 'Checkout',
  },
  SwagCheckoutConfirmation: { params: order, shows: 'Delivered' },
  SwagOrder: { params: order, shows: 'Brass Key Ring' },
};
