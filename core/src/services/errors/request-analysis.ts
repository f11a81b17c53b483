import { isRecord } from '@core/services/utilities/is-record';
import { type RequestConfigLike, textOr } from './http-failure';

const HEADER_SECRETS = ['authorization', 'cookie', 'token', 'secret', 'key', 'password'];
const DEVICE_TOKEN_HEADER = 'VND.Zelk.deviceToken';
const MOST_HEADERS_SIZE = 8192;
const MOST_HEADER_SIZE = 4096;

export interface RequestHeaderAnalysis {
  cookieNames: string[];
  authHeaderPresent: boolean;
  userAgent?: string;
  contentType?: string;
  acceptLanguage?: string;
  deviceTokenPresent: boolean;
  headerKeys: string[];
  totalHeaderSize: number;
  cookieHeaderSize: number;
  authHeaderSize: number;
  largestHeaderName?: string;
  largestHeaderSize: number;
  exceedsTypicalLimits: boolean;
}

export const emptyHeaderAnalysis = (): RequestHeaderAnalysis => ({
  cookieNames: [],
  authHeaderPresent: false,
  deviceTokenPresent: false,
  headerKeys: [],
  totalHeaderSize: 0,
  cookieHeaderSize: 0,
  authHeaderSize: 0,
  largestHeaderSize: 0,
  exceedsTypicalLimits: false,
});

/** Name, colon and space, value, line end. */
const headerSize = (name: string, value: string) => name.length + 2 + value.length + 2;

const cookieNamesOf = (cookie: string) =>
  cookie
    .split(';')
    .map((part) => (part.trim().split('=')[0] ?? '').trim())
    .filter(Boolean);

/** Tells a header set that grew too large, without copying what it says. */
export function analyzeRequestHeaders(headers: unknown): RequestHeaderAnalysis {
  const analysis = emptyHeaderAnalysis();
  if (!isRecord(headers)) return analysis;
  const read = (...names: string[]) => names.map((name) => textOr(headers[name], undefined)).find(Boolean);

  for (const [name, value] of Object.entries(headers)) {
    if (!HEADER_SECRETS.some((secret) => name.toLowerCase().includes(secret))) analysis.headerKeys.push(name);
    if (typeof value !== 'string') continue;
    const size = headerSize(name, value);
    analysis.totalHeaderSize += size;
    if (size > analysis.largestHeaderSize) {
      analysis.largestHeaderSize = size;
      analysis.largestHeaderName = name;
    }
  }

  const cookie = read('Cookie', 'cookie');
  const authorization = read('Authorization', 'authorization');
  return {
    ...analysis,
    cookieNames: cookie ? cookieNamesOf(cookie) : [],
    cookieHeaderSize: cookie ? headerSize('Cookie', cookie) : 0,
    authHeaderPresent: Boolean(authorization),
    authHeaderSize: authorization ? headerSize('Authorization', authorization) : 0,
    deviceTokenPresent: Boolean(headers[DEVICE_TOKEN_HEADER]),
    userAgent: read('User-Agent', 'user-agent'),
    contentType: read('Content-Type', 'content-type'),
    acceptLanguage: read('Accept-Language', 'accept-language'),
    exceedsTypicalLimits: analysis.totalHeaderSize > MOST_HEADERS_SIZE || analysis.largestHeaderSize > MOST_HEADER_SIZE,
  };
}

const withoutQuery = (address: string) => address.split(/[?#]/)[0] ?? '';

export function joinAddress({ baseURL, url }: RequestConfigLike): string | undefined {
  if (!url) return undefined;
  if (!baseURL || /^https?:\/\//i.test(url)) return url;
  return `${baseURL.replace(/\/+$/, '')}/${url.replace(/^\/+/, '')}`;
}

export function pathnameOf(config: RequestConfigLike | undefined): string {
  const address = config?.baseURL && joinAddress(config);
  if (!address) return '';
  try {
    return new URL(address).pathname;
  } catch {
    return '';
  }
}

/**
 * Where a request went. Query values can hold codes, tokens and account data,
 * so a report keeps the parameters' names only.
 */
export function buildNetworkContext(config: RequestConfigLike | undefined): Record<string, unknown> {
  if (!config) return {};
  const fullURL = joinAddress(config);
  return {
    baseURL: config.baseURL,
    fullURL: fullURL && withoutQuery(fullURL),
    urlParams: isRecord(config.params) ? Object.keys(config.params) : undefined,
    requestId: config._performanceRequestId,
    userAgentString: config.headers?.['User-Agent'] ?? config.headers?.['user-agent'],
    maxRedirects: config.maxRedirects,
    withCredentials: config.withCredentials,
  };
}
