import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  RentReportingSuccess: { params: { enrollmentId: 'lease-alder-court' }, shows: 'You’re enrolled' },
};
