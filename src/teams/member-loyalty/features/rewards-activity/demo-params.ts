import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  RewardsActivityDetails: { params: { transactionId: '5d0c6c1e-1' }, shows: 'Points carried over' },
  DisputeWebView: {
    async params(ask, serviceUrl) {
      const { accessToken } = await ask<{ accessToken: string }>('POST', '/card/disputes/token');
      return { webviewUrl: `${serviceUrl}/-/web/disputes/5d0c6c1e-purchase-2`, jwt: accessToken };
    },
    shows: 'Report a problem',
  },
};
