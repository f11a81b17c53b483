import type { JSXElementConstructor } from 'react';
import type { LinkCheck } from './link-params';
import type { RouteParamMap, RouteParams, ScreenProps } from './route-params';

/** How a screen comes in; the names are those of the phones' own stack. */
export type ScreenOptions = {
  headerShown?: boolean;
  title?: string;
  presentation?: 'card' | 'modal' | 'transparentModal' | 'fullScreenModal' | 'formSheet';
  animation?: 'default' | 'none' | 'fade' | 'slide_from_bottom' | 'slide_from_right';
  gestureEnabled?: boolean;
  /** False where the content is dragged sideways: newer iPhones go back by a swipe from anywhere, not only from the edge. */
  fullScreenGestureEnabled?: boolean;
  gestureDirection?: 'horizontal' | 'vertical';
  sheetAllowedDetents?: 'fitToContents' | number[];
  sheetCornerRadius?: number;
  contentStyle?: { backgroundColor: string };
};

/** A route entry of any screen, as the navigators read it. Features write `RouteEntry`. */
export interface AnyRouteEntry {
  name: string;
  /** What follows the host in a link; `:id` becomes a parameter. A reserved name takes it from `ScreenPaths`. */
  path?: string;
  /**
   * The query parameters that a link may carry beside the ids in its path; all others are dropped. Anybody can write
   * a link, so allow only what names a thing or chooses a view: never an amount, a text to show or an address.
   */
  linkParams?: Partial<Record<string, LinkCheck>>;
  component?: JSXElementConstructor<never>;
  /** Loads the screen's module when the route is first shown: `getComponent: lazyScreen(() => import(…))`. */
  getComponent?: () => JSXElementConstructor<never>;
  options?: ScreenOptions;
  /** Opening the screen again with the same id returns to the one that is open. */
  getId?: (route: { params?: RouteParams }) => string | undefined;
  /** Holds what the member types for their home, and closes when a request finds that they have switched to another. */
  isHomeForm?: boolean;
  /** The owner. The app adds it when it registers a team's routes. */
  team?: string;
}

type RequiredKeys<Params> = undefined extends Params
  ? never
  : { [Key in keyof Params]-?: undefined extends Params[Key] ? never : Key }[keyof Params];

/** A path that names every one of the keys. */
type PathWith<Keys> = [Keys] extends [never]
  ? string
  : (Keys extends string ? (path: `${string}:${Keys}` | `${string}:${Keys}/${string}`) => void : never) extends (
        path: infer Path extends string,
      ) => void
    ? Path
    : never;

interface EntryOf<Name extends keyof RouteParamMap> extends Omit<AnyRouteEntry, 'component' | 'getComponent' | 'team'> {
  name: Name;
  path?: PathWith<RequiredKeys<RouteParamMap[Name]>>;
  linkParams?: { [Key in keyof NonNullable<RouteParamMap[Name]> & string]?: LinkCheck };
  component?: JSXElementConstructor<ScreenProps<Name>>;
  getComponent?: () => JSXElementConstructor<ScreenProps<Name>>;
}

/** One screen of a feature. Its name must be in `RouteParamMap`, and its component and path must fit the parameters. */
export type RouteEntry = { [Name in keyof RouteParamMap]: EntryOf<Name> }[keyof RouteParamMap];
