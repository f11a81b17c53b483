import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  FitnessPartner: { params: { brand: 'barrys' }, shows: 'Barry’s classes' },
};
