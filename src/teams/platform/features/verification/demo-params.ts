import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  ProgressiveAuth: { params: { alternativeLoginMethods: ['pwd', 'sms'], requestVerificationId: 'demo' }, shows: 'TBD' },
};
