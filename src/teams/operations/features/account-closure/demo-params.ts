import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  DisableAutoPay: { member: 'ben', params: undefined, shows: 'Autopay will stop' },
};
