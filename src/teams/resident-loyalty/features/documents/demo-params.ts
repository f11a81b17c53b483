import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = { DocumentCenter: { params: undefined, shows: 'House rules' } };
