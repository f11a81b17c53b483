import { HTTP_CONFIG } from '@core/services/config/network-config';
import type { Transport } from '@core/services/network/types';
import { within } from '@platform/time-limit';
import { type AxiosAdapter, AxiosError, type AxiosResponse } from 'axios';

/** Lets the HTTP client send by another way, so that its challenges and its token renewal apply there too. */
export const createTransportAdapter =
  (transport: Transport): AxiosAdapter =>
  async (config) => {
    const authorization = String(config.headers.Authorization ?? '');
    const request = { path: config.url ?? '', authorization, body: JSON.parse(config.data) as unknown };
    // The transport may know no time limit of its own, and a payment would wait for a lost connection for good.
    const answer = within(config.timeout ?? HTTP_CONFIG.REQUEST_TIMEOUT, transport(request), 'The request timed out');
    const { status, data } = await answer.catch((cause: Error) => {
      throw AxiosError.from(cause, AxiosError.ERR_NETWORK, config);
    });
    const response: AxiosResponse = { status, data, statusText: '', headers: {}, config };
    if (status >= 200 && status < 300) return response;
    const code = status < 500 ? AxiosError.ERR_BAD_REQUEST : AxiosError.ERR_BAD_RESPONSE;
    throw new AxiosError(`Request failed with status code ${status}`, code, config, undefined, response);
  };
