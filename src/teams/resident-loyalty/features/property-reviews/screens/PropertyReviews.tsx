import { residentialApi, useGetPropertyReviewsQuery } from '@core/features/property-reviews/requests';
import type { PropertyReview, ReviewPageKey } from '@core/features/property-reviews/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { pluralizeUnit } from '@core/services/text/words';
import { formatCalendarDate, toPastDay } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Rows } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { ServicePage, showFailure, useResidency } from '../../../parts/service-page';
import { StarIcons } from '../parts/StarIcons';
import { UserReviewSubmission } from '../parts/UserReviewSubmission';

const PAGE_SIZE = 5;

const { likeReview, unlikeReview, flagReview, unflagReview } = residentialApi.endpoints;

function ReviewRow({ review, pageKey }: { review: PropertyReview; pageKey: ReviewPageKey }) {
  const dispatch = useAppDispatch();
  const { id, authorName, rating, text, createdAt, isOwn, isLiked, likeCount, isFlagged } = review;
  async function send({ initiate }: Pick<typeof likeReview, 'initiate'>) {
    const { error } = await dispatch(initiate({ ...pageKey, reviewUuid: id }, { track: false }));
    if (error) showFailure(getErrorMessage(error, 'We couldn’t save that. Please try again.'));
  }
  return (
    <Box gap="between-sm" py="padding-3xl">
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-md">
        <Strong.Xxs>{isOwn ? 'You' : authorName}</Strong.Xxs>
        <Secondary.Xs>{formatCalendarDate(toPastDay(createdAt), 'MMM D, YYYY')}</Secondary.Xs>
      </Box>
      <StarIcons score={rating} size="small" noMargin />
      {text !== '' && <Paragraph.Sm>{text}</Paragraph.Sm>}
      {!isOwn && (
        <Box flexDirection="row" flexWrap="wrap" gap="between-sm">
          <Button
            content={`Helpful (${likeCount})`}
            leftIcon={isLiked ? 'thumbs-up-fill' : 'thumbs-up-regular'}
            color={isLiked ? 'primary' : 'secondary'}
            aria-pressed={isLiked}
            accessibilityHint={authorName}
            size="small"
            onPress={() => void send(isLiked ? unlikeReview : likeReview)}
          />
          <Button
            content={isFlagged ? 'Reported' : 'Report'}
            leftIcon={isFlagged ? 'flag-fill' : 'flag-regular'}
            treatment="ghost"
            accessibilityHint={authorName}
            size="small"
            onPress={() => void send(isFlagged ? unflagReview : flagReview)}
          />
          <SpokenMessage text={isFlagged ? 'Review reported' : 'Review no longer reported'} />
        </Box>
      )}
    </Box>
  );
}

/** One page of reviews, followed by the next once the member asks for it. */
function Reviews({ propertyUuid, page }: Omit<ReviewPageKey, 'size'>) {
  const pageKey = { propertyUuid, page, size: PAGE_SIZE };
  const [showsNext, setShowsNext] = useState(false);
  return (
    <QueryView
      query={useGetPropertyReviewsQuery(pageKey)}
      errorTitle="We couldn’t load the reviews"
      isEmpty={({ reviews, total = reviews.length }) => page === 0 && total === 0}
      empty={
        <EmptyState icon="star-regular" title="No reviews yet" text="Be the first to share what it’s like here." />
      }
    >
      {({ reviews, total, averageRating, sentCount }) => (
        <Box>
          {page === 0 && averageRating !== undefined && (
            <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-md">
              <Strong.Lg>{averageRating.toFixed(1)}</Strong.Lg>
              <StarIcons score={averageRating} size="small" noMargin />
              {total !== undefined && (
                <Secondary.Sm>
                  {pluralizeUnit({ count: total, singularUnitName: 'review', showCount: true })}
                </Secondary.Sm>
              )}
            </Box>
          )}
          <Rows>
            {reviews.map((review) => (
              <ReviewRow key={review.id} review={review} pageKey={pageKey} />
            ))}
            {showsNext && <Reviews propertyUuid={propertyUuid} page={page + 1} />}
          </Rows>
          {/* “Show more” makes way for them. */}
          <SpokenMessage text={showsNext ? 'Showing more reviews' : undefined} />
          {!showsNext && (total === undefined ? sentCount === PAGE_SIZE : (page + 1) * PAGE_SIZE < total) && (
            <Button content="Show more" color="secondary" behavior="fill" onPress={() => setShowsNext(true)} />
          )}
        </Box>
      )}
    </QueryView>
  );
}

function Content() {
  const { propertyUuid } = useResidency();
  return (
    <Page title="Reviews" testID="property-reviews">
      <UserReviewSubmission propertyUuid={propertyUuid} />
      <Reviews propertyUuid={propertyUuid} page={0} />
    </Page>
  );
}

export default function PropertyReviewsScreen() {
  return (
    <ServicePage>
      <Content />
    </ServicePage>
  );
}
