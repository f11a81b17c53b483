import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  BenefitDetail: { params: { benefitId: 'hotel-credit' }, shows: 'Annual hotel credit' },
};
