import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  AmenitiesList: { params: undefined, shows: 'Resident lounge' },
  AmenityDetail: { params: { amenityId: 'rooftop' }, shows: 'Rooftop terrace' },
};
