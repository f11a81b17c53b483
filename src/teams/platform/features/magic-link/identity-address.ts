import { API_HOST_CONFIG, getApiHosts } from '@core/services/config/hosts';

/**
 * The addresses at which a magic link is followed and completed come with an answer and travel as a screen's
 * parameters. Whatever is sent there signs a member in, so only the identity server may get it.
 */
export function isIdentityAddress(address: unknown): address is string {
  if (typeof address !== 'string') return false;
  const hosts = [getApiHosts().authApiHost, ...Object.values(API_HOST_CONFIG.AUTH)];
  return hosts.some((host) => address.startsWith(`${host}/`)) && !/[\\@]|\/\.\.?(\/|$)|%2e/i.test(address);
}

export class ForeignAddressError extends Error {
  readonly code = 'FOREIGN_ADDRESS';
  readonly humanReadableMessage = true;

  constructor() {
    super('This isn’t a Zelk link. Please start again.');
    this.name = 'ForeignAddressError';
  }
}
