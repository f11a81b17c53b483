import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { trackEvent, ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage, isRefusal } from '@core/services/errors/error-checks';
import { DEFAULT_TOAST_TITLE, useErrorHandler } from '@core/services/errors/use-error-handler';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { Button } from '@kit/controls/buttons/Button';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { ErrorText } from '@kit/screen/ErrorText';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Body } from '@kit/typography/families';
import { type Booking, isInactiveBookingStatus } from '@travel/bookings/status';
import { TravelTrackingEvents, type TravelTrackingScreens } from '@travel/events';
import { type ReactNode, type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';

interface RefundCheck<Quote> {
  read: () => Promise<Quote>;
  isSame: (now: Quote) => boolean;
  /** The booking was canceled elsewhere, or it is too late. */
  onGone: () => void;
}

/** For the `recheck` of a cancellation: says what became of the refund that the member agreed to. */
export async function recheckRefund<Quote>({ read, isSame, onGone }: RefundCheck<Quote>) {
  try {
    if (isSame(await read())) return undefined;
    return 'Your refund has changed since you opened this page. Please review it again.';
  } catch (error) {
    const { humanReadableMessage, message } = format(error);
    if (!humanReadableMessage) throw error;
    onGone();
    return message;
  }
}

/** The heading when there is no refund to show. Only a refusal says that the booking can't be canceled. */
export const getRefundErrorTitle = (noun: 'flight' | 'stay', error: unknown) =>
  isRefusal(error) ? `This ${noun} can’t be canceled right now` : 'We couldn’t load your refund';

/** Closes the sheet of a booking that turns out to be canceled, as after a lost response: its page says so. */
export function useCloseOnceCanceled({ status }: Booking, onClose: () => void) {
  const isCanceled = isInactiveBookingStatus(status);
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (isCanceled) close();
  }, [isCanceled]);
}

/** Why a cancellation was refused. */
export const getRefusalText = (error: ZelkErrorDetails) => getErrorMessage(error, DEFAULT_TOAST_TITLE);

/** Tells the member how the cancellation of a booking ended. */
export function useCancellationReport(screen: TravelTrackingScreens) {
  const { handleError } = useErrorHandler();
  return {
    reportCanceled(title: string) {
      showToast({ title, type: 'positive', animationType: 'TOP' });
      void trackEvent(ZelkEventType.OBJECT_CLICK, {
        code: TravelTrackingEvents.CANCEL_BOOKING,
        objectType: ZelkEventObjectType.BUTTON,
        metadata: { screen },
      });
    },
    reportRefused(error: ZelkErrorDetails, text = getRefusalText(error)) {
      handleError({
        error,
        errorMessage: text,
        trackingCode: TravelTrackingEvents.CANCEL_BOOKING_ERROR,
        trackingScreen: screen,
      });
    },
  };
}

interface SheetProps {
  ref: Ref<Pick<SheetHandle, 'open'>>;
  title: string;
  children: (close: () => void) => ReactNode;
}

/** Cancels a booking. It starts over each time it opens. */
export function CancelSheet({ ref, title, children }: SheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const [openings, setOpenings] = useState(0);
  const close = () => sheet.current?.close();
  useImperativeHandle(ref, () => ({
    open() {
      setOpenings((count) => count + 1);
      sheet.current?.open();
    },
  }));
  return (
    <SheetPartial ref={sheet} accessibilityLabel={title} head={<SheetCloseToolBar title={title} onClose={close} />}>
      {openings > 0 && <Box key={openings}>{children(close)}</Box>}
    </SheetPartial>
  );
}

/** The lines of a refund. */
export const RefundFrame = ({ children }: { children: ReactNode }) => (
  <Box
    px="padding-3xl"
    py="padding-md"
    radius="radius-md"
    borderWidth="stroke-sm"
    borderColor="element/foreground/contour/outline-alternate"
  >
    {children}
  </Box>
);

interface ConfirmProps {
  /** What is canceled. */
  noun: 'flight' | 'stay';
  isSubmitting: boolean;
  /** Why the last try was refused. */
  error: string | undefined;
  onConfirm: () => void;
  onKeep: () => void;
  /** What the cancellation gives back. */
  children: ReactNode;
}

/** Cancels only after the member has seen the refund and agreed that it is final. */
export function ConfirmCancellation({ noun, isSubmitting, error, onConfirm, onKeep, children }: ConfirmProps) {
  const [isAgreed, setIsAgreed] = useState(false);
  return (
    <Box gap="between-xl" pb="padding-4xl">
      {children}
      <CheckboxRow
        isSelected={isAgreed}
        isDisabled={isSubmitting}
        onPress={() => setIsAgreed(!isAgreed)}
        accessibilityLabel="I understand that this can’t be undone"
      >
        <Body.Sm>I understand that this can’t be undone</Body.Sm>
      </CheckboxRow>
      <Box gap="between-md">
        <ErrorText isTriedAgain={isSubmitting}>{error}</ErrorText>
        <Button
          content={`Cancel ${noun}`}
          size="large"
          behavior="fill"
          color="destructive"
          offReason={!isAgreed && 'Check the box to agree'}
          isLoading={isSubmitting}
          onPress={onConfirm}
        />
        <Button content={`Keep my ${noun}`} size="large" behavior="fill" color="secondary" onPress={onKeep} />
      </Box>
    </Box>
  );
}
