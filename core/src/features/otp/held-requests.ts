import { on } from '@core/services/events/event-bus';
import { OTP_VERIFICATION_CANCELLED_ERROR_MESSAGE } from './cancellation';

type Resolver = (requestToken: unknown) => void;
type Rejector = (error: unknown) => void;

/** Requests that wait for a one-time code, by their request hash. */
const resolvers = new Map<string, Resolver>();
const rejectors = new Map<string, Rejector>();

export const registerResolver = (hash: string, resolve: Resolver) => void resolvers.set(hash, resolve);
export const registerRejector = (hash: string, reject: Rejector) => void rejectors.set(hash, reject);
export const getPromiseResolver = (hash: string) => resolvers.get(hash);
export const getPromiseRejector = (hash: string) => rejectors.get(hash);

export function clearAllPromiseResolversRejectors(): void {
  resolvers.clear();
  rejectors.clear();
}

/** Ends every waiting request, so that no screen goes on loading for a code that nobody will be asked for. */
export function cancelHeldRequests(): void {
  const waiting = [...rejectors.values()];
  clearAllPromiseResolversRejectors();
  for (const reject of waiting) reject(new Error(OTP_VERIFICATION_CANCELLED_ERROR_MESSAGE));
}

// What waits for a member ends with their stay.
on('onSessionEnded', cancelHeldRequests);
