import axios, { AxiosHeaders, type AxiosResponse, getAdapter, type InternalAxiosRequestConfig } from 'axios';
import { refuseForeignPages } from './foreign-pages';
import type { CreateHttpClient } from './types';

/** Browsers keep these names for themselves, so they travel under others and the service's edge turns them back. */
const SENT_AS: Record<string, string> = { Cookie: 'x-app-cookie', 'User-Agent': 'x-app-user-agent' };
const SET_COOKIE = 'x-app-set-cookie';

const send = getAdapter(['xhr', 'fetch']);

function readSetCookies(text: unknown): string[] | undefined {
  if (typeof text !== 'string') return undefined;
  try {
    const lines: unknown = JSON.parse(text);
    return Array.isArray(lines) ? lines.filter((line) => typeof line === 'string') : undefined;
  } catch {
    return undefined;
  }
}

function withTrueNames<Response extends AxiosResponse>(response: Response, config: InternalAxiosRequestConfig) {
  const lines = readSetCookies(response.headers[SET_COOKIE]);
  delete response.headers[SET_COOKIE];
  if (lines) response.headers['set-cookie'] = lines;
  response.config = config;
  return response;
}

/** Works on a copy of the request: who sends it again later must find the headers under their true names. */
async function adapter(config: InternalAxiosRequestConfig): Promise<AxiosResponse> {
  const headers = AxiosHeaders.concat(config.headers);
  for (const [name, sentAs] of Object.entries(SENT_AS)) {
    const value = headers.get(name);
    headers.delete(name);
    // An empty one still tells the edge that the app speaks, so that it leaves out what the browser adds.
    headers.set(sentAs, value ?? '');
  }
  try {
    return withTrueNames(await send({ ...config, headers }), config);
  } catch (error) {
    if (!axios.isAxiosError(error)) throw error;
    error.config = config;
    if (error.response) withTrueNames(error.response, config);
    throw error;
  }
}

export const createHttpClient: CreateHttpClient = (defaults) =>
  refuseForeignPages(axios.create({ adapter, ...defaults }));
