import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = { RentCreditSuccess: { params: { creditValue: 12.5 }, shows: 'credit issued' } };
