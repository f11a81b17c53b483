import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = { MyPackages: { params: undefined, shows: 'Paper Lantern Books' } };
