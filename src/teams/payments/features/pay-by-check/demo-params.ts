import type { Cents } from '@core/services/format/money';
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  CheckTracking: { params: { checkId: 'check-7128' }, shows: 'Check cashed' },
  ScanCheck: { params: { sessionToken: 'demo', amountCents: 2140_00 as Cents }, shows: 'Front of check' },
  CheckSuccess: { params: { amountString: '$2,140.00' }, shows: 'Check submitted' },
};
