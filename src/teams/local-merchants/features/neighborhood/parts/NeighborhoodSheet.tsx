import { Progressive } from '@app/shared/offers/Progressive';
import { useAuth } from '@core/features/auth/selectors';
import type { CategoryPage } from '@core/features/categories/section-props';
import type { Point } from '@core/features/location/distance';
import { selectSelectedMerchantType } from '@core/features/map/state';
import { useGetVelloraPeriodQuery } from '@core/features/member-day/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import type { Detent } from '@kit/sheets/detents';
import { BOTTOM_TAB_CONTENT_INSET } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Fragment, type ReactNode, type Ref, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import VelloraTileSection from '../../category/sections/VelloraTileSection';
import { useMapSheetFlatListProps } from '../../category/use-category-list';
import { lookOf } from '../../neighborhood-map/category-looks';
import {
  SHEET_SPRING_RESPONSE_TIME,
  SNAP_INDEX_COLLAPSED,
  SNAP_INDEX_EXPANDED,
} from '../../neighborhood-map/constants';
import { MAP_CATEGORY_BY_ID } from '../rules';
import { usePlaces } from '../use-places';
import { CategorySelectorBottom } from './CategorySelectorBottom';
import { NeighborhoodUserCard } from './NeighborhoodUserCard';
import { PICTURE_SIZE, PlaceRow } from './PlaceRow';
import { PlacesHeading } from './PlacesHeading';
import { InlineNeighborhoodSheet } from './sheet-lists';

/** With no category chosen, the sections follow the first few places. */
const PREVIEWED_PLACES = 3;

interface Row {
  key: string;
  render(): ReactNode;
}

const inset = (key: string, content: ReactNode): Row => ({
  key,
  render: () => <View style={styles.inset}>{content}</View>,
});

function BenefitsLink() {
  const { navigateTo } = useZelkNavigation();
  return (
    <View style={styles.benefits}>
      <RowGroup>
        <LinkRow
          icon="gift-regular"
          title="Explore your benefits"
          note="Ways to earn and save, by category"
          onPress={() => navigateTo('BenefitsExplorer')}
        />
      </RowGroup>
    </View>
  );
}

const MemberDayTile = () => (
  <View style={styles.memberDay}>
    <VelloraTileSection />
  </View>
);

const BENEFITS_ROW = inset('benefits', <BenefitsLink />);
const MEMBER_DAY_ROW = inset('memberDay', <MemberDayTile />);

interface Props extends Pick<CategoryPage, 'isPlaceAwaited'> {
  ref?: Ref<SheetHandle>;
  snapPoints: readonly Detent[];
  initialCollapsed: boolean;
  /** How often the member has asked to start over: the list then returns to its top. */
  startCount: number;
  animatedPosition: SharedValue<number>;
  onChange(index: number): void;
  /** The member's position, which distances are measured from. */
  origin?: Point;
  /** The area that the sections are about. */
  locationCoordinates?: Point;
  onSelectMerchant(merchantId: string): void;
  onOpenCategory(id: string): void;
  onSearchAgain(): void;
  onRecenter(): void;
}

