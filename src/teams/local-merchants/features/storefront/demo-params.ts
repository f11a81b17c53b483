import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  StorefrontProduct: { params: { zelkProductId: 'avocados' }, shows: 'Avocados' },
  StorefrontBundles: { params: { bundleId: 'taco-night' }, shows: 'Taco night' },
  StorefrontSectionDrillIn: { params: { sectionId: 'fruit' }, shows: 'Fresh fruit' },
  StorefrontOrder: { params: { orderId: '7d2f60b4-3c81-4e95-a6d7-000000000014' }, shows: 'Salmon Sushi' },
};
