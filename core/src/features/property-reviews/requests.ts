import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { editAtOnce } from '@core/services-query/edit-at-once';
import type { CacheEdit } from '@core/services-query/edit-on-success';
import type { Send } from '@core/services-query/send-change';
import { createSendInTurn } from '@core/services-query/send-in-turn';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { OwnReview, PropertyReview, ReviewPage, ReviewPageKey, ReviewTarget } from './types';

const reviewSchema = s.object<PropertyReview>({
  id: s.string,
  authorName: s.withDefault(s.string, 'Resident'),
  rating: s.number,
  text: s.withDefault(s.string, ''),
  createdAt: s.dateString,
  likeCount: s.withDefault(s.number, 0),
});
const pageSchema = s.counted(
  'reviews',
  s.object<ReviewPage>({
    reviews: s.withDefault(s.list(reviewSchema), []),
    total: s.optional(s.number),
    averageRating: s.optional(s.number),
  }),
);

const service = { auth: true, svc: Svc.ResidentialPropertyReactive };

const reviewsApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['PropertyReviews'] }).injectEndpoints({
  endpoints: (build) => ({
    getPropertyReviews: build.query<ReturnType<typeof pageSchema>, ReviewPageKey>({
      query: ({ propertyUuid, page, size }) => ({
        ...service,
        method: 'get',
        url: path`/property/${propertyUuid}/reviews`,
        params: { page, size },
        schema: pageSchema,
      }),
      providesTags: ['PropertyReviews'],
    }),
    getResidentReview: build.query<PropertyReview, string>({
      query: (reviewId) => ({ ...service, method: 'get', url: path`/reviews/${reviewId}`, schema: reviewSchema }),
      providesTags: ['PropertyReviews'],
    }),
    getOwnReview: build.query<OwnReview, string>({
      query: (propertyUuid) => ({
        ...service,
        method: 'get',
        url: path`/property/${propertyUuid}/own-review`,
        schema: s.object<OwnReview>({
          reviewId: s.optional(s.string),
          suggestions: s.withDefault(s.array(s.string), []),
        }),
      }),
      providesTags: ['PropertyReviews'],
    }),
  }),
});

const MARKS = {
  like: { isSet: 'isLiked', count: 'likeCount' },
  flag: { isSet: 'isFlagged', count: 'flagCount' },
} as const;

const sendMark = createSendInTurn();

/** Sets or clears a like or a flag optimistically. A failure undoes exactly the edits that were applied. */
function markEndpoint(mark: keyof typeof MARKS, value: boolean) {
  const { isSet, count } = MARKS[mark];
  const { updateQueryData } = reviewsApi.util;
  return {
    queryFn: ({ reviewUuid }: ReviewTarget, api: { signal: AbortSignal }, _options: unknown, send: Send) =>
      sendMark(send, { ...service, method: value ? 'put' : 'delete', url: path`/reviews/${reviewUuid}/${mark}` }, api),
    ...editAtOnce(({ reviewUuid, ...pageKey }: ReviewTarget): CacheEdit[] => {
      function edit(review?: PropertyReview) {
        if (!review || review[isSet] === value) return;
        review[isSet] = value;
        review[count] += value ? 1 : -1;
      }
      return [
        updateQueryData('getResidentReview', reviewUuid, edit),
        updateQueryData('getPropertyReviews', pageKey, ({ reviews }) =>
          edit(reviews.find(({ id }) => id === reviewUuid)),
        ),
      ];
    }),
    /** Of several quick changes, those that failed can't tell what the others have left. */
    invalidatesTags: (_: unknown, error: unknown) => (error ? (['PropertyReviews'] as const) : []),
  };
}

export const residentialApi = reviewsApi.injectEndpoints({
  endpoints: (build) => ({
    likeReview: build.mutation<unknown, ReviewTarget>(markEndpoint('like', true)),
    unlikeReview: build.mutation<unknown, ReviewTarget>(markEndpoint('like', false)),
    flagReview: build.mutation<unknown, ReviewTarget>(markEndpoint('flag', true)),
    unflagReview: build.mutation<unknown, ReviewTarget>(markEndpoint('flag', false)),
    /** Replaces the member's earlier review of the property. */
    submitReview: build.mutation<PropertyReview | undefined, { propertyUuid: string; rating: number; text: string }>({
      query: ({ propertyUuid, ...body }) => ({
        ...service,
        method: 'put',
        url: path`/property/${propertyUuid}/own-review`,
        body,
        // Any 2xx is a review; without its record, the page is read again.
        schema: s.orElse(reviewSchema, undefined),
      }),
      /** The member's first review shows at once, rather than when it has been read. */
      onQueryStarted(_, { dispatch, queryFulfilled }) {
        queryFulfilled.then(
          ({ data }) => data && dispatch(reviewsApi.util.upsertQueryData('getResidentReview', data.id, data)),
          () => undefined,
        );
      },
      invalidatesTags: (_, error) => (error ? [] : ['PropertyReviews']),
    }),
  }),
});

export const { useGetPropertyReviewsQuery, useGetResidentReviewQuery, useGetOwnReviewQuery, useSubmitReviewMutation } =
  residentialApi;
