import { type AxiosRequestConfig, isAxiosError } from 'axios';

const SECRETS = /authorization|cookie|token|fingerprint/i;

const stars = (text: string) => '*'.repeat(text.length);

/** Names of cookies stay, and every length: reports tell by them a request whose headers grew too large. */
const mask = (name: string, value: string) =>
  /cookie/i.test(name)
    ? value.replace(/=[^;]*/g, (given) => `=${stars(given.slice(1))}`)
    : value.replace(/\S+$/, stars);

function maskConfig(config: AxiosRequestConfig): AxiosRequestConfig {
  const headers = Object.entries(config.headers ?? {}).map(([name, value]) => [
    name,
    typeof value === 'string' && SECRETS.test(name) ? mask(name, value) : value,
  ]);
  const params = Object.keys(config.params ?? {}).map((name) => [name, '***']);
  return {
    ...config,
    headers: Object.fromEntries(headers),
    data: undefined,
    ...(params.length > 0 ? { params: Object.fromEntries(params) } : {}),
  };
}

/**
 * Takes out of a failed request what proves the member and what they typed. From here on the failure is anybody's:
 * callers write it to the log, and a phone's log can be read.
 */
export function maskSecrets<Failure>(failure: Failure): Failure {
  if (!isAxiosError(failure)) return failure;
  const { config, response } = failure;
  if (config) failure.config = maskConfig(config) as typeof config;
  failure.request = undefined;
  if (response) {
    response.config = failure.config as typeof response.config;
    response.request = undefined;
    delete response.headers['set-cookie'];
  }
  return failure;
}
