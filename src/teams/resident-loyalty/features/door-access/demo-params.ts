import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  AccessControl: { params: undefined, shows: 'Ready to unlock' },
  AccessControlUnlock: { params: { credentialId: 'entrance' }, shows: 'Main entrance' },
};
