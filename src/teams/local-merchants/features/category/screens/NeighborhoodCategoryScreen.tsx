/*
 * Draws the page of one category. The screen splits its route params into a category token and
 * linked filters, and `Sections` builds the list from them. Because `Sections` is a component of
 * its own, its hooks, one of which reads a filter context, run inside `CategoryProviders`. If the
 * list has no rows, a message with a way to the neighborhood home takes its place.
 */
import { CONCIERGE_BAR_HEIGHT, ConciergeBar } from '@app/teams/platform/features/concierge-host/ConciergeBar';
import { usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import { NEIGHBORHOOD_CATEGORY_SHEET_TOKEN } from '@core/features/categories/tokens';
import { useCategoryTitle } from '@core/features/categories/use-category-config';
import { getFloatingDisplayKeys } from '@core/features/placements/category-display/lookups';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useDiningDeeplinkSync } from '../dining-params';
import type { LinkedFilters } from '../linked-filters';
import { CategoryProviders } from '../parts/CategoryProviders';
import { useLinkedFilters } from '../use-category-list';
import { useCategoryPage } from '../use-category-page';

function Sections({ categoryToken, linked }: { categoryToken: string; linked: LinkedFilters }) {
  const { navigateTo } = useZelkNavigation();
  const { list } = useCategoryPage({ categoryToken, clearScope: 'screen' });
  useLinkedFilters(categoryToken, linked);
  useDiningDeeplinkSync({ routeParams: linked, plxPlacementFiltered: usePlxPlacementFilteredContext() });

  if (list.data.length > 0) {
    // Adds the height of the concierge bar to the list's own bottom padding, so that the last row
    // can scroll clear of the bar. The new object replaces the list's container style, which is
    // why the old padding is carried over by hand.
    const paddingBottom = list.contentContainerStyle.paddingBottom + CONCIERGE_BAR_HEIGHT;
    return <PageList {...list} contentContainerStyle={{ paddingBottom }} />;
  }
  return (
    <Box p="padding-4xl">
      <EmptyState
        icon="map-pin-regular"
        title="We couldn’t find that category"
        action={{ label: 'Explore nearby', onPress: () => navigateTo('NeighborhoodHome') }}
      />
    </Box>
  );
}

export default function NeighborhoodCategoryScreen({ route }: ScreenProps<'NeighborhoodCategory'>) {
  // Missing params or a missing token lead to the general category sheet. Whatever else the route
  // holds becomes the linked filters: `{ categoryToken: 'DINING.CATEGORY', brand: 'x' }` leaves `{
  // brand: 'x' }`.
  const { categoryToken = NEIGHBORHOOD_CATEGORY_SHEET_TOKEN, ...linked } = route.params ?? {};
  const { navigateTo } = useZelkNavigation();
  const search = (
    <ButtonIcon
      icon="magnifying-glass-regular"
      color="secondary"
      treatment="ghost"
      accessibilityLabel="Search nearby"
      onPress={() => navigateTo('PlxSearchResults')}
    />
  );
  return (
    <CategoryProviders categoryToken={categoryToken}>
      <PageFrame title={useCategoryTitle(categoryToken)} leave="close" action={search}>
        <Sections categoryToken={categoryToken} linked={linked} />
        <ConciergeBar source="category" label={getFloatingDisplayKeys(categoryToken)[0]?.text} />
      </PageFrame>
    </CategoryProviders>
  );
}
