/*
 * Draws buttons that either filter the page they stand on or lead to another category. The
 * section's `filterTarget` picks one of three components, which supply the buttons and what a
 * press does, while `Buttons` handles drawing, haptics and tracking. Brand tiles are the
 * exception, with a banner in place of `Buttons`. The selected filter lives in contexts rather
 * than in this section, so that other sections can read it.
 */
import { SIDE_MARGIN } from '@app/shared/listing-filters/styles';
import { useFilterContext, usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { categoryEntriesOf, isNeighborhoodCategorySheetToken } from '@core/features/categories/tokens';
import type { NeighborhoodCategoryEntry } from '@core/features/categories/types';
import { isMindbodyBrand, MINDBODY_FEATURE_FLAG } from '@core/features/fitness/brands';
import { useFlag } from '@core/features/flags/flag-client';
import { ALL_PLACEMENT_NAME } from '@core/features/placements/category-display/configs';
import { useAppDispatch } from '@core/features/store/hooks';
import { useMarketplaceRedesignEnabled } from '@core/services/content/navigation-tabs';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { triggerHaptic } from '@platform/haptics';
import { useRoute } from '@react-navigation/native';
import { type ReactNode, Suspense, useState } from 'react';
import { StyleSheet } from 'react-native';
import { FitnessBrandsBannerSkeleton } from '../../fitness-classes/brands/skeletons';
import { trackFilterNavigationPress } from '../events';
import { openNeighborhoodCategory } from '../open-category';
import { RewardsChip } from '../parts/chips';

const FitnessBrandsBanner = lazyPart(() => import('../../fitness-classes/brands/FitnessBrandsBanner'));
const AllCategoriesSheet = lazyPart(() => import('../parts/AllCategoriesSheet'));

interface NavigationButton {
  id: string;
  label: string;
  icon?: string;
}

/**
 * Generic over the button, so `onSelect` gets back the very object that stood in `buttons`, extra
 * fields included. `CategoryButtons` relies on that to compare entries by reference and to open
 * them.
 */
interface ButtonsProps<Button> extends CategorySectionProps {
  buttons: readonly Button[];
  /** Left out where the buttons lead away and none stays selected. */
  selectedId?: string | null;
  onSelect: (button: Button) => void;
  /** Follows the buttons in a row. */
  trailing?: ReactNode;
}

/**
 * `selectedId` has two kinds of "none". With undefined the buttons aren't toggles and carry no
 * `aria-pressed`; with null they are toggles, and each reports that it isn't pressed.
 */
function Buttons<Button extends NavigationButton>({
  buttons,
  selectedId,
  onSelect,
  trailing,
  ...section
}: ButtonsProps<Button>) {
  // Just 'largeIconTiles' wraps into a grid. Any other type, or missing content, gives a row that
  // scrolls sideways, and `trailing` belongs to that row alone.
  const isGrid = section.config.content?.buttonType === 'largeIconTiles';
  const tiles = buttons.map((button) => {
    const isSelected = button.id === selectedId;
    const color = isSelected ? 'action/foreground/content/primary' : SECONDARY_COLOR;
    return (
      <PressTarget
        key={button.id}
        aria-pressed={selectedId === undefined ? undefined : isSelected}
        style={isGrid && styles.gridCell}
        onPress={() => {
          triggerHaptic('impactLight');
          // Tracking isn't awaited, so the selection doesn't wait for it.
          void trackFilterNavigationPress(section.categoryToken, button.id);
          onSelect(button);
        }}
      >
        <Box
          bg="element/background/surface"
          radius="radius-lg"
          borderColor={isSelected ? color : 'element/foreground/contour/divider'}
          style={[styles.tile, Boolean(button.icon) && (isGrid ? styles.largeTile : styles.iconTile)]}
        >
          {Boolean(button.icon) && (
            <Icon token={button.icon ?? ''} size={isGrid ? 'content-md' : 'content-xs'} color={color} />
          )}
          <Label.Sm weight="emphasis" color={color}>
            {button.label}
          </Label.Sm>
        </Box>
      </PressTarget>
    );
  });
  if (isGrid) return <Box style={styles.grid}>{tiles}</Box>;
  return (
    <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
      {tiles}
      {trailing}
    </HorizontalScroller>
  );
}

/** Each button shows one placement in the page's listing. Pressing it again shows everything. */
function PlacementButtons(section: CategorySectionProps) {
  const { activeFilterId, setActiveFilterId } = usePlxPlacementFilteredContext();
  const { content, placementNames } = section.config;
  const hasMindbody = useFlag(MINDBODY_FEATURE_FLAG);
  // Without the flag the Mindbody brands are dropped here, before anything below looks at the
  // buttons.
  const buttons = (content?.buttons ?? []).filter(({ id }) => hasMindbody || !isMindbodyBrand(id));
  // The button whose id the config maps to the placement of everything stands for "no filter". It
  // is never stored as the active filter by a press; null is stored, and the next line shows null
  // as this button being selected.
  const all = buttons.find(({ id }) => placementNames?.[id] === ALL_PLACEMENT_NAME);
  const selectedId = activeFilterId ?? all?.id ?? null;
  // With an all button 'x' and another button 'a': pressing 'a' stores 'a', pressing 'a' again
  // stores null, and pressing 'x' stores null too.
  const select = ({ id }: { id: string }) => setActiveFilterId(id === activeFilterId || id === all?.id ? null : id);
  if (content?.buttonType === 'brandTiles') {
    // The banner doesn't go through `Buttons`, so its presses have to be tracked here.
    const track = ({ id }: { id: string }) => void trackFilterNavigationPress(section.categoryToken, id);
    return (
      <Suspense fallback={<FitnessBrandsBannerSkeleton />}>
        <FitnessBrandsBanner
          tiles={buttons}
          selectedId={selectedId}
          onSelect={(tile) => {
            track(tile);
            select(tile);
          }}
        />
      </Suspense>
    );
  }
  return <Buttons {...section} buttons={buttons} selectedId={selectedId} onSelect={select} />;
}

/** Each button's id is the offer category that it narrows the page's placements to. */
function OfferCategoryButtons(section: CategorySectionProps) {
  // One category at a time: with 'a' selected, 'b' replaces it, and 'a' again clears it to null.
  // `PlxPlacementArraySection` reads the same value and passes it on as a filter.
  const { selectedFilterId, setSelectedFilterId } = useFilterContext();
  return (
    <Buttons
      {...section}
      buttons={section.config.content?.buttons ?? []}
      selectedId={selectedFilterId}
      onSelect={({ id }) => setSelectedFilterId(id === selectedFilterId ? null : id)}
    />
  );
}

/**
 * Builds an entry that doesn't come from the config, in the same shape, so that it can be listed
 * or opened like a configured one.
 */
const extraEntry = (id: string, label: string, icon: string, categoryToken = ''): NeighborhoodCategoryEntry => ({
  id,
  label,
  icon,
  categoryToken,
  merchantCategory: null,
});
/**
 * Recognized by reference in `CategoryButtons`, so it has to stay one shared object. A press on it
 * shows the sheet and never opens its token.
 */
const ALL_CATEGORIES = extraEntry('all', 'All', 'list-bullets-regular');
const REWARDS = extraEntry('rewards', 'Rewards', '', 'REWARDS.CATEGORY');

/**
 * These buttons lead away, so no `selectedId` is passed and none is drawn as selected.
 */
function CategoryButtons(section: CategorySectionProps) {
  const dispatch = useAppDispatch();
  const { navigateTo, navigation } = useZelkNavigation();
  // The sheet is mounted just while this is true, so its lazy module isn't rendered before the
  // first press on "All". Until it has loaded, the fallback shows nothing.
  const [isBrowsing, setBrowsing] = useState(false);
  // Away from this route the flag below is true whatever the redesign hook returns. The hook has
  // to stay first in that `||`: behind `!isOnMap` it would be skipped on some routes, and hooks
  // must be called on every render.
  const isOnMap = useRoute().name === 'NeighborhoodHome';
  // Only the Nearby tab has a category sheet.
  const appMarketplaceRedesign = useMarketplaceRedesignEnabled() || !isOnMap;
  // The general sheet's row gets "All" in front and the rewards chip behind. Any other category
  // shows just its configured entries.
  const isNeighborhood = isNeighborhoodCategorySheetToken(section.categoryToken);
  const entries = categoryEntriesOf(section.config);
  const open = (entry: NeighborhoodCategoryEntry) =>
    openNeighborhoodCategory(entry, { dispatch, navigateTo, navigation, appMarketplaceRedesign });

  return (
    <>
      <Buttons
        {...section}
        buttons={isNeighborhood ? [ALL_CATEGORIES, ...entries] : entries}
        trailing={isNeighborhood && <RewardsChip onPress={() => open(REWARDS)} />}
        onSelect={(entry) => (entry === ALL_CATEGORIES ? setBrowsing(true) : open(entry))}
      />
      {isBrowsing && (
        <Suspense fallback={null}>
          <AllCategoriesSheet entries={entries} onOpen={open} onClosed={() => setBrowsing(false)} />
        </Suspense>
      )}
    </>
  );
}

const BY_TARGET = {
  placements: PlacementButtons,
  offerCategories: OfferCategoryButtons,
  categorySheets: CategoryButtons,
};

export function FilterNavigationSection(section: CategorySectionProps) {
  // An entry without a target gets the category buttons. The choice is rendered as a component,
  // not called as a function, because the three use different hooks.
  const View = BY_TARGET[section.config.filterTarget ?? 'categorySheets'];
  return <View {...section} />;
}

/**
 * The negative margins of `bleed` and the padding of `row` cancel out: the first tile lines up
 * with the page, yet the tiles can scroll to the screen's edge. Change both together.
 */
const styles = StyleSheet.create({
  bleed: { marginHorizontal: -SIDE_MARGIN, marginVertical: -4 },
  row: { gap: 8, paddingHorizontal: SIDE_MARGIN, paddingVertical: 4 },
  tile: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, paddingHorizontal: 14, borderWidth: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  gridCell: { flexBasis: '45%', flexGrow: 1 },
  iconTile: {
    flexDirection: 'column',
    justifyContent: 'center',
    minWidth: 76,
    minHeight: 64,
    paddingVertical: 8,
  },
  largeTile: { gap: 10, minHeight: 64 },
});
