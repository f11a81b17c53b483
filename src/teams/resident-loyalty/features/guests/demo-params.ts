import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = { GuestRegistration: { params: undefined, shows: 'Lucia Moreno' } };
