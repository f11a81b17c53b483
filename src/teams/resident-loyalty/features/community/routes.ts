import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { StackParams } from '@core/services/navigation/route-params';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CommunityPostsStack: StackParams<'CommunityPostsFeed' | 'CommunityPostDetail' | 'CommunityPostProfile'> | undefined;
    CommunityPostsFeed: undefined;
    CommunityPostDetail: { activityId: string; fromProfile?: boolean; profileUserId?: string };
    CommunityPostProfile: { userId: string; userName?: string; imageUri?: string; createdAt?: string };
  }
}

const screenOfStack = lazyScreen(() => import('./screens/StepOfCommunity'));

export const communityScreens: RouteEntry[] = [
  {
    name: 'CommunityPostsStack',
    path: 'my-home/community',
    getComponent: lazyScreen(() => import('./screens/CommunityPostsStack')),
  },
  { name: 'CommunityPostsFeed', getComponent: screenOfStack },
  { name: 'CommunityPostDetail', getComponent: screenOfStack },
  { name: 'CommunityPostProfile', getComponent: screenOfStack },
];
