import { useGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { decodeUriPart } from '@core/services/utilities/decode-uri';
import { LoadingRows } from '@kit/screen/loading';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { listExtrasAndPayment } from '../booking-lines';
import { formatClassStart } from '../class-time';
import { ConditionalThemeWrapper } from '../parts/ConditionalThemeWrapper';

/** What was booked and paid, as the service holds it. A change of spot costs nothing, so it lists no payment. */
function Receipt({ booking, newSpot }: { booking: FitnessBookingRecord; newSpot?: string }) {
  const { summaryDetails, brandDisplayName, location, seat, addOns, payment } = booking;
  const lines = [
    { label: 'Class', value: summaryDetails.title },
    { label: 'When', value: formatClassStart({ ...summaryDetails, locationTz: location?.timezone }) },
    { label: 'Where', value: location?.name ?? brandDisplayName },
    // The bookings may not have been read again yet.
    { label: 'Spot', value: newSpot ?? seat?.label ?? seat?.id },
    ...listExtrasAndPayment({ addOns, payment: newSpot ? undefined : payment }),
  ];
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      {lines.map(({ label, value }) => (value ? <ValueLine key={label} label={label} value={value} /> : null))}
    </Card>
  );
}

/** Follows a booking or a change of spot. */
export default function FitnessPostPaymentScreen({
  route: { params },
}: ScreenProps<'FitnessBookingConfirmation'> | ScreenProps<'FitnessPostPayment'>) {
  const { popToTop } = useZelkNavigation();
  const { newSpot, bookingId } = params;
  const zelkClassId = decodeUriPart(params.zelkClassId);
  const {
    data: bookings,
    isFetching,
    isError,
    refetch,
    error,
  } = useGetFitnessClassBookingsV2Query({ includeSoulcycle: true });
  const booking = bookings?.find((held) => (bookingId && held.id === bookingId) || held.zelkClassId === zelkClassId);

  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <ConditionalThemeWrapper useVelloraTheming={booking?.isVelloraSeat === true}>
        <ResultPage
          testID="fitness-booked"
          status="success"
          title={newSpot ? 'Your spot is changed' : 'You’re booked'}
          text="Arrive ten minutes early to get set up."
          onDone={popToTop}
        >
          {booking ? <Receipt booking={booking} newSpot={newSpot} /> : isFetching && <LoadingRows count={2} />}
          {!booking && !isFetching && isError && (
            <ErrorState
              title="We couldn’t load the details"
              text="Your spot is saved."
              onRetry={refetch}
              error={error}
            />
          )}
        </ResultPage>
      </ConditionalThemeWrapper>
    </ThemeProvider>
  );
}
