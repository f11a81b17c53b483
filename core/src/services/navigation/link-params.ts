import { registeredRoutes } from './registered-routes';
import { type LinkableRoute, pathPatternOf } from './screen-paths';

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
const placeCode = matching(/^[A-Z]{3}$/);
/** What an identity server hands back: opaque, used once, checked by the server that gave it out. */
const grant = matching(/^[\w.~+/=-]{1,4096}$/);

/** For a route entry: `linkParams: { tripId: linkChecks.id, view: linkChecks.oneOf('list', 'map') }`. */
export const linkChecks = { id, word, boolean: yes, date, time, count, oneOf };

const homeTab = { deepLinkTabId: word };
const diningVisit = { diningPartySize: count, diningReservationDate: date, diningReservationTime: time };

/**
 * What a link may carry beside the ids in its path. Anybody can write a link, so a screen gets from it only what
 * names a thing or chooses a view: never an amount, a text to show, an address or another route's parameters.
 * A screen that needs more loads it by id. A route entry adds to this with `linkParams`.
 */
const queryChecks: Partial<Record<LinkableRoute, Record<string, LinkCheck>>> = {
  CatalogHome: homeTab,
  NeighborhoodHome: { ...homeTab, ...diningVisit, filter: word, sheet: word, brand: word, merchantId: id },
  TravelHome: { ...homeTab, tab: word },
  RentHome: { ...homeTab, autoOpenAgentTour: yes },
  WalletHome: { ...homeTab, cardType: word, sheet: word },
  AuthCallback: {
    code: grant,
    state: grant,
    session_state: grant,
    dataExchangeToken: grant,
    iss: matching(/^https:\/\/[\w.-]+(:\d+)?(\/[\w.-]+)*$/),
    error: word,
  },
  SSO: { target: word },
  InstantLinkVerifyScreen: { cardId: id },
  AddCardToMerchants: { cardId: id },
  Merchant: { useCatalogId: yes },
  Concierge: { ctx: id, source: word, conversationId: id },
  Trip: { initialTab: word },
  FlightSearch: {
    origin: placeCode,
    destination: placeCode,
    departureDate: date,
    returnDate: date,
    adults: count,
    children: count,
    infants: count,
    tripId: id,
  },
  FlightBooking: { openTravelAssistant: yes },
  Hotel: { checkInDate: date, checkOutDate: date, numGuestAdults: count, numRooms: count, tripId: id },
  HotelSearch: { checkInDate: date, checkOutDate: date, numGuestAdults: count, numRooms: count, tripId: id },
  HotelBooking: { openTravelAssistant: yes },
  FitnessClassV2: { isForVellora: yes },
};

const checksOf = (route: string) =>
  new Map(Object.entries({ ...queryChecks[route as LinkableRoute], ...registeredRoutes.get(route)?.linkParams }));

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
      // The screen's type promises this id, so a malformed one becomes an id that names nothing.
      checked[name] = id(value) ?? '';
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
    const value = params[name];
    if (typeof value !== 'string' && typeof value !== 'boolean') continue;
    if (check?.(String(value)) !== undefined) query.set(name, String(value));
  }
  return query.toString();
}
