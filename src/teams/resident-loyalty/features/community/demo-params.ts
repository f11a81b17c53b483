/*
 * Maps three community routes to sample parameters, each with a text in `shows`, such as "Create a
 * post".
 */
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  CommunityPostsStack: { params: undefined, shows: 'Create a post' },
  CommunityPostDetail: { params: { activityId: 'ac-post-2' }, shows: 'You are a hero.' },
  CommunityPostProfile: { params: { userId: 'neighbor-leo-fontaine', userName: 'Leo Fontaine' }, shows: 'Profile' },
};
