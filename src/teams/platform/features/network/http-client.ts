import { HTTP_CONFIG } from '@core/services/config/network-config';
import { createHttpClient } from '@platform/http';

/** Sends every request of the fetcher. `setupHttpInterceptors` gives it its cross-cutting steps. */
export const httpClient = createHttpClient({
  timeout: HTTP_CONFIG.REQUEST_TIMEOUT,
  headers: { common: { Accept: HTTP_CONFIG.DEFAULT_HEADERS.Accept } },
});

/** For addresses outside the program: no headers of the service, no challenges. */
export const plainHttpClient = createHttpClient({ timeout: HTTP_CONFIG.REQUEST_TIMEOUT });
