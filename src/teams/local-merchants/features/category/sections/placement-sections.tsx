/*
 * Draws the placements of one screen in three ways. Each section asks `usePLXScreenPlacements` for
 * the same screen id and takes its share of the answer: the placement that its entry names, the
 * header lists as one block of rows, or what remains. The remainder is worked out from the page's
 * whole `mainBodyConfig`, so what the other sections draw isn't repeated there.
 */
import { Progressive } from '@app/shared/offers/Progressive';
import { PLXComponentV2 } from '@app/teams/member-rewards/features/placements/PLXComponentV2';
import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { useFilterContext } from '@core/features/categories/filter-state';
import { resolvePlxPlacementName } from '@core/features/categories/list-items';
import type { CategoryPage, CategorySectionProps } from '@core/features/categories/section-props';
import type { DisplayScreenPlacement } from '@core/features/placements/records';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { DefaultListSkeleton } from '@kit/controls/skeletons/DefaultListSkeleton';
import { ErrorState } from '@kit/screen/states';
import { PlxPlacementFilteredLoading } from '../parts/listing-rows';

const isHeaderList = ({ blockDisplayMobile }: DisplayScreenPlacement) => blockDisplayMobile?.variant === 'HEADER_LIST';

/** Sections that say for the whole page that its placements couldn't be loaded. */
const TELLS_OF_FAILURE = ['plxPlacementArray', 'plxPlacementFiltered'];

/** The one placement that the entry names. */
export function PlxPlacementSection(props: CategorySectionProps) {
  const { config, plxScreenId, environment, locationCoordinates, isPlaceAwaited, mainBodyConfig } = props;
  const { data, isError, error, refetch } = usePLXScreenPlacements(plxScreenId);
  // Stays silent if another section reports the failure: a page with three named placements and an
  // array shows one message, not four. Data that is already there is still drawn despite an error.
  if (!data && isError && !mainBodyConfig.some(({ key }) => TELLS_OF_FAILURE.includes(key))) {
    return <ErrorState title="We couldn’t load these offers" onRetry={refetch} error={error} />;
  }
  const wanted = resolvePlxPlacementName(config, environment);
  // Nothing is drawn while the answer is loading or if it lacks the wanted name.
  const item = data?.placements.find(({ name }) => name === wanted);
  return item ? <PlxPlacementRenderer source="plx" {...{ item, locationCoordinates, isPlaceAwaited }} /> : null;
}

/** The screen's placements that no other section of the page draws. */
export function PlxPlacementArraySection({ plxScreenId, environment, mainBodyConfig, ...page }: CategoryPage) {
  const { data, isLoading, isError, error, refetch } = usePLXScreenPlacements(plxScreenId);
  const { selectedFilterId } = useFilterContext();
  if (isLoading) return <PlxPlacementFilteredLoading useFallbackLoading />;
  if (!data)
    return isError ? <ErrorState title="We couldn’t load these places" onRetry={refetch} error={error} /> : null;

  // Entries that resolve to no name add nothing to the list. If the page names 'a' and 'b' and the
  // screen has 'a', 'b' and 'c', 'c' is left for this section.
  const named = mainBodyConfig.flatMap((config) => resolvePlxPlacementName(config, environment) ?? []);
  // Header lists are left out only if the page has a row section to draw them. Without this check
  // they would appear nowhere on pages that have none.
  const hasRows = mainBodyConfig.some(({ key }) => key === 'plxPlacementRow');
  const placements = data.placements.filter(
    (item) => !named.includes(item.name ?? '') && !(hasRows && isHeaderList(item)),
  );
  // A selected category reaches each placement as a list of one; with none selected, `filters` is
  // undefined.
  return (
    <Progressive initialCount={2}>
      {placements.map((item) => (
        <PlxPlacementRenderer
          key={item.id}
          item={item}
          source="plx"
          applyPresetFilters
          locationCoordinates={page.locationCoordinates}
          isPlaceAwaited={page.isPlaceAwaited}
          filters={selectedFilterId ? { categories: [selectedFilterId] } : undefined}
        />
      ))}
    </Progressive>
  );
}

/**
 * Makes one block out of all header lists. Each placement becomes a row that carries its heading,
 * description, icon and the name of its recommendation model.
 */
export function PlxPlacementRowSection({ plxScreenId, locationCoordinates, mainBodyConfig }: CategoryPage) {
  const { data, isLoading } = usePLXScreenPlacements(plxScreenId);
  if (isLoading) return <DefaultListSkeleton sectionCount={1} itemsPerSection={2} sectionPadding={0} />;
  const rows = (data?.placements ?? []).filter(isHeaderList).map((item) => ({
    header: item.heading ?? '',
    subHeader: item.description ?? '',
    recommendationModel: item.recommendationModel?.name,
    iconName: item.iconName,
  }));
  if (rows.length === 0) return null;
  // The block's title comes from the section's own entry in the page config, not from the
  // placements.
  const heading = mainBodyConfig.find(({ key }) => key === 'plxPlacementRow')?.content?.title;
  return (
    <PLXComponentV2
      displayType="LIST"
      listOfferConfig={rows}
      headerProps={{ heading }}
      locationCoordinates={locationCoordinates}
    />
  );
}
