import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  HotelSearch: { params: { searchId: 'city-par' }, shows: 'Maison Violette' },
};
