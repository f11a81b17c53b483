import { getApiHosts } from '@core/services/config/hosts';

let travelHost: string | undefined;

export function setTravelSvcApiHost(host: string): void {
  travelHost = host;
}

export function getTravelSvcApiHost(): string {
  if (!travelHost) {
    throw new Error('Travel SVC API host not configured. Call setTravelSvcApiHost() during app initialization.');
  }
  return travelHost;
}

/** The travel service is reached through the same host as the rest of the API. */
export const initializeTravelHost = () => setTravelSvcApiHost(getApiHosts().apiHost);
