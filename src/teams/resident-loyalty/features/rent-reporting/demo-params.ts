import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  // Ada is enrolled already.
  RentReportingEnroll: { member: 'ben', params: undefined, shows: 'Set up rent reporting' },
  RentReportingSuccess: { params: { enrollmentId: 'lease-alder-court' }, shows: 'You’re enrolled' },
};
