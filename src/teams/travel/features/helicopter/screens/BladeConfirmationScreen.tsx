import { Redirect } from '@app/navigation/Redirect';
import { useUser } from '@core/features/user/use-user';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { CurrencyCode } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { getCalendarEventForBladeBooking, isPendingBladeBooking } from '@travel/blade/bookings';
import { formatBladeAmountPaid } from '@travel/blade/payments';
import type { BladeBookingDetails } from '@travel/blade/types';
import { isFailedBookingStatus, isInactiveBookingStatus } from '@travel/bookings/status';
import { TravelTrackingScreens } from '@travel/events';
import { travelStrings } from '@travel/texts/travel';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { useAddToCalendar } from '../../../parts/use-add-to-calendar';
import { openBooking } from '../../travel-checkout/open-booking';
import { BookingView, KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { BookingCanceledPage, BookingFailedPage } from '../../travel-checkout/parts/booking-details';
import { useGrowingWait } from '../../travel-checkout/use-growing-wait';
import { useLeaveReceipt } from '../../travel-checkout/use-leave-receipt';
import { BladeEvents } from '../events';
import { getFlightDay, getFlightTimes, Stations } from '../parts/flight';
import { useGetBladeBookingQuery } from '../requests';

function Confirmation({ booking }: { booking: BladeBookingDetails }) {
  const styles = useThemedStyles(themedStyles);
  const { color } = useZelkTheme().newTheme;
  const { firstName } = useUser();
  const leaveReceipt = useLeaveReceipt();
  const { bladeOrderId } = booking;
  const calendar = useAddToCalendar(
    [getCalendarEventForBladeBooking(booking)],
    TravelTrackingScreens.BLADE_MANAGE_BOOKING,
  );
  const track = useEffectEvent(() => {
    void trackEvent(ZelkEventType.SCREEN_VIEW, {
      code: BladeEvents.CONFIRMATION,
      metadata: { orderId: bladeOrderId },
    });
  });
  useEffect(() => track(), []);
  const totalPaid = formatBladeAmountPaid(booking, CurrencyCode.USD);
  const isPending = isPendingBladeBooking(booking);
  // The member may have booked for somebody else.
  const isFlying = firstName && booking.passengers.some((passenger) => passenger.firstName === firstName);
  const title = isFlying ? `You’re flying, ${firstName}` : travelStrings.BOOKING_CONFIRMED;

  return (
    <ResultPage
      testID="blade-confirmation"
      status={isPending ? 'pending' : 'success'}
      icon={isPending ? undefined : 'helicopter-regular'}
      title={isPending ? travelStrings.CONFIRMING_YOUR_BOOKING : title}
      text={
        isPending
          ? 'We’re waiting for your seats to be confirmed. You can leave this page.'
          : 'Check in at the heliport 30 minutes before departure, with a photo ID.'
      }
      onDone={leaveReceipt}
      footer={
        <View style={styles.buttons}>
          {!isPending && (
            <Button
              content={calendar.addedToCalendar ? 'Added' : 'Calendar'}
              accessibilityLabel={calendar.addedToCalendar ? 'Added to calendar' : 'Add to calendar'}
              leftIcon="calendar-plus-regular"
              size="large"
              color="secondary"
              style={styles.button}
              offReason={calendar.addedToCalendar && 'Added'}
              isLoading={calendar.isAddingToCalendar}
              onPress={() => void calendar.addToCalendar()}
            />
          )}
          <Button
            content="View flight"
            size="large"
            style={styles.button}
            onPress={() => openBooking('BladeBooking', { bladeOrderId })}
          />
        </View>
      }
    >
      <View style={styles.ticket}>
        <LinearGradient
          colors={[color['action/background/context'], color['element/background/container']]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.band}
        />
        <View style={styles.body}>
          <View>
            <Strong.Sm tabular>{getFlightTimes(booking)}</Strong.Sm>
            <Secondary.Sm>{getFlightDay(booking, 'dddd, MMMM D')}</Secondary.Sm>
          </View>
          <Stations leg={booking} />
          <View>
            {booking.fareClassName && <ValueLine label="Fare" value={booking.fareClassName} />}
            {booking.passengerCount > 0 && <ValueLine label="Passengers" value={String(booking.passengerCount)} />}
            {totalPaid && <ValueLine label="Total paid" value={totalPaid} />}
          </View>
        </View>
      </View>
    </ResultPage>
  );
}

/** How a booking ended. */
export default function BladeConfirmationScreen({ route }: ScreenProps<'BladeConfirmation'>) {
  const { bladeOrderId = '' } = route.params ?? {};
  const [isWaiting, setIsWaiting] = useState(false);
  const pollingInterval = useGrowingWait(isWaiting);
  const query = useGetBladeBookingQuery(bladeOrderId, { ...KEEPS_UP, skip: !bladeOrderId, pollingInterval });
  const isNowPending = query.currentData !== undefined && isPendingBladeBooking(query.currentData);
  if (isNowPending !== isWaiting) setIsWaiting(isNowPending);
  if (!bladeOrderId) return <Redirect to="YourTrips" />;
  if (isFailedBookingStatus(query.currentData?.status)) return <BookingFailedPage testID="blade-confirmation" />;
  if (isInactiveBookingStatus(query.currentData?.status)) {
    return (
      <BookingCanceledPage
        testID="blade-confirmation"
        text={travelStrings.BOOKING_CANCELED_FLIGHT}
        onView={() => openBooking('BladeBooking', { bladeOrderId })}
      />
    );
  }
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      {query.currentData ? (
        <Confirmation booking={query.currentData} />
      ) : (
        <Page title="Your booking" testID="blade-confirmation">
          <BookingView query={query} />
        </Page>
      )}
    </ThemeProvider>
  );
}

const themedStyles = createThemedStyleSheet({
  ticket: { borderRadius: 16, overflow: 'hidden', backgroundColor: 'theme:element/background/container' },
  band: { height: 6 },
  body: { gap: 14, padding: 16 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  button: { flexGrow: 1 },
});
