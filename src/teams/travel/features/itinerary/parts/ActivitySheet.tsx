import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { DEFAULT_TOAST_TITLE, useErrorHandler } from '@core/services/errors/use-error-handler';
import { mergeEdits } from '@core/services/submission/content';
import { forgetFinished } from '@core/services/submission/finished-screens';
import { acknowledgeAttempts } from '@core/services/submission/open-attempts';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { ErrorText } from '@kit/screen/ErrorText';
import { type Form, FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { ItemRow } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useCloseRequest } from '@platform/close-request/use-close-request';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import {
  ACTIVITY_TYPES,
  formatSheetDate,
  formatSheetTime,
  getActivityIconName,
  getActivityTypeLabel,
} from '@travel/itinerary/activities';
import { transformItineraryItemsDatetime } from '@travel/itinerary/days';
import type { PublicPlaceSuggestion } from '@travel/places/types';
import { travelStrings } from '@travel/texts/travel';
import { reloadTrips, useAddTripActivityMutation, useUpdateTripActivityMutation } from '@travel/trips/requests';
import { findTrip } from '@travel/trips/rules';
import type { ItineraryItem, TripActivityFormValues } from '@travel/trips/types';
import { createContext, type ReactNode, useContext, useRef, useState } from 'react';
import { useController, useFormState, useWatch } from 'react-hook-form';
import { PlaceSheet } from '../../chauffeur/parts/PlaceSheet';
import {
  Separator,
  SingleInputContainer,
  TravelSearchInput,
  TwoInputContainer,
} from '../../travel-search/parts/form-fields';
import { type ActivityValues, activitySchema, getActivityValues, toActivityRequest, toClock } from '../activity-form';
import { useActivityPlace } from '../use-activity-place';

const NOON = new Date('2000-01-01T12:00');

type ActivityForm = Form<ActivityValues>;

function KindField({ form }: { form: ActivityForm }) {
  const { field } = useController({ control: form.control, name: 'activityType' });
  return (
    <Box gap="between-sm">
      <Strong.Xs>Type</Strong.Xs>
      <ChipGroup>
        {ACTIVITY_TYPES.map((type) => (
          <ChipSelection
            key={type}
            icon={getActivityIconName(type)}
            content={getActivityTypeLabel(type)}
            isSelected={field.value === type}
            onPress={() => field.onChange(type)}
          />
        ))}
      </ChipGroup>
    </Box>
  );
}

function WhenField({ form }: { form: ActivityForm }) {
  const calendar = useRef<SheetHandle>(null);
  const [isPickingTime, setIsPickingTime] = useState(false);
  const day = useController({ control: form.control, name: 'day' });
  const time = useController({ control: form.control, name: 'time' });
  const closeCalendar = () => calendar.current?.close();
  return (
    <Box gap="between-2xs">
      <TwoInputContainer>
        <TravelSearchInput
          label="Date"
          icon="calendar-regular"
          placeholder="Add date"
          value={formatSheetDate(day.field.value ? toLocalDay(day.field.value) : null)}
          hasSibling
          onPress={() => calendar.current?.open()}
        />
        <Separator />
        <TravelSearchInput
          label="Time"
          icon="clock-regular"
          placeholder="Add time"
          value={formatSheetTime(toClock(time.field.value))}
          hasSibling
          onPress={() => setIsPickingTime(true)}
        />
      </TwoInputContainer>
      <ErrorText>{day.fieldState.error?.message ?? time.fieldState.error?.message}</ErrorText>
      <CalendarSheet
        ref={calendar}
        selectionType="single"
        startDate={day.field.value}
        startDateLabel="Date"
        onSelectStartDate={(picked) => {
          day.field.onChange(picked);
          closeCalendar();
        }}
        closeCalendar={closeCalendar}
      />
      <DateTimePickerDialog
        isOpen={isPickingTime}
        title="Choose a time"
        mode="time"
        minuteStep={5}
        value={toClock(time.field.value) ?? NOON}
        onResult={(result) => {
          setIsPickingTime(false);
          if (result.type === 'set') time.field.onChange(formatDate(result.date, 'HH:mm'));
        }}
      />
    </Box>
  );
}

