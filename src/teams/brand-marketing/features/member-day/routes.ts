/*
 * Registers the member day's screens and the parameters each one takes. Every screen module is
 * behind a dynamic import wrapped in `lazyScreen`, so this list can be loaded without importing
 * the screens directly. `VelloraTab` and `VelloraSheet` share one module; the sheet differs in
 * being a modal and in having no path.
 */
import { isAndroid } from '@core/services/config/platform-facts';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

/**
 * Merges these names into the app-wide `RouteParamMap`, from which `ScreenProps<'Article'>` and
 * its like get their types. A name added here also needs an entry in `memberDayScreens`, as the
 * types alone register nothing.
 */
declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** The member day's hub. */
    VelloraTab: undefined;
    /** The hub over the current screen. */
    VelloraSheet: undefined;
    VelloraOffer: { slug: string };
    VelloraOfferVideo: { slug: string };
    Collaboration: { collaborationId: string };
    CeoLetter: undefined;
    Article: { recordId: string };
    FitnessEditorial: { recordId: string };
    /** For content that needs a newer version of the app. */
    UpdateApp: undefined;
  }
}

/**
 * Used as `getId`, which makes the record part of a screen's identity. Opening article "b" from
 * article "a" then gives a new screen rather than new parameters on the current one. Missing
 * parameters give undefined.
 */
const recordIdOf = ({ params }: { params?: object }) => (params as { recordId?: string } | undefined)?.recordId;

export const memberDayScreens: RouteEntry[] = [
  { name: 'VelloraTab', path: 'vellora', getComponent: lazyScreen(() => import('./screens/VelloraEntry')) },
  {
    name: 'VelloraSheet',
    getComponent: lazyScreen(() => import('./screens/VelloraEntry')),
    options: { presentation: 'modal' },
  },
  {
    name: 'VelloraOffer',
    path: ScreenPaths.VelloraOffer,
    getComponent: lazyScreen(() => import('./screens/VelloraOfferScreen')),
  },
  {
    name: 'VelloraOfferVideo',
    path: ScreenPaths.VelloraOfferVideo,
    getComponent: lazyScreen(() => import('./screens/VelloraOfferVideoScreen')),
    options: { animation: isAndroid ? 'none' : 'default' },
  },
  {
    name: 'Collaboration',
    path: 'vellora/collaborations/:collaborationId',
    getComponent: lazyScreen(() => import('./screens/CollaborationScreen')),
  },
  {
    name: 'CeoLetter',
    path: ScreenPaths.CeoLetter,
    getComponent: lazyScreen(() => import('./screens/CeoLetterScreen')),
    options: { presentation: 'modal' },
  },
  {
    name: 'Article',
    path: ScreenPaths.Article,
    getId: recordIdOf,
    getComponent: lazyScreen(() => import('./screens/ArticleScreen')),
  },
  {
    name: 'FitnessEditorial',
    path: ScreenPaths.FitnessEditorial,
    getId: recordIdOf,
    getComponent: lazyScreen(() => import('./screens/FitnessEditorialScreen')),
  },
  {
    name: 'UpdateApp',
    path: ScreenPaths.UpdateApp,
    getComponent: lazyScreen(() => import('./screens/UpdateAppScreen')),
  },
];
