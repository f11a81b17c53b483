import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  MortgageInvite: { params: { inviteCode: 'UWM-4K7Q2M' }, shows: 'For your loan at 71 Linden Place' },
};
