import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { BookingStatus } from '@travel/bookings/types';
import { StaysAndRidesNote } from './StaysAndRidesNote';

interface Props {
  booking: { status?: BookingStatus | null; tripId?: string };
  /** The airline, the hotel or BLADE. */
  partner: string;
  noun: 'flight' | 'stay';
  /** Nobody rebooks what would be over by now. */
  isPast: boolean;
  /** False if nothing was paid, or the page lists what came back. */
  isRefundDue?: boolean;
}

/** The partner canceled the booking itself, which the member may not know yet. */
export function CanceledByPartner({ booking: { status, tripId }, partner, noun, isPast, isRefundDue = true }: Props) {
  if (status !== 'EXTERNALLY_CANCELLED') return null;
  const help = [!isPast && 'rebook', isRefundDue && 'get your money back'].filter(Boolean).join(' or ');
  return (
    <Box role="alert" gap="between-2xs" p="padding-3xl" radius="radius-lg" bg="validation/background/warning-container">
      <Strong.Xs>
        {partner} canceled this {noun}
      </Strong.Xs>
      {help !== '' && <Secondary.Sm>{`Contact us and we’ll help you ${help}.`}</Secondary.Sm>}
      {!isPast && <StaysAndRidesNote tripId={tripId} isForStay={noun === 'stay'} />}
    </Box>
  );
}
