import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { residentialApi } from './requests';

const { getPropertyReviews, getResidentReview, likeReview, unflagReview, unlikeReview } = residentialApi.endpoints;

test('a failed unflag undoes only the edit that was applied', async () => {
  const review = { id: 'r', authorName: 'A', rating: 4, createdAt: '2026-01-02', likeCount: 0, flagCount: 2 };
  const page = { reviews: [{ ...review, isFlagged: false }], total: 1, averageRating: 4 };
  const fetcher = {
    get: async ({ url }: { url: string }) => ({ data: url === '/reviews/r' ? { ...review, isFlagged: true } : page }),
    delete: () => new Promise((_, reject) => setTimeout(reject, 50, new Error('down'))),
  };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const key = { propertyUuid: 'p', page: 0, size: 5 };
  await store.dispatch(getPropertyReviews.initiate(key));
  await store.dispatch(getResidentReview.initiate('r'));
  const flags = () =>
    [
      getResidentReview.select('r')(store.getState()).data,
      getPropertyReviews.select(key)(store.getState()).data?.reviews[0],
    ].map((entry) => `${entry?.isFlagged} ${entry?.flagCount}`);

  const request = store.dispatch(unflagReview.initiate({ ...key, reviewUuid: 'r' }));
  await new Promise((resolve) => setTimeout(resolve));
  expect(flags()).toEqual(['false 1', 'false 2']);
  await request;
  await new Promise((resolve) => setTimeout(resolve));
  expect(flags()).toEqual(['true 2', 'false 2']);
});

test('a like that is taken back at once is off on the service too, however slow the first request is', async () => {
  let answerLike = () => {};
  const put = () => new Promise<object>((resolve) => (answerLike = () => resolve({})));
  const remove = jest.fn(async () => ({}));
  const store = createAppStore({ fetcher: { put, delete: remove }, handleError: () => {} } as unknown as ThunkExtra);
  const target = { propertyUuid: 'p', page: 0, size: 5, reviewUuid: 'r' };
  void store.dispatch(likeReview.initiate(target));
  const unlike = store.dispatch(unlikeReview.initiate(target));
  await new Promise((resolve) => setTimeout(resolve));
  expect(remove).not.toHaveBeenCalled();
  answerLike();
  await unlike;
  expect(remove).toHaveBeenCalledTimes(1);
});

test('a like that was taken back is off when neither could be saved', async () => {
  const review = { id: 'r', rating: 4, createdAt: '2026-01-02', isLiked: false, likeCount: 5 };
  const fail = async () => Promise.reject(new Error('down'));
  const fetcher = { get: async () => ({ data: { reviews: [review] } }), put: fail, delete: fail };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const key = { propertyUuid: 'p', page: 0, size: 5 };
  await store.dispatch(getPropertyReviews.initiate(key));
  const target = { ...key, reviewUuid: 'r' };
  await Promise.all([likeReview, unlikeReview].map(({ initiate }) => store.dispatch(initiate(target))));
  await new Promise((resolve) => setTimeout(resolve));
  const [shown] = getPropertyReviews.select(key)(store.getState()).data?.reviews ?? [];
  expect(shown).toMatchObject({ isLiked: false, likeCount: 5 });
});

test.each([
  [
    'without its figures or a name',
    { reviews: [{ id: 'r', rating: 4, createdAt: '2026-01-02', likeCount: 0 }] },
    ['Resident'],
  ],
  ['before the first review', { reviews: null, total: 0, averageRating: null }, []],
])('a page of reviews %s is shown', async (_, page, authors) => {
  const fetcher = { get: async () => ({ data: page }) };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const { data } = await store.dispatch(getPropertyReviews.initiate({ propertyUuid: 'p', page: 0, size: 5 }));
  expect(data?.reviews.map(({ authorName }) => authorName)).toEqual(authors);
});
