/*
 * Lets a member pick a spot in the room of one class, either to move a booking that they hold or
 * to start a new one. The default export loads the class and hands it to SeatSelection, which
 * joins the seat map, the member's booking state and the cart entry. With a booking id the submit
 * sends a seat change and leads to the confirmation; without one the spot goes into the cart and
 * the flow moves on to the extras or the checkout. On unmount the cart entry is cleared unless a
 * checkout is still among the root routes.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import type { SeatMapSpot } from '@core/features/fitness/booking-types';
import { normalizeLpId } from '@core/features/fitness/brands';
import { toFitnessClassItem } from '@core/features/fitness/class-records';
import { useFitnessClassState } from '@core/features/fitness/class-state';
import { FitnessClassStateV2, soulCycleErrors } from '@core/features/fitness/enums';
import { getFitnessError } from '@core/features/fitness/errors';
import { ClickEventName, ComponentName, SuccessEventName } from '@core/features/fitness/events';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import { useGetFitnessClassByIdQuery } from '@core/features/fitness/requests';
import { isBarrys, isSoulCycle } from '@core/features/fitness/rules';
import { clearFitnessCart, selectFitnessCartEntry, updateFitnessCart } from '@core/features/fitness/state';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useFitnessPartner } from '@core/features/fitness/use-fitness-partner';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { decodeUriPart } from '@core/services/utilities/decode-uri';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImageSvg } from '@kit/images/CoreImageSvg';
import { Row } from '@kit/layout/Row';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { HeaderAction } from '@kit/screen/PageHeader';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { useTextColumn } from '@kit/typography/use-text-column';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useSeatChange } from '../checkout/booking-submission';
import { fitnessEventsOf } from '../events';
import { useFitnessPartnerAccount } from '../partner-account/use-partner-account';
import { useGetFitnessSeatMapQuery } from '../requests';
import { ClassDetails } from '../seats/ClassDetails';
import { getSeatName } from '../seats/FitnessSeat';
import { SeatFooter } from '../seats/SeatFooter';
import { SeatGrid } from '../seats/SeatGrid';
import { SeatLegend } from '../seats/SeatLegend';
import { hasFreeSpot, isSpotDisabled } from '../seats/seat-grid';
import { useCartChoice } from '../use-cart-choice';

const PARTNER_LOGO_SIZE = 32;

const events = fitnessEventsOf(ComponentName.SeatMap);

const Loading = () => (
  <LoadingState>
    <Skeleton width="60%" height={20} />
    <Skeleton width="100%" height={420} borderRadius={28} />
  </LoadingState>
);

/**
 * Gives the fallback text for a refused seat change. The lost reservation is tested first, so it
 * wins whatever getFitnessError holds for that code. A missing code, or one whose error doesn't
 * ask for another spot, ends in the general sentence.
 */
function explainRefusal(code?: string) {
  if (code === soulCycleErrors.RESERVATION_NOT_FOUND) return 'You no longer have a spot in this class.';
  if (getFitnessError(code)?.ctaType === 'CHANGE_SPOT') return 'That spot was just taken.';
  return 'Unable to change your spot. Please try again.';
}

type Params = ScreenProps<'ChangeFitnessSeat'>['route']['params'];

