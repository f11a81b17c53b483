import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  RewardsActivityDetails: { params: { transactionId: '5d0c6c1e-1' }, shows: 'Points carried over' },
  DisputeWebView: { params: { webviewUrl: 'https://zelk.example/disputes/1', jwt: 'demo' }, shows: 'Report a problem' },
};
