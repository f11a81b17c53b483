import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useCancellationPolicy } from '@core/features/fitness/cancellation';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import { isSoulCycle } from '@core/features/fitness/rules';
import type { FitnessBookingRecord, FitnessClassRecord } from '@core/features/fitness/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { useBookingCancellation } from '../checkout/booking-submission';

interface SheetProps {
  show: boolean;
  close: () => void;
  booking: FitnessBookingRecord;
}

type ManageProps = SheetProps & {
  fitnessClass: FitnessClassRecord;
};

/** What the member gets back, in the order in which they would look for it. */
export function describeRefund({ payment }: Pick<FitnessBookingRecord, 'payment'>): string {
  const { cardCents = 0, points = 0, zelkCashCents = 0, creditCents = 0 } = payment ?? {};
  const parts = [
    cardCents > 0 && `${formatCents(cardCents)} to your card`,
    points > 0 && `${formatNumber(points)} points`,
    zelkCashCents > 0 && `${formatCents(zelkCashCents)} of Zelk Cash`,
    creditCents > 0 && 'your class credit',
  ].filter((part) => part !== false);
  if (parts.length === 0) return 'Your spot goes to someone else.';
  const last = parts.pop();
  return `You’ll get back ${parts.length > 0 ? `${parts.join(', ')} and ` : ''}${last}.`;
}

function CancelConfirmationSheet({
  show,
  close,
  booking,
  bookingId,
  fitnessClass,
}: ManageProps & { bookingId: string }) {
  const [message, setMessage] = useState<string>();
  const showRefusal = useRefusalNotice();
  const { submit, isSubmitting } = useBookingCancellation(bookingId, fitnessClass.getPastCancellationWindow);

  function leave() {
    setMessage(undefined);
    close();
  }

  async function cancel() {
    setMessage(undefined);
    const outcome = await submit({ bookingId });
    if (outcome.kind === 'accepted') {
      close();
      showToast({ title: 'Your class is canceled', type: 'positive' });
    }
    if (outcome.kind === 'refused') {
      const reason = getErrorMessage(outcome.error, 'We couldn’t cancel this class. Please try again.');
      setMessage(reason);
      showRefusal('Your class isn’t canceled', reason);
    }
  }

  return (
    <SheetDialog show={show} close={leave} accessibilityLabel="Cancel this class?">
      <Box gap="between-sm" pt="padding-4xl">
        <Heading.Sm>Cancel this class?</Heading.Sm>
        <Secondary.Md>{describeRefund(booking)}</Secondary.Md>
        <ErrorText>{message}</ErrorText>
        <Box gap="between-sm" mt="between-md">
          <Button
            content="Cancel booking"
            size="large"
            behavior="fill"
            color="destructive"
            isLoading={isSubmitting}
            onPress={() => void cancel()}
          />
          <Button content="Keep it" size="large" behavior="fill" color="secondary" onPress={leave} />
        </Box>
      </Box>
    </SheetDialog>
  );
}

/** What can still be changed about a booked class. */
export function FitnessManageBookingSheet({ show, close, booking, fitnessClass }: ManageProps) {
  const { brand, zelkClassId } = fitnessClass;
  const { goToSeatSelection } = useFitnessNavigation();
  const [isCanceling, setIsCanceling] = useState(false);
  const isTooLate = useClock(() => fitnessClass.getPastCancellationWindow());
  const { id: bookingId } = booking;
  const canChange = Boolean(bookingId) && !isTooLate;
  const policy = useCancellationPolicy(fitnessClass, {
    isBooked: true,
    isVelloraSeat: booking.isVelloraSeat,
    usesCredit: Boolean(booking.payment?.creditCents),
  });

  function changeSpot() {
    close();
    goToSeatSelection({ brand, zelkClassId }, { bookingId });
  }

  function askToCancel() {
    close();
    setIsCanceling(true);
  }

  return (
    <>
      <SheetDialog show={show} close={close} accessibilityLabel="Manage booking">
        <Box gap="between-sm" pt="padding-4xl">
          <Heading.Sm>Manage booking</Heading.Sm>
          {(policy || !canChange) && (
            <Secondary.Md>
              {(bookingId && policy) || 'To change or cancel this class, please contact the studio.'}
            </Secondary.Md>
          )}
          <Box gap="between-sm" mt="between-md">
            {canChange && isSoulCycle(brand) && (
              <Button content="Change spot" size="large" behavior="fill" onPress={changeSpot} />
            )}
            {canChange && (
              <Button
                content="Cancel class"
                size="large"
                behavior="fill"
                color="destructive"
                treatment="outline"
                onPress={askToCancel}
              />
            )}
            <Button content="Close" size="large" behavior="fill" treatment="ghost" onPress={close} />
          </Box>
        </Box>
      </SheetDialog>
      {bookingId && (
        <CancelConfirmationSheet
          show={isCanceling}
          close={() => setIsCanceling(false)}
          booking={booking}
          bookingId={bookingId}
          fitnessClass={fitnessClass}
        />
      )}
    </>
  );
}