function SeatSelection({ fitnessClass, params }: { fitnessClass: FitnessClassRecord; params: Params }) {
  const { zelkClassId, brand } = fitnessClass;
  const dispatch = useAppDispatch();
  const { goToBookingConfirmation, goToComplimentaryAddons, goToFitnessCheckout } = useFitnessNavigation();
  const showReceipt = useReceipt();
  const account = useFitnessPartnerAccount(brand);
  const { fitnessPartner } = useFitnessPartner(brand);
  const column = useTextColumn();
  // Asks for the map again on each mount, because a cached one can still show spots as free that
  // others have taken since.
  const seatMap = useGetFitnessSeatMapQuery({ zelkClassId }, { refetchOnMountOrArgChange: true });
  const { bookingStatus, booking, isLoading, retryBookings } = useFitnessClassState(toFitnessClassItem(fitnessClass));
  const cart = useSelector(selectFitnessCartEntry(zelkClassId));
  // Only the id is needed here. The label and the availability are read from the current map
  // further down, so an old copy of them can't reach the cart or the footer.
  const [chosenSpot, setChosenSpot] = useCartChoice<Pick<SeatMapSpot, 'id'> | undefined>(cart?.spot);

  // The studio or another phone may have canceled or replaced the booking that led here.
  const bookingId = isSoulCycle(brand) ? (booking?.id ?? (retryBookings && params.bookingId)) : undefined;
  // Only a SoulCycle class can have an id here: the one of the booking that was read, or else the
  // route's while retryBookings is set. For other brands it is undefined, and handleSubmit takes
  // the cart path.
  const { submit: changeSeat, isSubmitting: isChanging } = useSeatChange(bookingId);
  const { error, setError } = useCheckoutError(undefined, { details: chosenSpot?.id });
  // An existing booking decides by its own seat, and a missing flag on it counts as false. Only
  // without a booking does the state of the class decide. The result affects which spots are
  // disabled, whether the footer says free and which checkout opens later.
  const isVelloraBooking = booking
    ? booking.isVelloraSeat === true
    : bookingStatus === FitnessClassStateV2.VELLORA_SEAT_BOOKABLE;
  // currentData is empty while another class id loads, so spots of the previous class can't be
  // picked. If spot 12 was chosen and a newer map has it disabled, selectedSpot becomes undefined:
  // the footer loses its seat name and handleSubmit returns at once, although chosenSpot still
  // holds 12.
  const spots = seatMap.currentData;
  // The map may have changed since the spot was chosen.
  const selectedSpot = spots?.find((spot) => spot.id === chosenSpot?.id && !isSpotDisabled(spot, isVelloraBooking));

  // The booking id comes in as an argument, so the request, the confirmation and the event all
  // name the same booking even if the bookings are read again while the request runs.
  async function handleChangeSeat({ id: seatId, label }: SeatMapSpot, ownBookingId: string) {
    setError(undefined);
    const outcome = await changeSeat({ bookingId: ownBookingId, seatId });
    if (outcome.kind === 'refused') {
      const title = getErrorMessage(outcome.error, explainRefusal(outcome.error.code));
      showToast({ title, type: 'negative' });
      setError(title);
    }
    // A refusal has shown its message by now and stops here too. An outcome that is neither
    // refused nor accepted ends without a message, a receipt or an event.
    if (outcome.kind !== 'accepted') return;
    // A spot without a label goes by its id: label 14 gives "14", while no label and id "a3" give
    // "a3".
    const newSpot = String(label ?? seatId);
    // The way to the confirmation is handed over as a callback, so the receipt decides when it
    // opens. The success event below doesn't wait for it.
    showReceipt(`You have spot ${newSpot} now`, () =>
      goToBookingConfirmation({ brand, zelkClassId, bookingId: ownBookingId, newSpot }),
    );
    events.success(SuccessEventName.SeatChangeConfirmed, { brand, zelkClassId, seatId, bookingId: ownBookingId });
  }

  // The order of the checks matters. A missing spot or a running change stops the press first, so
  // a double tap sends one request; then comes the partner account, and only then does anything
  // get sent or stored.
  function handleSubmit() {
    if (!selectedSpot || isChanging) return;
    // A truthy answer means that an account step was started, and this press ends there. The
    // chosen spot stays in state, so the member can press again afterwards.
    if (account.startMissingStep()) return;
    if (bookingId) return void handleChangeSeat(selectedSpot, bookingId);

    const { id, label } = selectedSpot;
    // Only these three fields of the spot are stored. The checkout reads velloraSpot from here to
    // choose between its two forms, so it has to be written before the navigation below.
    dispatch(updateFitnessCart({ zelkClassId, bookingStatus, spot: { id, label, velloraSpot: isVelloraBooking } }));
    // Barry's classes pass through the free extras, and that screen opens the checkout itself.
    if (isBarrys(brand)) return goToComplimentaryAddons({ brand, zelkClassId });
    goToFitnessCheckout({ brand, zelkClassId });
    events.click(ClickEventName.ContinueFromSeatMap, { brand, zelkClassId, seatId: id, velloraSpot: isVelloraBooking });
  }

  // As long as no map has loaded, spots is undefined and the page has no footer, so nothing can be
  // submitted from the loading or error view.
  return (
    <Page
      testID="seat-selection"
      action={
        fitnessPartner?.vectorLogo && (
          <HeaderAction>
            <View style={styles.logo}>
              <CoreImageSvg uri={fitnessPartner.vectorLogo} width={PARTNER_LOGO_SIZE} height={PARTNER_LOGO_SIZE} />
            </View>
          </HeaderAction>
        )
      }
      footer={
        // Until the bookings are read, a change of spot would look like a new booking.
        spots &&
        !isLoading && (
          <SeatFooter
            fitnessClass={fitnessClass}
            seatName={selectedSpot && getSeatName(selectedSpot)}
            isFree={isVelloraBooking}
            isSeatChange={bookingId !== undefined}
            currentSeat={booking?.seat?.label ?? booking?.seat?.id}
            isFull={!hasFreeSpot(spots, normalizeLpId(brand), isVelloraBooking)}
            isLoading={isChanging}
            error={error}
            onContinue={handleSubmit}
          />
        )
      }
    >
      <ScreenTitleContext value={true}>
        <Heading.Xl>{bookingId ? 'Change your spot' : 'Choose your spot'}</Heading.Xl>
      </ScreenTitleContext>
      <Row alignItems="flex-start" justifyContent="flex-end" style={styles.head}>
        <View style={column}>
          <ClassDetails fitnessClass={fitnessClass} />
        </View>
        <SeatLegend />
      </Row>
      <QueryView
        query={seatMap}
        errorTitle="We couldn’t load the room"
        loading={<Skeleton width="100%" height={420} borderRadius={28} />}
        empty={<EmptyState icon="seat-regular" title="This class has no spots to choose from" />}
      >
        {(loadedSpots) => (
          <SeatGrid
            spots={loadedSpots}
            brand={brand}
            instructorName={fitnessClass.instructor?.name}
            isVelloraBooking={isVelloraBooking}
            selectedSpot={selectedSpot}
            onSelect={setChosenSpot}
          />
        )}
      </QueryView>
    </Page>
  );
}

