import { ZELK_FOR_YOU_GENERAL_QUERY } from '@core/services/content/queries/zelk-for-you';
import { useContentQuery } from '@core/services/content/use-content-query';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Box } from '@kit/styles/Box';
import { CheckRides } from './CheckRides';
import { HomeFeed } from './HomeFeed';

/** What an article's picture takes on the sharpest screens; without a size it comes as it was uploaded. */
const ARTICLE_PICTURE = { width: 720, height: 405 };

export const useEditorialFeed = () =>
  useContentQuery(ZELK_FOR_YOU_GENERAL_QUERY, { variables: ARTICLE_PICTURE, useCache: true });

/** For a guest. It comes after the first screen; without it the screen is whole all the same. */
export default function FeedFromService() {
  const { data, loading } = useEditorialFeed();
  return (
    <>
      <CheckRides />
      {data?.zelkForYou && <HomeFeed blocks={data.zelkForYou.blocks} />}
      {!data?.zelkForYou && loading && <FeedSkeleton />}
    </>
  );
}

export const FeedSkeleton = () => (
  <Box gap="between-lg">
    <Skeleton width={140} height={22} />
    <Skeleton height={56} borderRadius={12} />
    <Skeleton height={56} borderRadius={12} />
  </Box>
);
