import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { GenericBookingsCarousel } from './GenericBookingsCarousel';
import type { GenericBooking } from './types';

export default function YourBookings({ bookings }: { bookings: readonly GenericBooking[] }) {
  return (
    <Box gap="between-sm" testID="bookings">
      <SectionHeading title="Your bookings" />
      <GenericBookingsCarousel bookings={bookings} />
    </Box>
  );
}
