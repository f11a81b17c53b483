/*
 * Congratulates the member in a sheet once a booking has been placed, with the ticket if there is
 * a matching record. The sheet itself is mounted from the start, so its ref exists by the time
 * `booked` arrives; its content is rendered from then on. Both the effect that opens it and the
 * Done button work through that ref.
 */
import type { ExperienceBooking } from '@core/features/experiences/types';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useEffect, useRef } from 'react';
import { BookingTicket } from '../parts/BookingTicket';

interface Props {
  experienceId: string;
  /** Opens the sheet. `booking` is missing if the service didn't send its record. */
  booked?: { booking?: ExperienceBooking };
  onClosed: () => void;
}

export function ExperienceConfirmationSheet({ experienceId, booked, onClosed }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const isPlaced = booked !== undefined;
  // A record of another experience is dropped, and the sheet then opens without a ticket, just as
  // it does when the record is missing.
  const booking = booked?.booking?.experienceId === experienceId ? booked.booking : undefined;
  // Depends on the boolean and not on `booked` itself, so a new object for a booking that is
  // already placed doesn't call `open` again.
  useEffect(() => {
    if (isPlaced) sheet.current?.open();
  }, [isPlaced]);

  return (
    <SheetPartial ref={sheet} accessibilityLabel="You’re going!" testID="experience-booked" onClosed={onClosed}>
      {isPlaced && (
        <Box gap="between-xl">
          <Box gap="between-3xs" role="status">
            <Heading.Lg>You’re going!</Heading.Lg>
            <Secondary.Md>Your ticket is saved under Your bookings.</Secondary.Md>
          </Box>
          {booking && <BookingTicket booking={booking} />}
          <Button content="Done" size="large" behavior="fill" onPress={() => sheet.current?.close()} />
        </Box>
      )}
    </SheetPartial>
  );
}
