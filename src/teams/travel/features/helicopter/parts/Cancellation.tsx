import { useAppDispatch } from '@core/features/store/hooks';
import { useSubmission } from '@core/services/submission/use-submission';
import { QueryView } from '@kit/screen/QueryView';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { formatAmount, formatPoints } from '@travel/amounts';
import type { BladeRefundMethod } from '@travel/blade/enums';
import type { BladeBookingDetails, BladeCancellationQuote } from '@travel/blade/types';
import type { Booking } from '@travel/bookings/status';
import { TravelApiPattern } from '@travel/errors/codes';
import { TravelTrackingScreens } from '@travel/events';
import { type Ref, useState } from 'react';
import {
  CancelSheet,
  ConfirmCancellation,
  getRefundErrorTitle,
  RefundFrame,
  recheckRefund,
  useCancellationReport,
  useCloseOnceCanceled,
} from '../../travel-checkout/parts/cancellation';
import { useTravelErrorText } from '../../travel-checkout/use-booking-refusal';
import { useRefreshOnRefusal } from '../../travel-checkout/use-refresh-on-refusal';
import { bladeApi, refreshAfterBladePayment, useGetBladeCancellationQuoteQuery } from '../requests';
import { useBladeCancellationLookUp } from '../use-look-ups';
import { RefundMethods } from './RefundMethods';

type Refund = BladeCancellationQuote['refunds'][number];

/** Points and a free flight come back as such, whichever way the member picks. */
const isSameEachWay = (refunds: Refund[]): boolean =>
  new Set(refunds.map(({ method: _, ...back }) => JSON.stringify(back))).size <= 1;

function RefundInformation({ refund }: { refund: Refund }) {
  const { card, bladeCredit, points, zelkCash, freeFlight } = refund;
  return (
    <RefundFrame>
      {card > 0 && <ValueLine label="Back to your card" value={formatAmount(card)} />}
      {bladeCredit > 0 && <ValueLine label="BLADE credit" value={formatAmount(bladeCredit)} />}
      {points > 0 && <ValueLine label="Points returned" value={formatPoints(points)} />}
      {zelkCash > 0 && <ValueLine label="Zelk Cash returned" value={formatAmount(zelkCash)} />}
      {freeFlight && <ValueLine label="Free flight" value="Returned" />}
    </RefundFrame>
  );
}

interface Props {
  booking: BladeBookingDetails;
  onClose: () => void;
}

/** Shows what a cancellation gives back, and confirms exactly that. */
function Cancellation({ booking, onClose }: Props) {
  const { bladeOrderId } = booking;
  const dispatch = useAppDispatch();
  const { reportRefused } = useCancellationReport(TravelTrackingScreens.BLADE_MANAGE_BOOKING);
  useCloseOnceCanceled(booking, onClose);
  const getErrorText = useTravelErrorText(TravelApiPattern.BLADE);
  const query = useGetBladeCancellationQuoteQuery(bladeOrderId);
  useRefreshOnRefusal(query.error, () => dispatch(refreshAfterBladePayment()));
  const [method, setMethod] = useState<BladeRefundMethod>();

  const { submit, isSubmitting, refusal, reset } = useSubmission<{ refund?: Refund }, Booking>({
    ...useBladeCancellationLookUp(bladeOrderId),
    resends: 1,
    recheck: ({ refund }) =>
      recheckRefund({
        read: () => query.refetch().unwrap(),
        isSame: ({ refunds }) =>
          JSON.stringify(refunds.find((each) => each.method === refund?.method)) === JSON.stringify(refund),
        onGone() {
          dispatch(refreshAfterBladePayment());
          onClose();
        },
      }),
    send: ({ refund }, { headers }) =>
      dispatch(
        bladeApi.endpoints.cancelBladeBooking.initiate(
          { refundMethod: refund?.method, bladeOrderId, headers },
          { track: false },
        ),
      ).unwrap(),
  });

  async function cancel(refund?: Refund) {
    const outcome = await submit({ refund });
    if (outcome.kind === 'accepted') {
      showToast({ title: 'Your flight has been canceled.', type: 'positive', animationType: 'TOP' });
      onClose();
    }
    if (outcome.kind === 'refused') reportRefused(outcome.error, getErrorText(outcome.error));
  }

  return (
    <QueryView query={query} errorTitle={getRefundErrorTitle('flight', query.error)}>
      {({ refunds }) => {
        const refund = refunds.find((each) => each.method === method) ?? refunds[0];
        return (
          <ConfirmCancellation
            noun="flight"
            isSubmitting={isSubmitting}
            error={refusal && getErrorText(refusal)}
            onConfirm={() => void cancel(refund)}
            onKeep={onClose}
          >
            <Box p="padding-3xl" radius="radius-lg" bg="element/background/container">
              <Secondary.Sm>
                {refund
                  ? 'Your fare gives you this back when you cancel before departure.'
                  : 'Your fare isn’t refundable, so you won’t get anything back.'}
              </Secondary.Sm>
            </Box>
            {refund && !isSameEachWay(refunds) && (
              <RefundMethods
                methods={refunds.map((each) => each.method)}
                selected={refund.method}
                isDisabled={isSubmitting}
                onSelect={(next) => {
                  // The refusal may have been about the other one.
                  reset();
                  setMethod(next);
                }}
              />
            )}
            {refund && <RefundInformation refund={refund} />}
          </ConfirmCancellation>
        );
      }}
    </QueryView>
  );
}

interface SheetProps {
  ref: Ref<Pick<SheetHandle, 'open'>>;
  booking: BladeBookingDetails;
}

export const CancellationSheet = ({ ref, booking }: SheetProps) => (
  <CancelSheet ref={ref} title="Cancel your flight">
    {(close) => <Cancellation booking={booking} onClose={close} />}
  </CancelSheet>
);