interface PlaceFieldProps {
  form: ActivityForm;
  onSelect: (place: PublicPlaceSuggestion, sessionToken: string) => void;
  onRemove: () => void;
}

function PlaceField({ form, onSelect, onRemove }: PlaceFieldProps) {
  const search = useRef<SheetHandle>(null);
  const place = useWatch({ control: form.control, name: 'place' });
  const name = place?.locationName || place?.address;
  const openSearch = () => search.current?.open();
  return (
    <SingleInputContainer>
      {name ? (
        <Box px="padding-2xl">
          <ItemRow
            icon="map-pin-regular"
            title={name}
            note={place?.address === name ? undefined : place?.address}
            onPress={openSearch}
            trailing={
              <ButtonIcon
                icon="x-regular"
                size="XS"
                treatment="ghost"
                color="secondary"
                accessibilityLabel="Remove place"
                onPress={onRemove}
              />
            }
          />
        </Box>
      ) : (
        <TravelSearchInput
          label="Place"
          icon="map-pin-regular"
          placeholder="Search for a place or an address"
          onPress={openSearch}
        />
      )}
      <PlaceSheet ref={search} title="Where is it?" mode="activity" onSelect={onSelect} />
    </SingleInputContainer>
  );
}

interface DiscardDialogProps {
  isOpen: boolean;
  onKeep: () => void;
  onDiscard: () => void;
}

const DiscardDialog = ({ isOpen, onKeep, onDiscard }: DiscardDialogProps) => (
  <SheetDialog show={isOpen} close={onKeep} accessibilityLabel="Discard your changes?">
    <Box gap="between-sm" pt="padding-4xl">
      <Heading.Sm>Discard your changes?</Heading.Sm>
      <Secondary.Md>What you entered won’t be saved.</Secondary.Md>
      <Box mt="between-md">
        <ButtonRow>
          <Button content="Discard" behavior="fill" color="secondary" onPress={onDiscard} />
          <Button content="Keep editing" behavior="fill" onPress={onKeep} />
        </ButtonRow>
      </Box>
    </Box>
  </SheetDialog>
);

const nameSubmission = (tripId: string) => `trip-activity:${tripId}`;

/** Adds an activity once, also when the response is lost. */
function useAddActivity(tripId: string) {
  const [addActivity] = useAddTripActivityMutation();
  return useSubmission({
    name: nameSubmission(tripId),
    send: (activity: TripActivityFormValues, { headers }) => addActivity({ ...activity, headers }).unwrap(),
    readAnswer: acceptAnyAnswer,
    resends: 1,
    describe: ({ title }) => title,
  });
}

/** Changes an activity, and keeps what another device or the advisor has changed about it since the form began. */
function useChangeActivity(tripId: string) {
  const dispatch = useAppDispatch();
  const [updateActivity] = useUpdateTripActivityMutation();
  return async (activityId: string, shown: ActivityValues, values: ActivityValues) => {
    const { data } = await dispatch(reloadTrips());
    const items = findTrip(data?.trips ?? [], tripId)?.itinerary?.items ?? [];
    const stored = transformItineraryItemsDatetime(items).find(({ activity }) => activity?.id === activityId);
    const merged = mergeEdits(stored ? getActivityValues(stored) : shown, shown, values);
    return updateActivity({ ...toActivityRequest(tripId, merged), activityId });
  };
}

interface SheetRequest {
  /** The activity to change; without it, the sheet adds one. */
  item?: ItineraryItem;
  /** The day that a new activity starts with. */
  day?: string;
}

