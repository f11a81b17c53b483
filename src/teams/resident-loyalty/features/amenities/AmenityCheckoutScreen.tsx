import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import type { Amenity, AmenityReservation, BookingRequest } from '@core/features/amenities/types';
import { recheckShownHome } from '@core/features/residence/recheck-home';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { RouteParamMap, ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { MINUTE_MS } from '@core/services/time/durations';
import { timeService } from '@core/services/time/time-service';
import { Button } from '@kit/controls/buttons/Button';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { StackActions } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { ServicePage, useResidency } from '../../parts/service-page';
import { useFinishBookingTask } from '../move-in-checklist/use-finish-booking-task';
import { AmenityBookingActionBar, AmenityBookingFooter, WithAmenity } from './booking-parts';
import { findProblem, getBookingDraft } from './choices';
import { formatBookingDateTime, formatDay, formatParty, formatTimeRange } from './format';
import { showReservation, useBookAmenityMutation } from './requests';
import { getAmenityImageUrls } from './rules';
import { lengthLabel } from './slots';
import { clearBooking, selectAmenityBooking } from './state';
import { type PinnedBooking, useBookingLookUp } from './submissions';
import { useDismissAmenityFlow } from './use-dismiss-amenity-flow';

type Params = RouteParamMap['AmenityCheckout'];

function Summary({
  booking,
  zone,
  ticketTitle,
}: {
  booking: BookingRequest | AmenityReservation;
  zone: string;
  ticketTitle?: string;
}) {
  const [start, end] = [Date.parse(booking.startsAt), Date.parse(booking.endsAt)];
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <AmenityBookingActionBar
        rows={[
          { label: 'Date', value: formatDay(start, zone) },
          { label: 'Time', value: formatTimeRange(start, end, zone) },
          { label: 'Duration', value: lengthLabel((end - start) / MINUTE_MS) },
          ...(ticketTitle ? [{ label: 'Spot', value: ticketTitle }] : []),
          { label: 'Party size', value: formatParty(booking.guests) },
        ]}
      />
    </Card>
  );
}

function Checkout({ amenity, params }: { amenity: Amenity; params: Params }) {
  const { task, replacesBookingId } = params;
  const zone = amenity.timezone;
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const dismiss = useDismissAmenityFlow();
  const { propertyUuid } = useResidency();
  const choices = useSelector(selectAmenityBooking);
  // Kept as first shown: after a lost response the time looks taken, and the retry must send the same booking.
  const [draft] = useState(() => getBookingDraft(amenity, choices, timeService.unixTimestamp, params));
  const [booked, setBooked] = useState<AmenityReservation>();
  const [book] = useBookAmenityMutation();
  const followUp = useFinishBookingTask(task, replacesBookingId);
  const lookUp = useBookingLookUp();
  const { submit, isSubmitting, refusal } = useSubmission({
    ...lookUp,
    // A property refuses whoever has chosen another home meanwhile, without saying why.
    recheck: recheckShownHome,
    // The checklist names the booking by its id.
    readAnswer: (booking: AmenityReservation) => (task && !booking.id ? 'unknown' : lookUp.readAnswer(booking)),
    async send(booking: BookingRequest, { headers, idempotencyKey, pin }): Promise<AmenityReservation> {
      pin<PinnedBooking>({ startsAt: booking.startsAt });
      const booked = await book({ booking: { ...booking, idempotencyKey }, headers }).unwrap();
      const status = draft?.requiresApproval ? 'PENDING' : 'APPROVED';
      return { id: '', status, experience: amenity, ...booking, ...booked };
    },
    describe: ({ startsAt, endsAt }) => `${amenity.title}, ${formatBookingDateTime(startsAt, endsAt, zone)}`,
    resends: 1,
  });
  const chooseTime = () =>
    navigation.dispatch(StackActions.popTo('AmenityDetail', { amenityId: amenity.id }, { merge: true }));

  async function confirm(request: BookingRequest) {
    const result = await submit(request);
    if (result.kind === 'refused') showRefusal(`We couldn’t book ${amenity.title}`, getErrorMessage(result.error));
    if (result.kind !== 'accepted' || !result.answer) return;
    const state = result.answer.status === 'PENDING' ? 'waiting for approval' : 'booked';
    setBooked(result.answer);
    // Empty where the response left it out.
    if (result.answer.id) dispatch(showReservation(propertyUuid, result.answer));
    showReceipt(`${amenity.title} is ${state}`, () => {
      // Back from the receipt must not lead to the form, which would replace the same earlier reservation once more.
      replaceScreens((name) => name === 'AmenityDetail');
      // Whoever has left may be choosing a time for another amenity.
      dispatch(clearBooking());
    });
    await followUp.finish(result.answer.id);
  }

  if (booked) {
    const isPending = booked.status === 'PENDING';
    const viewAll = {
      label: 'View my reservations',
      onPress: () => navigation.dispatch(StackActions.popTo('AmenitiesList')),
    };
    const retry = followUp.error ? { label: 'Try again', onPress: () => followUp.finish(booked.id) } : undefined;
    return (
      <ResultPage
        status={isPending ? 'pending' : 'success'}
        title={isPending ? 'Waiting for approval' : 'You’re booked'}
        text={booked.experience.title}
        action={task ? retry : viewAll}
        onDone={dismiss}
      >
        <Summary booking={booked} zone={zone} ticketTitle={draft?.ticketTitle} />
        <ErrorText>{followUp.error}</ErrorText>
      </ResultPage>
    );
  }
  if (!draft) {
    return (
      <Page title="Review booking">
        <EmptyState
          icon="calendar-blank-regular"
          title="Choose a time first"
          text={`See what’s open for ${amenity.title}.`}
          action={{ label: 'Choose a time', onPress: chooseTime }}
        />
      </Page>
    );
  }

  const isGone = refusal?.code === 'SLOT_TAKEN' || refusal?.code === 'SLOT_NOT_OFFERED';
  return (
    <Page
      title="Review booking"
      footer={
        <>
          <ErrorText isTriedAgain={isSubmitting}>
            {refusal && getErrorMessage(refusal, 'We couldn’t complete your booking. Please try again.')}
          </ErrorText>
          {isGone ? (
            <Button behavior="fill" size="large" content="Choose another time" onPress={chooseTime} />
          ) : (
            <AmenityBookingFooter
              totalLabel="Free"
              showDivider={false}
              isBooking={isSubmitting}
              offReason={findProblem(draft)}
              onConfirm={() => confirm(draft.request)}
            />
          )}
        </>
      }
    >
      <CoreImage source={{ uri: getAmenityImageUrls(amenity)[0] }} alt="" style={styles.picture} />
      <Heading.Md>{amenity.title}</Heading.Md>
      <Summary booking={draft.request} zone={zone} ticketTitle={draft.ticketTitle} />
      {draft.requiresApproval && <Secondary.Sm>Your property needs to approve this booking.</Secondary.Sm>}
      <Secondary.Sm>
        {replacesBookingId
          ? 'Once this is booked, we’ll cancel your current reservation.'
          : 'Plans change. You can cancel from My Reservations.'}
      </Secondary.Sm>
    </Page>
  );
}

export default function AmenityCheckoutScreen({ route: { params } }: ScreenProps<'AmenityCheckout'>) {
  return (
    <ServicePage>
      <WithAmenity id={params.amenityId}>{(amenity) => <Checkout amenity={amenity} params={params} />}</WithAmenity>
    </ServicePage>
  );
}

const styles = StyleSheet.create({ picture: { height: 120, borderRadius: 16 } });
