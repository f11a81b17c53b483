import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  PublicLeaseOffer: { params: { offerEventId: 'b7d41c06-2e95-4a3f-9c18-000000005102' }, shows: 'Lease renewal' },
};
