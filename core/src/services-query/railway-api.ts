import { registerQueryService } from '@core/features/store/registry';
import { createApi } from '@core/services-query/create-api';
import brandBaseQuery from './brand-api';

/** The brand service's cache for the member-day game. Features inject their endpoints. */
export const railwayApiSlice = createApi({
  reducerPath: 'railwayApi',
  baseQuery: brandBaseQuery,
  endpoints: () => ({}),
});

registerQueryService(railwayApiSlice);
