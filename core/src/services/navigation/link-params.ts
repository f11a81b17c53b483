import { registeredRoutes } from './registered-routes';
import type { HomeTabName } from './route-names';
import { pathPatternOf } from './screen-paths';

/** Turns a link's text into the value that the screen gets; nothing when the text is not allowed there. */
export type LinkCheck = (text: string) => string | boolean | undefined;

const matching =
  (pattern: RegExp): LinkCheck =>
  (text) =>
    pattern.test(text) ? text : undefined;

const oneOf =
  (...allowed: string[]): LinkCheck =>
  (text) =>
    allowed.includes(text) ? text : undefined;

/** Fitness ids have parts joined by "=". */
const id = matching(/^[\w.~:=-]{1,128}$/);
const word = matching(/^[a-z][\w-]{0,63}$/i);
const flag = oneOf('true', 'false');
const yes: LinkCheck = (text) => (flag(text) === undefined ? undefined : text === 'true');
const date = matching(/^\d{4}-\d\d-\d\d$/);
const time = matching(/^\d{1,2}:\d\d$/);
const count = matching(/^\d{1,2}$/);
/** The service knows airports by codes in capitals; a link may have been typed without them. */
const airportCode: LinkCheck = (text) => (/^[a-z]{3}$/i.test(text) ? text.toUpperCase() : undefined);
/** Lets its bearer in, so `addressQuery` keeps it out of the address bar and the history. */
const secret = matching(/^[\w.~+/=-]{1,4096}$/);

/** For a route entry: `linkParams: { tripId: linkChecks.id, view: linkChecks.oneOf('list', 'map') }`. */
export const linkChecks = { id, word, boolean: yes, date, time, count, airportCode, secret, oneOf, matching };

const homeTab = { deepLinkTabId: word };
const diningVisit = { diningPartySize: count, diningReservationDate: date, diningReservationTime: time };

/** What a link may carry to a home tab. Every other screen lists it in its route entry. */
const homeTabChecks: Partial<Record<string, Record<string, LinkCheck>>> = {
  CatalogHome: homeTab,
  NeighborhoodHome: { ...homeTab, ...diningVisit, filter: word, sheet: word, brand: word, merchantId: id },
  TravelHome: { ...homeTab, tab: word },
  RentHome: { ...homeTab, autoOpenAgentTour: yes },
  WalletHome: { ...homeTab, cardType: word, sheet: word },
} satisfies Record<HomeTabName, Record<string, LinkCheck>>;

const checksOf = (route: string) =>
  new Map(Object.entries(homeTabChecks[route] ?? registeredRoutes.get(route)?.linkParams ?? {}));

/** Stands in for a malformed id. Nothing has it, so the screen says that it couldn't find anything. */
const UNKNOWN_ID = 'unknown';

/** The parameters of a screen that a link opens: those in its path as ids, the others as listed, nothing else. */
export function checkLinkParams(
  route: string,
  params: Record<string, unknown> | undefined,
): Record<string, unknown> | undefined {
  const checked: Record<string, unknown> = {};
  const queryChecksOfRoute = checksOf(route);
  const segments = pathPatternOf(route)?.split('/') ?? [];
  for (const [name, value] of Object.entries(params ?? {})) {
    if (typeof value !== 'string') continue;
    if (segments.includes(`:${name}`)) {
      // The screen's type promises this id. Many screens ask for nothing without one, and would load forever.
      checked[name] = id(value) ?? UNKNOWN_ID;
      continue;
    }
    const allowed = segments.includes(`:${name}?`) ? id(value) : queryChecksOfRoute.get(name)?.(value);
    if (allowed !== undefined) checked[name] = allowed;
  }
  return Object.keys(checked).length > 0 ? checked : undefined;
}

/** The part of a screen's parameters that its address in a browser may show, as query text without "?". */
export function addressQuery(route: string, params: Record<string, unknown> = {}): string {
  const query = new URLSearchParams();
  for (const [name, check] of checksOf(route)) {
    if (check === secret) continue;
    const value = params[name];
    if (typeof value !== 'string' && typeof value !== 'boolean') continue;
    if (check?.(String(value)) !== undefined) query.set(name, String(value));
  }
  return query.toString();
}
