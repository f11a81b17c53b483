import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Heading, Label } from '@kit/typography/families';
import { useHasLargerText, useWordsWidth } from '@kit/typography/larger-text';
import { getTravelDatesString } from '@travel/dates';
import type { AirportOrAreaItem } from '@travel/flights/airports';
import { CabinClass } from '@travel/flights/enums';
import { extractSliceInfo } from '@travel/flights/slice-texts';
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { SearchHeaderCollapsed, SearchHeaderExpanded, TravelType } from '../../travel-search/parts/headers';
import { TravelTabBar } from '../../travel-search/parts/TravelTabBar';
import { useDestinationImage } from '../content';
import { useFlightSearchViewContext } from '../FlightSearchProvider';
import { AWARD_SECTION, CABIN_SECTIONS } from '../search-params';
import { PoweredBy } from './awards';
import { FlightSearchFilters } from './FlightSearchFilters';

interface HeaderProps {
  destination: AirportOrAreaItem;
  numPassengers: number;
  departureDate: string;
  returnDate?: string;
  onPress: () => void;
}

type Moving = Pick<ComponentProps<typeof SearchHeaderExpanded>, 'opacityStyles' | 'translateStyles'>;

const getLabel = ({ city, name }: AirportOrAreaItem) => city || name;

export function FlightSearchHeaderExpanded({
  destination,
  numPassengers,
  departureDate,
  returnDate,
  ...header
}: HeaderProps & Moving) {
  return (
    <SearchHeaderExpanded
      {...header}
      label={getLabel(destination)}
      dates={getTravelDatesString(departureDate, returnDate)}
      numGuests={numPassengers}
      useCase={TravelType.FLIGHT}
      imageUrl={useDestinationImage(destination.iataCode).imageUrl}
    />
  );
}

export const FlightSearchHeaderCollapsed = ({
  destination,
  numPassengers,
  departureDate,
  returnDate,
  ...header
}: HeaderProps & Pick<Moving, 'opacityStyles'>) => (
  <SearchHeaderCollapsed
    {...header}
    hasBackButton={false}
    labelElement={
      <Heading.Xs numberOfLines={1} maxFontSizeMultiplier={1.2}>
        {getLabel(destination)}
      </Heading.Xs>
    }
    dates={getTravelDatesString(departureDate, returnDate)}
    numGuests={numPassengers}
    useCase={TravelType.FLIGHT}
  />
);

const CABIN_OPTIONS = CABIN_SECTIONS.map((section) => ({ ...section, variant: 'select-check' as const }));

/** The cabin whose award prices are listed. */
function CabinComboBox() {
  const { filterState, setAwardCabinClass } = useFlightSearchViewContext();
  const { cabinClass = CabinClass.ECONOMY } = filterState;
  return (
    <ChipMenu
      content={CABIN_SECTIONS.find(({ id }) => id === cabinClass)?.label ?? 'Cabin'}
      menuData={CABIN_OPTIONS}
      selectedIds={[cabinClass]}
      onMenuSelect={(id) => setAwardCabinClass(id as CabinClass)}
    />
  );
}

/**
 * The outbound flight that the member chose, while they choose the return. It stays above the list, but scrolls with it in
 * larger text: there it would leave the return flights no room.
 */
export function SelectedFlightsBlock({ isInList = false }: { isInList?: boolean }) {
  const { selectedOutboundOffer: offer, setSelectedOutboundOffer } = useFlightSearchViewContext();
  const styles = useThemedStyles(themedStyles);
  const minWidth = useWordsWidth();
  if (useHasLargerText() !== isInList || !offer) return null;
  const info = extractSliceInfo(offer.outboundSlice);
  return (
    <PressTarget role="button" onPress={() => setSelectedOutboundOffer(null)} style={styles.selected}>
      <View style={[styles.fill, { minWidth }]}>
        <Secondary.Xs>
          {['Outbound', info.departureDate, offer.outboundSlice.fareBrandName].filter(Boolean).join(' • ')}
        </Secondary.Xs>
        <Strong.Xxs tabular>
          {info.departureTimeCaps} {info.originIataCode} – {info.arrivalTimeCaps} {info.destinationIataCode}
        </Strong.Xxs>
      </View>
      <Label.Sm color="action/foreground/content/context">Change</Label.Sm>
    </PressTarget>
  );
}

const TABS = [...CABIN_SECTIONS, AWARD_SECTION];

/** Stays above the list: the cabins or the chosen outbound flight, and the filters. */
export function FlightSearchHeaderSticky() {
  const { filterState, selectTab, showAwardPrice, selectedOutboundOffer } = useFlightSearchViewContext();
  const styles = useThemedStyles(themedStyles);
  return (
    <Box bg="element/background/section" style={styles.sticky}>
      {selectedOutboundOffer ? (
        <View style={styles.chosen}>
          <SelectedFlightsBlock />
        </View>
      ) : (
        <TravelTabBar label="Cabin" tabs={TABS} selected={filterState.selectedTab} onSelect={selectTab} />
      )}
      {showAwardPrice && (
        <View style={styles.poweredBy}>
          <PoweredBy />
        </View>
      )}
      <FlightSearchFilters leading={showAwardPrice && <CabinComboBox />} />
    </Box>
  );
}

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  sticky: { gap: 10, paddingBottom: 10, width: '100%', maxWidth: 560, alignSelf: 'center' },
  poweredBy: { paddingHorizontal: 20 },
  chosen: { marginTop: 10, marginHorizontal: 20 },
  /** With larger text, “Change” goes below. */
  selected: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 12,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/container-low',
  },
});
