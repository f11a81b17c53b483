/*
 * Gives the demo of each storefront screen its route params and a text that the screen shows. The
 * cart and checkout screens need a filled cart at the server first, which fillCart creates through
 * the ask service.
 */
import type { AskService, DemoParams } from '@core/services/navigation/route-params';

async function fillCart(ask: AskService) {
  const { id } = await ask<{ id: string }>('POST', '/storefront/carts', {
    vendorId: 'gopuff',
    fulfillmentLocation: 1101,
  });
  // Needs the id from the first answer, so the two requests can't run side by side.
  await ask('PUT', `/storefront/carts/${id}/items/avocados`, { quantity: 2 });
  return undefined;
}

export const demoParams: DemoParams = {
  StorefrontCart: { params: fillCart, shows: 'Avocados' },
  StorefrontCheckout: { params: fillCart, shows: 'Pay with' },
  StorefrontProduct: { params: { zelkProductId: 'avocados' }, shows: 'Avocados' },
  StorefrontBundles: { params: { bundleId: 'taco-night' }, shows: 'Taco night' },
  StorefrontSectionDrillIn: { params: { sectionId: 'fruit' }, shows: 'Fresh fruit' },
  StorefrontOrder: { params: { orderId: '7d2f60b4-3c81-4e95-a6d7-000000000014' }, shows: 'Salmon Sushi' },
};
