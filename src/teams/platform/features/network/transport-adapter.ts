import type { Transport } from '@core/services/network/types';
import { type AxiosAdapter, AxiosError, type AxiosResponse } from 'axios';

/** Lets the HTTP client send by another way, so that its challenges and its token renewal apply there too. */
export const createTransportAdapter =
  (transport: Transport): AxiosAdapter =>
  async (config) => {
    const authorization = String(config.headers.Authorization ?? '');
    const request = { path: config.url ?? '', authorization, body: JSON.parse(config.data) as unknown };
    const { status, data } = await transport(request).catch((cause: Error) => {
      throw AxiosError.from(cause, AxiosError.ERR_NETWORK, config);
    });
    const response: AxiosResponse = { status, data, statusText: '', headers: {}, config };
    if (status >= 200 && status < 300) return response;
    const code = status < 500 ? AxiosError.ERR_BAD_REQUEST : AxiosError.ERR_BAD_RESPONSE;
    throw new AxiosError(`Request failed with status code ${status}`, code, config, undefined, response);
  };
