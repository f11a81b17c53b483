import { SIDE_MARGIN } from '@app/shared/listing-filters/styles';
import { useAnnouncedOffers } from '@app/shared/offers/use-announced-offers';
import { SEARCH_ALL_TEXTS, SEARCH_CONFIG } from '@core/features/categories/texts';
import type { CategoryListing } from '@core/features/categories/use-category-listing';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { SplitRow } from '@kit/layout/SplitRow';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { FilterChips } from './FilterChips';
import { FitnessDays } from './FitnessDays';
import { ListingSearchField } from './ListingSearchField';

const Failure = ({ text, onRetry }: { text: string; onRetry: () => void }) => (
  <Box role="alert" bg="element/background/container" radius="radius-md" style={styles.failure}>
    <SplitRow end={<RetryButton size="small" treatment="ghost" onRetry={onRetry} />}>
      <Row style={styles.reason}>
        <Icon token="warning-circle-regular" size="content-sm" />
        <Body.Xs style={styles.failureText}>{text}</Body.Xs>
      </Row>
    </SplitRow>
  </Box>
);

interface Props {
  categoryToken: string;
  listing: CategoryListing;
  /** The bar covers the rows that scroll under it. */
  background: ColorToken;
}

/** Everything that narrows a listing. It sticks to the top of its list. */
export function ListingFilterBar({ categoryToken, listing, background }: Props) {
  const { category, search, offers } = listing;
  // The cards come and go with the scrolling, so the row that stays numbers their footnotes.
  useAnnouncedOffers(offers);
  const texts = category ? SEARCH_CONFIG[category] : SEARCH_ALL_TEXTS;
  const chips = (
    <>
      {category === 'FITNESS' && <FitnessDays sideMargin={SIDE_MARGIN} />}
      <FilterChips categoryToken={categoryToken} listing={listing} />
    </>
  );
  const { failedQuery } = search;
  const isStale = listing.isError && offers.length > 0;

  return (
    <Box bg={background} gap="between-xs" py="padding-md" testID="listing-filter-bar">
      {texts ? (
        <ListingSearchField category={category} texts={texts} search={search}>
          {chips}
        </ListingSearchField>
      ) : (
        chips
      )}
      {failedQuery && (
        <Failure
          text="That search didn’t go through. These results don’t reflect it."
          onRetry={() => search.submit(failedQuery)}
        />
      )}
      {isStale && !failedQuery && <Failure text="We couldn’t update these results." onRetry={listing.retry} />}
    </Box>
  );
}

const styles = StyleSheet.create({
  failure: { marginHorizontal: SIDE_MARGIN, paddingLeft: 12, paddingVertical: 6 },
  reason: { gap: 8 },
  failureText: { flex: 1 },
});
