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
  /** As the service placed it. Opens the sheet. */
  booking?: ExperienceBooking;
  onClosed: () => void;
}

export function ExperienceConfirmationSheet({ experienceId, booking, onClosed }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const isPlaced = booking?.experienceId === experienceId;
  useEffect(() => {
    if (isPlaced) sheet.current?.open();
  }, [isPlaced]);

  return (
    <SheetPartial ref={sheet} accessibilityLabel="You’re going!" testID="experience-booked" onClosed={onClosed}>
      {booking && (
        <Box gap="between-xl">
          <Box gap="between-3xs" role="status">
            <Heading.Lg>You’re going!</Heading.Lg>
            <Secondary.Md>Your ticket is saved under Your bookings.</Secondary.Md>
          </Box>
          <BookingTicket booking={booking} />
          <Button content="Done" size="large" behavior="fill" onPress={() => sheet.current?.close()} />
        </Box>
      )}
    </SheetPartial>
  );
}
