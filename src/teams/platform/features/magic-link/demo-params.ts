import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  MagicLinkWaiting: {
    params: { flow: 'signin', email: 'ada@zelk.test', maskedDestination: 'a***@zelk.test' },
    shows: 'TBD',
  },
};
