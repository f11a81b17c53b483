import type { ReservedRouteName } from './route-names';

/**
 * The parameters of every built screen. Each feature adds its own in its `routes.ts`:
 *
 *     declare module '@core/services/navigation/route-params' {
 *       interface RouteParamMap {
 *         Account: undefined;                              // none
 *         RenameAccount: { accountId: string };            // required
 *         ForgotPassword: { email?: string } | undefined;  // optional
 *       }
 *     }
 *
 * A link carries only ids, so a screen with a `path` may require nothing that its path doesn't name.
 */
// biome-ignore lint/suspicious/noEmptyInterface: features extend it by declaration merging.
export interface RouteParamMap {}

/** A screen of its own, or a reserved name that leads to another's. */
export type RouteName = keyof RouteParamMap | ReservedRouteName;

/** Parameters that the compiler can't check. */
export type RouteParams = Record<string, unknown>;

/** A name without a screen of its own takes any parameters. */
export type ParamsOf<Name extends RouteName> = Name extends keyof RouteParamMap
  ? RouteParamMap[Name]
  : RouteParams | undefined;

/** The map in the form that React Navigation's own types take. */
export type RouteParamList = { [Name in RouteName]: ParamsOf<Name> };

/** Names that can be opened without parameters, for a prop such as `next`. */
export type PlainRouteName = { [Name in RouteName]: undefined extends ParamsOf<Name> ? Name : never }[RouteName];

/** The last argument of a navigation call, which may be left out when the screen requires nothing. */
export type ParamsArg<Name extends RouteName> = [Name] extends [PlainRouteName]
  ? [params?: ParamsOf<Name>]
  : [params: ParamsOf<Name>];

export type Navigate = <Name extends RouteName>(name: Name, ...params: ParamsArg<Name>) => void;

type WithParams<Params> = undefined extends Params ? { params?: Params } : { params: Params };

/** A screen's props: `function RenameAccount({ route }: ScreenProps<'RenameAccount'>)`. */
export interface ScreenProps<Name extends keyof RouteParamMap> {
  route: WithParams<RouteParamMap[Name]>;
}

/** The parameters of a nested stack: the step to open on. `Checkout: StackParams<'Method' | 'Review'> | undefined`. */
export type StackParams<Step extends keyof RouteParamMap> = {
  [Name in Step]: { screen: Name } & WithParams<RouteParamMap[Name]>;
}[Step];

/** Sends a request as the demo member. A path is below `/-/api`, unless it names another host, as `/-/partner/…` does. */
export type AskService = <Answer = unknown>(
  method: 'GET' | 'POST' | 'PUT',
  path: string,
  body?: object,
) => Promise<Answer>;

/**
 * The type of a feature's `demo-params.ts`, which only tests load: the parameters that open a screen with a demo
 * member's data, and a text that the screen then shows. Where a screen needs something that doesn't exist yet, such as
 * a booking, or that expires, such as an offer, a function gets it from the service first:
 *
 *     FlightCheckout: { params: async (ask) => ({ offerId: (await searchFlights(ask))[0].id }), shows: 'Order total' },
 */
export type DemoParams = {
  [Name in keyof RouteParamMap]?: {
    params: RouteParamMap[Name] | ((ask: AskService, serviceUrl: string) => Promise<RouteParamMap[Name]>);
    shows: string;
    /** Another screen, and what to press there to get here: for a screen that shows what was chosen on that one. */
    from?: {
      [From in keyof RouteParamMap]: { screen: From; params: RouteParamMap[From]; press: (string | RegExp)[] };
    }[keyof RouteParamMap];
    /** The short name of a demo member who has something to show, where Ada doesn't. */
    member?: 'ben' | 'cora' | 'dev' | 'eli';
  };
};
