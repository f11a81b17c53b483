import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  AmenitiesList: { params: undefined, shows: 'Freight elevator' },
  AmenityDetail: { params: { amenityId: 'rooftop' }, shows: 'Rooftop terrace' },
  AmenityCheckout: { params: { amenityId: 'rooftop' }, shows: 'Review booking' },
};
