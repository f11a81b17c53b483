import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = { MoveInChecklist: { params: undefined, shows: 'No move-in tasks' } };
