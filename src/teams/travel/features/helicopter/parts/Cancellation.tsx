import { SheetCloseToolBar } from '@app/teams/resident-loyalty/parts/SheetCloseToolBar';
import { useAppDispatch } from '@core/features/store/hooks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { QueryView } from '@kit/screen/QueryView';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/use-core-toast';
import { formatAmount, formatPoints } from '@travel/amounts';
import type { BladeRefundMethod } from '@travel/blade/enums';
import type { BladeBookingDetails, BladeCancellationQuote } from '@travel/blade/types';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { type RefObject, useState } from 'react';
import { bladeApi, refreshAfterBladePayment, useGetBladeCancellationQuoteQuery } from '../requests';
import { useBladeErrorMessage } from '../use-book-blade';
import { RefundMethods } from './RefundMethods';

type Refund = BladeCancellationQuote['refunds'][number];

function RefundInformation({ refund }: { refund: Refund }) {
  const { card, bladeCredit, points, zelkCash, freeFlight } = refund;
  return (
    <Box
      px="padding-3xl"
      py="padding-md"
      radius="radius-md"
      borderWidth="stroke-sm"
      borderColor="element/foreground/contour/outline-alternate"
    >
      {card > 0 && <ValueLine label="Back to your card" value={formatAmount(card)} />}
      {bladeCredit > 0 && <ValueLine label="BLADE credit" value={formatAmount(bladeCredit)} />}
      {points > 0 && <ValueLine label="Points returned" value={formatPoints(points)} />}
      {zelkCash > 0 && <ValueLine label="Zelk Cash returned" value={formatAmount(zelkCash)} />}
      {freeFlight && <ValueLine label="Free flight" value="Returned" />}
    </Box>
  );
}

interface Props {
  booking: BladeBookingDetails;
  onClose: () => void;
}

/** Shows what a cancellation gives back, and confirms exactly that. */
function Cancellation({ booking: { bladeOrderId }, onClose }: Props) {
  const dispatch = useAppDispatch();
  const { handleError } = useErrorHandler();
  const getMessage = useBladeErrorMessage();
  const query = useGetBladeCancellationQuoteQuery(bladeOrderId);
  const [method, setMethod] = useState<BladeRefundMethod>();
  const [isAgreed, setIsAgreed] = useState(false);

  const { submit, isSubmitting } = useSubmission<{ refundMethod?: BladeRefundMethod }, BladeBookingDetails>({
    name: `blade-cancellation:${bladeOrderId}`,
    readAnswer: ({ status }) => (status === 'CANCELLED' ? 'accepted' : 'unknown'),
    resends: 1,
    send: (content, { headers }) =>
      dispatch(
        bladeApi.endpoints.cancelBladeBooking.initiate({ ...content, bladeOrderId, headers }, { track: false }),
      ).unwrap(),
    async lookUp() {
      const request = bladeApi.endpoints.getBladeBooking.initiate(bladeOrderId, {
        forceRefetch: true,
        subscribe: false,
      });
      const booking = await dispatch(request).unwrap();
      return booking.status === 'CANCELLED' ? booking : undefined;
    },
    onAccepted: () => dispatch(refreshAfterBladePayment()),
  });

  async function cancel(refundMethod?: BladeRefundMethod) {
    const outcome = await submit({ refundMethod });
    if (outcome.kind === 'accepted') {
      showToast({ title: 'Your flight has been canceled.', type: 'positive', animationType: 'TOP' });
      onClose();
    }
    if (outcome.kind === 'refused') {
      handleError({
        error: outcome.error,
        errorMessage: getMessage(outcome.error),
        trackingCode: TravelTrackingEvents.CANCEL_BOOKING_ERROR,
        trackingScreen: TravelTrackingScreens.BLADE_MANAGE_BOOKING,
      });
    }
  }

  return (
    <QueryView query={query} errorTitle="We couldn’t load your refund">
      {({ refunds }) => {
        const refund = refunds.find((each) => each.method === method) ?? refunds[0];
        return (
          <Box gap="between-lg">
            <Box p="padding-3xl" radius="radius-lg" bg="element/background/container">
              <Secondary.Sm>
                {refund
                  ? 'Your fare gives you this back when you cancel before departure.'
                  : 'Saver fares aren’t refundable, so you won’t get any money back.'}
              </Secondary.Sm>
            </Box>
            {refunds.length > 1 && refund && (
              <RefundMethods
                methods={refunds.map((each) => each.method)}
                selected={refund.method}
                isDisabled={isSubmitting}
                onSelect={setMethod}
              />
            )}
            {refund && <RefundInformation refund={refund} />}
            <Box flexDirection="row" alignItems="center" gap="between-md">
              <Checkbox
                accessibilityLabel="I understand that this can’t be undone"
                isSelected={isAgreed}
                isDisabled={isSubmitting}
                onPress={() => setIsAgreed(!isAgreed)}
              />
              <Box flex={1}>
                <Secondary.Sm>I understand that this can’t be undone.</Secondary.Sm>
              </Box>
            </Box>
            <Box gap="between-md">
              <Button
                content="Cancel flight"
                size="large"
                behavior="fill"
                color="destructive"
                isDisabled={!isAgreed}
                isLoading={isSubmitting}
                onPress={() => void cancel(refund?.method)}
              />
              <Button content="Keep flight" size="large" behavior="fill" color="secondary" onPress={onClose} />
            </Box>
          </Box>
        );
      }}
    </QueryView>
  );
}

/** Give it a new key each time it opens, so that it starts over. */
export function CancellationSheet({
  ref,
  turn,
  booking,
}: {
  ref: RefObject<SheetHandle | null>;
  turn: number;
  booking: BladeBookingDetails;
}) {
  const close = () => ref.current?.close();
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel="Cancel your flight"
      head={<SheetCloseToolBar title="Cancel your flight" onClose={close} />}
    >
      {turn > 0 && <Cancellation key={turn} booking={booking} onClose={close} />}
    </SheetPartial>
  );
}
