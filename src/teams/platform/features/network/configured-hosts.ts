import { getApiHosts } from '@core/services/config/hosts';
import { originOf } from '@core/services/config/origins';

/** A development build and its service run on the same machine, without https. */
const isOwnOrigin = (address: string): boolean => {
  const own = [globalThis.location?.origin, process.env.EXPO_PUBLIC_SERVICE_ORIGIN, 'http://localhost:8081'];
  return own.some((origin) => Boolean(origin) && address.startsWith(`${origin}/`));
};

/** The hosts of the program. A feature that talks to another one of the program's hosts adds it here. */
function configuredHosts(): string[] {
  const { apiHost, authApiHost, websiteUrl } = getApiHosts();
  return [apiHost, authApiHost, websiteUrl, originOf('brand'), originOf('brand', 'staging')];
}

/** Whether an address may see the member's token, cookies and device proofs. Every other one is asked without them. */
export function takesCredentials(address: string): boolean {
  if (!address.startsWith('https://') && !isOwnOrigin(address)) return false;
  return configuredHosts().some((host) => address.startsWith(host) && /^$|^[/?#]/.test(address.slice(host.length)));
}
