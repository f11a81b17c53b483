/*
 * Sends the requests of one query service to the brand host. For each request the host is worked
 * out from the store's state and the configured hosts, and then handed on to the shared
 * `baseQuery`. The slice is registered as soon as this module is imported, and it starts without
 * endpoints.
 */
import { registerQueryService } from '@core/features/store/registry';
import { IS_LOWER_ENVIRONMENT } from '@core/services/config/environment';
import { API_HOST_CONFIG, getApiHosts } from '@core/services/config/hosts';
import { originOf } from '@core/services/config/origins';
import { createApi } from '@core/services-query/create-api';
import { baseQuery } from './base-query';

const PRODUCTION_API_HOSTS = [API_HOST_CONFIG.PRODUCTION, process.env.EXPO_PUBLIC_PRODUCTION_API_HOST_ALTERNATIVE];

/** Chosen on each call, since a test build can switch its environment while it runs. */
export function getBrandApiHost(state: unknown): string {
  if (!IS_LOWER_ENVIRONMENT) return originOf('brand');
  const saysProduction = (state as { appConfig?: { isProd?: boolean } })?.appConfig?.isProd === true;
  const usesProduction = saysProduction || PRODUCTION_API_HOSTS.includes(getApiHosts().apiHost);
  return originOf('brand', usesProduction ? 'production' : 'staging');
}

/**
 * The host is spread in last, so it replaces an `apiHost` that the endpoint itself has given.
 */
const brandBaseQuery: typeof baseQuery = (args, api, extraOptions) =>
  baseQuery({ ...args, apiHost: getBrandApiHost(api.getState()) }, api, extraOptions);

export default brandBaseQuery;

export const brandApiSlice = createApi({
  reducerPath: 'brandApi',
  baseQuery: brandBaseQuery,
  endpoints: () => ({}),
});

registerQueryService(brandApiSlice);
