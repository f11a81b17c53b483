import { PaginatedCarousel, PaginationPosition } from '@kit/layout/PaginatedCarousel';
import { LAYOUT } from '@kit/tokens/sizes';
import { useWindowDimensions } from 'react-native';
import { GenericBookingCard } from './GenericBookingCard';
import type { GenericBooking } from './types';

interface Props {
  bookings: readonly GenericBooking[];
  /** For a section with wider margins. */
  diningSectionLayout?: boolean;
}

const PAGE_MARGIN = LAYOUT.body['margin-standard'];

/** One booking a page, with its card on the page's margin. */
export function GenericBookingsCarousel({ bookings, diningSectionLayout = false }: Props) {
  const width = Math.min(useWindowDimensions().width, LAYOUT.maxWidth.compact);
  const cardMarginLeft = diningSectionLayout ? 24 : 16;
  return (
    <PaginatedCarousel
      data={bookings}
      width={width - (diningSectionLayout ? 28 : 16)}
      enabled={bookings.length > 1}
      paginationPosition={PaginationPosition.UNDERNEATH}
      style={{ marginLeft: -cardMarginLeft, marginRight: -PAGE_MARGIN }}
      renderItem={({ item }) => <GenericBookingCard booking={item} cardMarginLeft={cardMarginLeft} />}
    />
  );
}
