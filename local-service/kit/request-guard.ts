import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';

/** A foreign site can point a DNS name of its own at this machine, but not `localhost` or an IP address. */
function isOwnHostname(hostname: string, allowedHosts: string[]): boolean {
  return hostname === 'localhost' || isIP(hostname.replace(/^\[|\]$/g, '')) !== 0 || allowedHosts.includes(hostname);
}

/**
 * The status with which to reject a request or an upgrade, if any. Any page in the developer's browser can send
 * requests to this port: only the service's own pages and clients that are not browsers get through.
 */
export function rejectionStatus({ url = '', headers }: IncomingMessage, allowedHosts: string[]): 400 | 403 | undefined {
  const self = `http://${headers.host ?? ''}`;
  if (!url.startsWith('/') || !URL.canParse(self) || !URL.canParse(url, self)) return 400;
  const { hostname, origin } = new URL(self);
  if (!isOwnHostname(hostname, allowedHosts)) return 403;
  if (headers.origin !== undefined && headers.origin !== origin) return 403;
  return undefined;
}
