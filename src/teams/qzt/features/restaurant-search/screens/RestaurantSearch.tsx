import { setCurrentDiningCity } from '@core/features/restaurants/state';
import type { Restaurant, RestaurantSearchFilters } from '@core/features/restaurants/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { DAY_AND_TIME, formatDate } from '@core/services/time/date-pattern';
import { parseAsWritten } from '@core/services/time/date-time';
import { useClock } from '@core/services/time/use-time';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openPartyDetailsSheet, PartyDetailsSheet } from '../../table-booking/PartyDetailsSheet';
import { toTableVisit } from '../../table-booking/picks';
import { popularCategoriesSearch } from '../filters';
import { LoadingMerchantCardV3, MerchantCardV3 } from '../MerchantCardV3';
import { FilterSheets, openCuisineSheet, openPriceRatingSheet } from '../sheets';
import { useRestaurantSearch } from '../use-restaurant-search';

type Search = ReturnType<typeof useRestaurantSearch>;

const LISTS = ['search', 'nearby', 'bestOf'] as const;
const NEAR_YOU = 'Near you';

const countOf = (chosen: unknown[] = []) => (chosen.length > 0 ? ` · ${chosen.length}` : '');

function describeVisit({ datetime = '' }: RestaurantSearchFilters) {
  const visit = parseAsWritten(datetime);
  const isToday = toCalendarDate(visit) === toCalendarDate(new Date());
  return formatDate(visit, isToday ? '[Today], h:mm A' : DAY_AND_TIME);
}

interface EntryProps {
  icon: IconToken;
  label: string;
  text: string;
  onPress: () => void;
}

const Entry = ({ icon, label, text, onPress }: EntryProps) => (
  <PressTarget onPress={onPress} style={[styles.entry, { minWidth: useWordsWidth() }]}>
    <Icon token={icon} size="content-xs-h" color={SECONDARY_COLOR} />
    <View style={styles.entryText}>
      <Secondary.Xs numberOfLines={1}>{label}</Secondary.Xs>
      <Label.Sm numberOfLines={2}>{text}</Label.Sm>
    </View>
  </PressTarget>
);

/** A search goes around the member until a city is chosen. */
function CitySheet({ search, show, close }: { search: Search; show: boolean; close: () => void }) {
  const dispatch = useAppDispatch();
  const choices = [undefined, ...(search.cityList ?? [])];
  return (
    <SheetDialog show={show} close={close} accessibilityLabel="Where">
      <Box pt="padding-4xl" gap="between-sm">
        <Heading.Md>Where</Heading.Md>
        <Rows>
          {choices.map((city) => (
            <ItemRow
              key={city?.title ?? NEAR_YOU}
              icon={city ? 'buildings-regular' : 'navigation-arrow-regular'}
              title={city?.title ?? NEAR_YOU}
              note={city && city.id === search.closestCity?.id ? 'Closest to you' : undefined}
              trailing={<Radio isSelected={city?.id === search.city?.id} />}
              onPress={() => {
                dispatch(setCurrentDiningCity(city));
                close();
              }}
            />
          ))}
        </Rows>
      </Box>
    </SheetDialog>
  );
}

