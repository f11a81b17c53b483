import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = { AwayNotice: { params: undefined, shows: 'any away notices' } };
