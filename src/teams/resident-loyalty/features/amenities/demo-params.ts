import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = { AmenityDetail: { params: { amenityId: 'rooftop' }, shows: 'Rooftop terrace' } };
