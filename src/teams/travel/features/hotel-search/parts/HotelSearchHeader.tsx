import { Heading } from '@kit/typography/families';
import { formatDateInterval, type StayDate } from '@travel/hotels/stays';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { SearchHeaderCollapsed, TravelType } from '../../travel-search/parts/headers';
import { HotelSearchFilters } from './HotelSearchFilters';

interface Props extends ComponentProps<typeof HotelSearchFilters> {
  locationName: string;
  numGuests: number;
  arrivalDate: StayDate;
  departureDate: StayDate;
}

/** Stays above the results: what was searched, and the filters. */
export const HotelSearchHeader = ({ locationName, numGuests, arrivalDate, departureDate, ...filters }: Props) => (
  <View style={styles.header}>
    <SearchHeaderCollapsed
      labelElement={<Heading.Xs numberOfLines={1}>{locationName}</Heading.Xs>}
      dates={formatDateInterval(arrivalDate, departureDate)}
      numGuests={numGuests}
      useCase={TravelType.HOTEL}
    />
    <HotelSearchFilters {...filters} />
  </View>
);

const styles = StyleSheet.create({ header: { gap: 4, paddingTop: 4, paddingBottom: 12 } });