function SearchBox({ search }: { search: Search }) {
  const { filters, setFilters, list, setList, count, hasMore } = search;
  const partySheet = useRef(null);
  const [isChoosingCity, setChoosingCity] = useState(false);
  const query = filters.query ?? '';
  const visit = useClock(() => describeVisit(filters));
  return (
    <View style={styles.head}>
      <TextEntrySearch
        label="Search restaurants"
        variant="simple"
        placeholder="Restaurant, cuisine or dish"
        hasLeadingContent
        leadingContentIcon="magnifying-glass-regular"
        value={query}
        onChangeText={(text) => setFilters({ ...filters, query: text })}
      />
      <SearchCount search={JSON.stringify([list, search.city?.id, filters])} count={count} hasMore={hasMore} />
      <Box bg="element/background/surface" radius="radius-md" style={styles.entries}>
        <Entry
          icon="calendar-blank-regular"
          label={filters.partySize === 1 ? '1 guest' : `${filters.partySize ?? 2} guests`}
          text={visit}
          onPress={() => openPartyDetailsSheet(partySheet)}
        />
        <Entry
          icon="map-pin-regular"
          label="Where"
          text={search.city?.title ?? NEAR_YOU}
          onPress={() => setChoosingCity(true)}
        />
      </Box>
      <HorizontalScroller role="group" aria-label="Filters" contentContainerStyle={styles.chips}>
        <ChipSelect
          content={`Cuisine${countOf(filters.cuisine)}`}
          isSelected={Boolean(filters.cuisine?.length)}
          onPress={openCuisineSheet}
        />
        <ChipSelect
          content={`Price${countOf(filters.priceRating)}`}
          isSelected={Boolean(filters.priceRating?.length)}
          onPress={openPriceRatingSheet}
        />
        {popularCategoriesSearch.map(({ name, icon }) => (
          <ChipSelect
            key={name}
            content={name}
            leadingIcon={icon}
            isSelected={query === name}
            onPress={() => setFilters({ ...filters, query: query === name ? '' : name })}
          />
        ))}
      </HorizontalScroller>
      <ButtonSegmented
        choices={3}
        position={LISTS.indexOf(list)}
        onPositionChange={(position) => setList(LISTS[position] ?? 'search')}
        segmentContent={['Top rated', 'Closest', 'Best of Zelk']}
        accessibilityLabel="Show"
      />
      <PartyDetailsSheet ref={partySheet} />
      <CitySheet search={search} show={isChoosingCity} close={() => setChoosingCity(false)} />
    </View>
  );
}

function NoResults({ search }: { search: Search }) {
  const { found, reset, retry } = search;
  if (found.hasFailed) {
    return (
      <ErrorState
        title="We couldn’t load restaurants"
        onRetry={retry}
        isRetrying={found.isLoading}
        error={found.error}
      />
    );
  }
  if (!found.restaurants) {
    return (
      <View accessible role="progressbar" aria-label="Loading restaurants" style={styles.loading}>
        <LoadingMerchantCardV3 />
        <LoadingMerchantCardV3 />
      </View>
    );
  }
  return (
    <EmptyState
      icon="fork-knife-regular"
      title="No restaurants found"
      text="Try another cuisine or price, or start over."
      action={{ label: 'Reset search', onPress: reset }}
    />
  );
}

export default function RestaurantSearch({ route }: ScreenProps<'RestaurantSearch'>) {
  const { navigateTo } = useZelkNavigation();
  const search = useRestaurantSearch(route.params);
  const { filters, found } = search;

  // The page looks for tables around one time, and the first free one may be hours after the search's.
  const open = ({ id: merchantId, timeSlots = [] }: Restaurant, pressedTime?: string) =>
    navigateTo('RestaurantDetails', {
      merchantId,
      diningPartySize: String(filters.partySize ?? 2),
      ...toTableVisit(filters.datetime, pressedTime ?? timeSlots[0]?.time),
      showsTables: pressedTime !== undefined || undefined,
    });

  return (
    <PageFrame title="Search dining">
      <PageList
        data={found.restaurants}
        keyExtractor={({ id }) => id}
        ItemSeparatorComponent={null}
        ListHeaderComponent={<SearchBox search={search} />}
        ListEmptyComponent={<NoResults search={search} />}
        ListFooterComponent={
          found.hasFailed && found.restaurants?.length ? (
            <ErrorState title="We couldn’t load more restaurants" onRetry={search.retry} error={found.error} />
          ) : undefined
        }
        renderItem={({ item }) => <MerchantCardV3 restaurant={item} onPress={(time) => open(item, time)} />}
        onEndReached={search.loadMore}
      />
      <FilterSheets />
    </PageFrame>
  );
}

const styles = StyleSheet.create({
  head: { gap: 12, paddingTop: 8, paddingBottom: 20 },
  entries: { flexDirection: 'row', flexWrap: 'wrap' },
  entry: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 52, padding: 8, paddingLeft: 12 },
  entryText: { flex: 1 },
  chips: { gap: 8 },
  loading: { gap: 24, alignItems: 'center' },
});
