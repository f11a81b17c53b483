import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  StorefrontProduct: { params: { zelkProductId: 'avocados' }, shows: 'Avocados' },
  StorefrontBundles: { params: { bundleId: 'taco-night' }, shows: 'Taco night' },
  StorefrontSectionDrillIn: { params: { sectionId: 'fruit' }, shows: 'Fresh fruit' },
};
