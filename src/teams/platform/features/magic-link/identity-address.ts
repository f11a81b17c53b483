import { API_HOST_CONFIG, getApiHosts } from '@core/services/config/hosts';

/**
 * The addresses at which a magic link is followed and completed come with an answer and travel as a screen's
 * parameters. Whatever is sent there signs a member in, so only the identity server may get it.
 */
export function isIdentityAddress(address: unknown): address is string {
  if (typeof address !== 'string') return false;
  const { authApiHost, websiteUrl } = getApiHosts();
  const hosts = [authApiHost, ...Object.values(API_HOST_CONFIG.AUTH)];
  // The identity server's realm lives on the website's origin.
  const starts = [...hosts.map((host) => `${host}/`), `${websiteUrl}/realms/`];
  return starts.some((start) => address.startsWith(start)) && !/[\\@]|\/\.\.?(\/|$)|%2e/i.test(address);
}

export class ForeignAddressError extends Error {
  readonly code = 'FOREIGN_ADDRESS';
  readonly humanReadableMessage = true;

  constructor() {
    super('This isn’t a Zelk link. Please start again.');
    this.name = 'ForeignAddressError';
  }
}
