import { AxiosError, type AxiosInstance } from 'axios';

/**
 * The service never answers with a page. One that comes is the sign-in of a café's or a train's network, which says
 * "200 OK" to everything: the request has not been answered, and what was sent may have got anywhere or nowhere.
 */
export function refuseForeignPages(client: AxiosInstance): AxiosInstance {
  client.interceptors.response.use((response) => {
    const { config, headers, request } = response;
    if (!String(headers['content-type'] ?? '').startsWith('text/html')) return response;
    throw new AxiosError('Network Error', AxiosError.ERR_NETWORK, config, request);
  });
  return client;
}
