import { createApi } from '@core/services-query/create-api';
import { baseQuery } from './base-query';
import { ZelkApiSliceTags } from './tags';

/** The shared query service. It has no endpoints of its own: each feature injects those it needs. */
export const zelkApiSlice = createApi({
  reducerPath: 'zelkApi',
  baseQuery,
  tagTypes: Object.values(ZelkApiSliceTags),
  endpoints: () => ({}),
});
