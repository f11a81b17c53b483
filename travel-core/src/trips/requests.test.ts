import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { tripsApi } from './requests';

const { reviewActivity, reviewSavedItem } = tripsApi.endpoints;

test('a review says only what the member gave, about the item that a link names', async () => {
  const post = jest.fn().mockResolvedValue({ data: {} });
  const { dispatch } = createAppStore({ fetcher: { post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const item = { tripId: '../../wallet', savedItemId: '7' };
  await dispatch(reviewSavedItem.initiate(item));
  await dispatch(reviewSavedItem.initiate({ ...item, userNote: 'Too early' }));
  await dispatch(reviewActivity.initiate({ tripId: 't', activityId: 'a?b', state: 'USER_ACCEPTED' }));
  expect(post.mock.calls.map(([{ url, body }]) => [url, body])).toEqual([
    ['/travel/trips/..%2F..%2Fwallet/saved-items/7/review', {}],
    ['/travel/trips/..%2F..%2Fwallet/saved-items/7/review', { userNote: 'Too early' }],
    ['/travel/trips/t/activities/a%3Fb/review', { state: 'USER_ACCEPTED' }],
  ]);
});
