import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  CardApplicationScreen: { params: { tier: 'SAPREL' }, shows: 'Your card is ready to use' },
};
