import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  AccessControlUnlock: { params: { credentialId: 'entrance' }, shows: 'Main entrance' },
};
