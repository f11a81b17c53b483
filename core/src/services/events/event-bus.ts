/** Named events for the whole app. Each name and its payload is declared once in `AppEvents`. */
export interface AppEvents {
  onTokenRefreshed: { idToken?: string; accessToken?: string };
  onTokenRefreshStateChange: { state: 'none' | 'backoff' | 'exceeded'; attempts: number; maxAttempts: number };
  /** The first look for stored tokens has ended, whatever it found. */
  onTokensInitialized: undefined;
  /** The member has left this device; whatever memory holds of them goes. */
  onSessionEnded: undefined;
  /** The member has pressed a button that moves money, points or a booking. */
  onSubmissionStarted: undefined;
  /** The service has refused something that would have moved money, points or a booking. */
  onSubmissionRefused: undefined;
  /** Neither the app's browser nor the system took this link. */
  onLinkFailed: string;
}

type Handler = (payload: never) => void;

const subscriptions = new Map<number, { name: string; handler: Handler }>();
let lastId = 0;

/** Subscribes and gives the id that `off` takes. Features may use names of their own beside `AppEvents`. */
export function on<Name extends keyof AppEvents>(name: Name, handler: (payload: AppEvents[Name]) => void): number;
export function on<Payload = unknown>(name: string, handler: (payload: Payload) => void): number;
export function on(name: string, handler: Handler): number {
  lastId += 1;
  subscriptions.set(lastId, { name, handler });
  return lastId;
}

export function off(id: number): void {
  subscriptions.delete(id);
}

export function emit<Name extends keyof AppEvents>(name: Name, payload: AppEvents[Name]): void;
export function emit(name: string, payload?: unknown): void;
export function emit(name: string, payload?: unknown): void {
  // A copy, since a handler may subscribe or unsubscribe; a failing handler must not keep the others from hearing it.
  for (const [id, { name: subscribed, handler }] of [...subscriptions]) {
    if (subscribed !== name || !subscriptions.has(id)) continue;
    try {
      handler(payload as never);
    } catch (error) {
      console.error(`A handler of "${name}" failed`, error);
    }
  }
}
