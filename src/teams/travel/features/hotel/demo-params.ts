import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  Hotel: { params: { hotelId: 'par-maison-violette' }, shows: 'Maison Violette' },
};