export default function ChangeFitnessSeatScreen({ route: { params } }: ScreenProps<'ChangeFitnessSeat'>) {
  // The query and the cart entry are both keyed by the decoded id. Using the raw route param for
  // one of them could make them miss each other.
  const zelkClassId = decodeUriPart(params.zelkClassId);
  const query = useGetFitnessClassByIdQuery({ zelkClassId });
  const dispatch = useAppDispatch();

  // Leaving the flow gives up what was chosen in it. The checkout can open this screen once more above itself.
  useEffect(
    () => () => {
      // The routes are read when the cleanup runs, not when the effect was set up. If the
      // navigator isn't ready or has no state yet, the list is empty and the cart is cleared.
      const { routes = [] } = (navigationRef.isReady() && navigationRef.getRootState()) || {};
      // Only the root's own routes are searched, not those of nested navigators. With
      // FitnessCheckout still below this screen the cart survives, since that checkout goes on
      // reading the spot from it.
      const isInFlow = routes.some(({ name }) => name === 'FitnessCheckout');
      if (!isInFlow) dispatch(clearFitnessCart({ zelkClassId }));
    },
    [dispatch, zelkClassId],
  );

  // A refetch of the same class keeps currentData, so SeatSelection stays mounted and the choice
  // made in it isn't lost.
  const fitnessClass = query.currentData;
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      {fitnessClass ? (
        <SeatSelection fitnessClass={fitnessClass} params={params} />
      ) : (
        <Page>
          <QueryView query={query} errorTitle="We couldn’t load this class" loading={<Loading />} />
        </Page>
      )}
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  head: { flexWrap: 'wrap', gap: 12 },
  logo: { borderRadius: 8, overflow: 'hidden' },
});