function usePlaceRows({ origin, onSelectMerchant, onOpenCategory, onSearchAgain, onRecenter }: Props) {
  const { ids, closestIds, isAway, selectedType, hasFailed, isLoading } = usePlaces(origin);
  const [showsAll, setShowsAll] = useState(false);
  const categoryId = Object.keys(MAP_CATEGORY_BY_ID).find((id) => MAP_CATEGORY_BY_ID[id] === selectedType);
  const canFold = !selectedType && ids.length > PREVIEWED_PLACES;
  const isEmpty = ids.length === 0 && !hasFailed;
  const isElsewhere = isEmpty && !isLoading && closestIds.length > 0;
  const row = (id: string) => ({
    key: `place-${id}`,
    render: () => <PlaceRow merchantId={id} origin={origin} onPress={onSelectMerchant} />,
  });

  const rows = [
    inset(
      'placesHeading',
      <PlacesHeading
        category={selectedType ? lookOf(selectedType).label : undefined}
        count={ids.length || !(isLoading || hasFailed) ? ids.length : undefined}
        isAway={isAway}
        onExplore={categoryId ? () => onOpenCategory(categoryId) : undefined}
      />,
    ),
    hasFailed &&
      inset(
        'placesError',
        <ErrorState title="We couldn’t search this area" onRetry={onSearchAgain} error={undefined} />,
      ),
    isEmpty && isLoading && inset('placesLoading', <LoadingRows count={PREVIEWED_PLACES} pictureSize={PICTURE_SIZE} />),
    isElsewhere &&
      inset('placesElsewhere', <Secondary.Sm>Nothing on this part of the map. Closest to you:</Secondary.Sm>),
    ...(isElsewhere ? closestIds.slice(0, PREVIEWED_PLACES).map(row) : []),
    isEmpty &&
      !isLoading &&
      !isElsewhere &&
      inset(
        'placesEmpty',
        <EmptyState
          icon="map-pin-regular"
          title="No places here yet"
          text="Zoom out or move the map to find more."
          action={{ label: 'Recenter map', onPress: onRecenter }}
        />,
      ),
    ...(canFold && !showsAll ? ids.slice(0, PREVIEWED_PLACES) : ids).map(row),
    canFold &&
      inset(
        'placesToggle',
        <Button
          content={showsAll ? 'Show fewer places' : `Show all ${ids.length} places`}
          aria-expanded={showsAll}
          color="secondary"
          size="small"
          onPress={() => setShowsAll(!showsAll)}
          style={styles.toggle}
        />,
      ),
  ];
  return { rows: rows.filter((row) => row !== false), isFirstSearch: useBriefWait(isEmpty && isLoading) };
}

/** The sheet over the map: the places that the map shows, then the neighborhood's sections. */
export function NeighborhoodSheet(props: Props) {
  const { ref, snapPoints, initialCollapsed, startCount, animatedPosition, onChange, onOpenCategory } = props;
  const isMember = useAuth().isAuthenticated;
  const { locationCoordinates, isPlaceAwaited } = props;
  const sections = useMapSheetFlatListProps({ locationCoordinates, isPlaceAwaited });
  const places = usePlaceRows(props);
  const isMemberDayAwaited = useBriefWait(useGetVelloraPeriodQuery().isLoading);
  const sectionRows = [
    MEMBER_DAY_ROW,
    ...(isMember ? [BENEFITS_ROW] : []),
    // They mount one by one: at rest the sheet shows none of them.
    {
      key: 'sections',
      render: () => (
        <Progressive initialCount={0}>
          {sections.data.map((item) => (
            <Fragment key={item.key}>{sections.renderItem({ item })}</Fragment>
          ))}
          {isMember && (
            <View style={styles.inset}>
              <NeighborhoodUserCard />
            </View>
          )}
        </Progressive>
      ),
    },
  ];
  // What is found takes more room than its placeholders, and the member day would push away what stands below it.
  const rows = places.isFirstSearch || isMemberDayAwaited ? places.rows : [...places.rows, ...sectionRows];
  return (
    <InlineNeighborhoodSheet
      ref={ref}
      testID="neighborhood-sheet"
      snapPoints={snapPoints}
      index={initialCollapsed ? SNAP_INDEX_COLLAPSED : SNAP_INDEX_EXPANDED}
      animatedPosition={animatedPosition}
      springResponseTime={SHEET_SPRING_RESPONSE_TIME}
      dismissible={false}
      risesWithKeyboard
      onChange={onChange}
      head={<CategorySelectorBottom onOpenCategory={onOpenCategory} />}
      contentKey={`${useSelector(selectSelectedMerchantType) ?? 'all'} ${startCount}`}
      data={rows}
      renderItem={({ item }) => <>{item.render()}</>}
      keyExtractor={({ key }) => key}
      ListFooterComponent={<View style={styles.foot} />}
    />
  );
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: LAYOUT.body['margin-standard'], paddingBottom: 4 },
  toggle: { alignSelf: 'stretch', marginTop: 8 },
  memberDay: { paddingTop: 12 },
  benefits: { paddingTop: 12, paddingBottom: 16 },
  foot: { height: BOTTOM_TAB_CONTENT_INSET },
});
