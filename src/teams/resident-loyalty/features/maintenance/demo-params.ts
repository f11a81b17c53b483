import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = { MaintenanceRequests: { params: undefined, shows: 'Hallway light flickers' } };
