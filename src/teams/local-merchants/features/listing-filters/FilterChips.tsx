import type { FilterSheetProps } from '@app/shared/listing-filters/FilterSheet';
import { SIDE_MARGIN } from '@app/shared/listing-filters/styles';
import { describeVisit } from '@app/shared/listing-filters/texts';
import { getActiveDefinitions, getDateTimeHandoffGroupKeys } from '@core/features/categories/filter-rules';
import { usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { CategoryListing } from '@core/features/categories/use-category-listing';
import { useShowPollingRefreshButton } from '@core/features/placements/rank-polling';
import { ZelkCategory } from '@core/features/placements/types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useClock } from '@core/services/time/use-time';
import { ChipAssist } from '@kit/controls/chips/ChipAssist';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useChosenPlace } from '@kit/layout/use-chosen-place';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const FilterSheet = lazyPart(() => import('@app/shared/listing-filters/FilterSheet'));

const IMAGE_SIZE = 20;

/** An empty baseline makes Clear drop the reservation time too. */
const NO_FILTERS = {};

/**
 * The filter to bring into sight. The list draws the chips twice while they stick to its top, and a press on the one row
 * is to show in the other. Taking one back leads to no other.
 */
function useLatestChoice(chosen: string[]) {
  const [last, setLast] = useState({ chosen, latest: chosen[0] });
  if (chosen.join() !== last.chosen.join())
    setLast({ chosen, latest: chosen.find((key) => !last.chosen.includes(key)) });
  return last.latest;
}

/** The way into the filter sheet, then the quick filters and the filters that came with the results. */
export function FilterChips({ categoryToken, listing }: { categoryToken: string; listing: CategoryListing }) {
  const state = usePlxPlacementFilteredContext();
  const canRefresh = useShowPollingRefreshButton(categoryToken);
  const [sheet, setSheet] = useState<Pick<FilterSheetProps, 'title' | 'focusedGroupKeys'>>();
  const { category, definitions, quickFilters, resultDrivenFilters } = listing;
  const filters = state.effectiveCategoryFilters;
  const visit = useClock(() => describeVisit(filters));
  const chosen = [
    ...(listing.activeQuickFilter ? [listing.activeQuickFilter.key] : []),
    ...state.activeResultFilterKeys,
  ];
  const { chosenPlace, placeOf } = useChosenPlace(useLatestChoice(chosen));
  if (!category) return null;

  const count = getActiveDefinitions(filters, definitions, category).length;
  const visitGroups = category === ZelkCategory.DINING ? getDateTimeHandoffGroupKeys(definitions) : [];
  const quickChips = quickFilters.map(({ key, label, iconName, image }) => (
    <View key={key} onLayout={placeOf(key)}>
      <ChipSelect
        content={label}
        leadingIcon={image ? undefined : iconName}
        leading={image && <CoreImage source={{ uri: image }} width={IMAGE_SIZE} alt="" style={styles.image} />}
        isSelected={key === listing.activeQuickFilter?.key}
        onPress={() => listing.toggleQuickFilter(key)}
      />
    </View>
  ));
  // The member didn't choose a link's filter, so it stands where they can see it.
  const linkedChip = quickChips.find(({ key }) => key === state.deeplinkQuickFilterKey);

  return (
    <>
      <HorizontalScroller
        role="group"
        aria-label="Filters"
        chosenPlace={chosenPlace}
        contentContainerStyle={styles.chips}
      >
        {definitions.length > 0 && (
          <ChipSelect
            content={count > 0 ? `Filters · ${count}` : 'Filters'}
            leadingIcon="funnel-regular"
            isSelected={count > 0}
            onPress={() => setSheet({})}
          />
        )}
        {linkedChip}
        {canRefresh && <ChipAssist content="Refresh" leadingIcon="arrow-clockwise-regular" onPress={listing.retry} />}
        {visitGroups.length > 0 && (
          <ChipSelect
            content={visit || 'Guests & time'}
            leadingIcon="users-regular"
            isSelected={Boolean(visit)}
            onPress={() => setSheet({ title: 'Guests and time', focusedGroupKeys: visitGroups })}
          />
        )}
        {quickChips.filter((chip) => chip !== linkedChip)}
        {resultDrivenFilters.map(({ key, label = key }) => (
          <View key={key} onLayout={placeOf(key)}>
            <ChipSelect
              content={label}
              isSelected={state.activeResultFilterKeys.has(key)}
              onPress={() => state.toggleResultFilter(key)}
            />
          </View>
        ))}
      </HorizontalScroller>
      {sheet && (
        <Suspense fallback={null}>
          <FilterSheet
            {...sheet}
            category={category}
            definitions={definitions}
            initialFilters={filters}
            filtersClearBaseline={NO_FILTERS}
            onApply={state.applyMemberFilters}
            onClosed={() => setSheet(undefined)}
          />
        </Suspense>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  chips: { gap: 8, paddingVertical: 4, paddingHorizontal: SIDE_MARGIN },
  image: { width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: IMAGE_SIZE / 2, overflow: 'hidden' },
});
