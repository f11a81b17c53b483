import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import type { Amenity } from '@core/features/amenities/types';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useOwnForm } from '@core/features/store/use-own-form';
import type { RouteParamMap, ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { CoreImage } from '@kit/images/CoreImage';
import { Page } from '@kit/screen/Page';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ServicePage } from '../../parts/service-page';
import { AmenityBookingActionBar, AmenityDetailsSection, WithAmenity } from './booking-parts';
import { findProblem, getBookingDraft, isOwnTime } from './choices';
import { formatBookingDateTime } from './format';
import { getAmenityImageUrls, isEvent, isInfoOnlyAmenity } from './rules';
import { SlotPicker } from './SlotPicker';
import {
  type AmenityBookingState,
  bookingBroughtBack,
  clearBooking,
  keyOfChoices,
  selectAmenityBooking,
  selectIsBookingReady,
  setHasCapacity,
  setPrefillOccurrenceId,
  setSelectedDuration,
  setSelectedGuests,
  setSelectedTimeSlot,
} from './state';
import { TicketPicker } from './TicketPicker';
import { AmenityHighlights } from './tiles';

type Params = RouteParamMap['AmenityDetail'];

function Overview({ amenity }: { amenity: Amenity }) {
  return (
    <>
      <CoreImage source={{ uri: getAmenityImageUrls(amenity)[0] }} alt="" style={styles.picture} />
      <Box gap="between-sm">
        {amenity.shortDescription !== '' && <AmenityDetailsSection description={amenity.shortDescription} />}
        <AmenityHighlights amenity={amenity} />
      </Box>
    </>
  );
}

function Booking({ amenity, params }: { amenity: Amenity; params: Params }) {
  const { occurrenceId, task, replacesBookingId, former } = params;
  const dispatch = useDispatch();
  const { navigateTo } = useZelkNavigation();
  const now = useTimestamp({ every: 60_000 });
  const choices = useOwnForm(selectAmenityBooking, bookingBroughtBack);
  const isReady = useSelector(selectIsBookingReady);
  const [ticketOptionId, setTicketOptionId] = useState<string>();
  // Residents compare rooms, or look up their rules, before they book.
  const { choice: kept, choose: keep } = useKeptChoice<Partial<AmenityBookingState>>(keyOfChoices(amenity.id), {});
  const isNew = !isEvent(amenity) && !occurrenceId && !replacesBookingId;
  useKeptDraft(isNew ? () => keep(choices) : undefined);

  // The pickers wait until the previous amenity's choices are gone, and then choose the first free time. All that happens
  // before anything is drawn, or the page would ask for a time for a moment.
  const [isFresh, setIsFresh] = useState(false);
  const startAsBefore = useEffectEvent(() => {
    const { selectedTimeSlot = null, selectedDuration = null, selectedGuests = 1 } = isNew ? kept : {};
    dispatch(setSelectedTimeSlot(selectedTimeSlot));
    dispatch(setSelectedDuration(former?.minutes ?? selectedDuration));
    dispatch(setSelectedGuests(former?.guests ?? selectedGuests));
  });
  useLayoutEffect(() => {
    dispatch(clearBooking());
    dispatch(setPrefillOccurrenceId(occurrenceId));
    startAsBefore();
    setIsFresh(true);
  }, [dispatch, occurrenceId]);

  const hasChoice = isEvent(amenity)
    ? Boolean(ticketOptionId && choices.selectedDate)
    : Boolean(choices.selectedTimeSlot);
  const draft = hasChoice ? getBookingDraft(amenity, choices, now, { ticketOptionId, replacesBookingId }) : undefined;
  const maxGuests = draft?.maxGuests ?? amenity.maxGuests;
  const problem = findProblem(draft, isOwnTime(amenity, choices));
  const hasCapacity = problem === undefined;
  useLayoutEffect(() => {
    if (hasCapacity !== choices.hasCapacity) dispatch(setHasCapacity(hasCapacity));
  }, [dispatch, hasCapacity, choices.hasCapacity]);

  const when = draft && formatBookingDateTime(draft.request.startsAt, draft.request.endsAt, amenity.timezone);
  const picker = isEvent(amenity) ? (
    <TicketPicker
      amenity={amenity}
      now={now}
      choices={choices}
      maxGuests={maxGuests}
      ticketOptionId={ticketOptionId}
      onChoose={setTicketOptionId}
    />
  ) : (
    <SlotPicker
      amenity={amenity}
      choices={choices}
      now={now}
      maxGuests={maxGuests}
      replacesBookingId={replacesBookingId}
      firstDate={isNew ? kept.selectedDate : undefined}
    />
  );
  return (
    <Page
      title={amenity.title}
      footer={
        <>
          {/* Another date may not have the chosen time, and brings another one. */}
          {when && <SpokenMessage text={when} />}
          <AmenityBookingActionBar rows={[{ label: 'When', value: when }]} />
          <Button
            behavior="fill"
            size="large"
            content="Continue"
            offReason={
              (hasChoice && problem) || (!isReady && (isEvent(amenity) ? 'Choose your spot' : 'Choose a time'))
            }
            onPress={() =>
              navigateTo('AmenityCheckout', { amenityId: amenity.id, ticketOptionId, task, replacesBookingId })
            }
          />
        </>
      }
    >
      <Overview amenity={amenity} />
      {isFresh && picker}
    </Page>
  );
}

export default function AmenityDetailScreen({ route: { params } }: ScreenProps<'AmenityDetail'>) {
  return (
    <ServicePage>
      <WithAmenity id={params.amenityId}>
        {(amenity) =>
          isInfoOnlyAmenity(amenity) ? (
            <Page title={amenity.title}>
              <Overview amenity={amenity} />
              <EmptyState icon="door-open-regular" title="No booking needed" text="Just drop in." />
            </Page>
          ) : (
            <Booking key={amenity.id} amenity={amenity} params={params} />
          )
        }
      </WithAmenity>
    </ServicePage>
  );
}

const styles = StyleSheet.create({ picture: { height: 160, borderRadius: 16 } });
