import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry, ScreenOptions } from '@core/services/navigation/route-entry';
import type { BlogPost, VideoAsset } from './types';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AmbrelEntryFlow: undefined;
    AmbrelApplication: undefined;
    AmbrelFeed: undefined;
    /** Without `blogPost`, as after a link, the post is found in the feed. */
    AmbrelFeedDetail: { postId: string; blogPost?: BlogPost; fromPage?: 'list' };
    AmbrelOfferSheet: { id: string };
    AmbrelVideoSheet: { video: VideoAsset; blogPost: Pick<BlogPost, 'id' | 'title'> };
  }
}

const modal: ScreenOptions = { presentation: 'modal' };

export const circleScreens: RouteEntry[] = [
  {
    name: 'AmbrelEntryFlow',
    path: 'ambrel',
    getComponent: lazyScreen(() => import('./screens/AmbrelEntryFlow')),
  },
  {
    name: 'AmbrelApplication',
    path: 'ambrel/apply',
    getComponent: lazyScreen(() => import('./screens/AmbrelApplication')),
  },
  {
    name: 'AmbrelFeed',
    path: 'ambrel/feed',
    getComponent: lazyScreen(() => import('./screens/AmbrelFeed')),
  },
  {
    name: 'AmbrelFeedDetail',
    path: 'ambrel/feed/:postId',
    getComponent: lazyScreen(
      () => import('./screens/AmbrelFeedDetail'),
      () => import('./screens/AmbrelOfferSheet'),
    ),
  },
  {
    name: 'AmbrelOfferSheet',
    path: 'ambrel/offers/:id',
    options: modal,
    getComponent: lazyScreen(() => import('./screens/AmbrelOfferSheet')),
  },
  {
    name: 'AmbrelVideoSheet',
    options: modal,
    getComponent: lazyScreen(() => import('./screens/AmbrelVideoSheet')),
  },
];
