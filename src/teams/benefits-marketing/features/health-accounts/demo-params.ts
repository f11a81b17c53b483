import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  HealthcareProviderForm: { params: { tpaId: 'maple-benefits' }, shows: 'Find your plan' },
};