function ActivitySheet({ tripId, item, day, onClosed }: SheetRequest & { tripId: string; onClosed: () => void }) {
  const sheet = useRef<SheetHandle>(null);
  const [isAsking, setIsAsking] = useState(false);
  const { submit } = useAddActivity(tripId);
  const change = useChangeActivity(tripId);
  const dispatch = useAppDispatch();
  const { handleError } = useErrorHandler();
  const close = () => sheet.current?.close();

  const shown = getActivityValues(item, day);
  const form = useZodForm({
    schema: activitySchema,
    defaultValues: shown,
    async onSubmit(values) {
      const activityId = item?.activity?.id;
      const outcome = activityId
        ? await change(activityId, shown, values)
        : await submit(toActivityRequest(tripId, values));
      // The member has been told why nothing was added, or that nobody knows yet.
      if ('kind' in outcome && outcome.kind !== 'accepted' && outcome.kind !== 'refused') return undefined;
      const error = 'error' in outcome ? outcome.error : undefined;
      if (error) {
        const [trackingCode, trackingScreen] = [TravelTrackingEvents.TRIP_ERROR, TravelTrackingScreens.TRIP];
        // It may have been removed on another device.
        const isGone = activityId && isNotFound(error);
        const message = getErrorMessage(
          error,
          isGone ? 'This activity is no longer part of your trip.' : DEFAULT_TOAST_TITLE,
        );
        handleError({ error, errorMessage: message, trackingCode, trackingScreen });
        return { message };
      }
      // The sheet closes over an itinerary that shows the change.
      await dispatch(reloadTrips());
      const message = activityId ? travelStrings.EDIT_ITEM_SUCCESS : travelStrings.ADD_ITEM_SUCCESS;
      showToast({ type: 'positive', animationType: 'TOP', title: message });
      close();
      return undefined;
    },
  });
  const { isDirty, isSubmitting } = useFormState({ control: form.control });
  const leave = () => (isDirty ? setIsAsking(true) : close());
  useCloseRequest(isDirty && !isSubmitting, leave);

  const { selectPlace, removePlace } = useActivityPlace((place) =>
    form.setValue('place', place, { shouldDirty: true }),
  );
  function select(place: PublicPlaceSuggestion, sessionToken: string) {
    form.setValue('title', place.name ?? '', { shouldDirty: true, shouldValidate: true });
    void selectPlace(place, sessionToken);
  }

  const title = item ? 'Edit activity' : 'Add an activity';
  return (
    <SheetPartial
      ref={sheet}
      index={0}
      dismissible={!isDirty}
      accessibilityLabel={title}
      onScrimPress={leave}
      head={<SheetCloseToolBar title={title} onClose={leave} />}
      onClosed={onClosed}
    >
      <Box gap="between-lg">
        <PlaceField form={form} onSelect={select} onRemove={removePlace} />
        <FormTextField form={form} name="title" label="Name" placeholder="Dinner, museum, beach day…" maxLength={100} />
        <WhenField form={form} />
        <KindField form={form} />
        <FormTextField form={form} name="description" label="Notes (optional)" maxLength={5000} multiline />
        <SubmitButton form={form} content={item ? 'Save changes' : 'Add to itinerary'} />
      </Box>
      <DiscardDialog
        isOpen={isAsking}
        onKeep={() => setIsAsking(false)}
        onDiscard={() => {
          setIsAsking(false);
          close();
        }}
      />
    </SheetPartial>
  );
}

interface ActivitySheetControl {
  addActivity: (day?: string) => void;
  /** Takes an entry as `groupItemsByDay` gives it. */
  editActivity: (item: ItineraryItem) => void;
}

const TripActivitySheetContext = createContext<ActivitySheetControl | undefined>(undefined);

/** Opens the sheet in which a member adds an activity to the trip or changes one. */
export function useTripActivitySheet(): ActivitySheetControl {
  const control = useContext(TripActivitySheetContext);
  if (!control) throw new Error('useTripActivitySheet needs a TripActivitySheetProvider');
  return control;
}

export function TripActivitySheetProvider({ tripId, children }: { tripId: string; children: ReactNode }) {
  const [request, setRequest] = useState<SheetRequest & { key: number }>();
  function open(next: SheetRequest) {
    forgetFinished(nameSubmission(tripId));
    acknowledgeAttempts(nameSubmission(tripId));
    setRequest({ ...next, key: Date.now() });
  }
  return (
    <TripActivitySheetContext value={{ addActivity: (day) => open({ day }), editActivity: (item) => open({ item }) }}>
      {children}
      {request && (
        <ActivitySheet
          key={request.key}
          tripId={tripId}
          item={request.item}
          day={request.day}
          onClosed={() => setRequest(undefined)}
        />
      )}
    </TripActivitySheetContext>
  );
}
