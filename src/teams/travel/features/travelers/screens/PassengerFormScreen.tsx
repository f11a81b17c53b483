/*
 * Collects the details of one passenger of a flight offer and stores them with the party's
 * entries. The form starts from an unsaved draft if there is one, otherwise from the stored entry
 * and the member's own details. Choosing a saved traveler fills the fields, and a later edit of
 * that traveler flows in without undoing what was typed here. Submitting stores the entry, goes
 * back and then clears the draft, in that order.
 */
import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { useFormDraft } from '@core/features/store/form-drafts';
import { useContactDetails } from '@core/features/user/use-contact-details';
import { useUser } from '@core/features/user/use-user';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { hasSameContent } from '@core/services/submission/content';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { SubmitButton, useZodForm } from '@kit/screen/form';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { createEmptyPassengersInfo, type PassengerInfo } from '@travel/flights/checkout/passengers';
import { getFlightSummary } from '@travel/flights/itinerary';
import type { FlightOffer } from '@travel/flights/types';
import { travelValidationStrings } from '@travel/texts/travelers';
import { PassengerType } from '@travel/travelers/enums';
import { arePassengerNamesDuplicate } from '@travel/travelers/names';
import { getPassengerUIMap } from '@travel/travelers/passenger-texts';
import { passengerEntered } from '@travel/travelers/state';
import type { TravelerProfile } from '@travel/travelers/types';
import { useEffect, useEffectEvent, useState } from 'react';
import { useFormState } from 'react-hook-form';
import { useDispatch } from 'react-redux';
import { useGetFlightOfferQuery } from '../../flight-search/requests';
import {
  createPassengerSchema,
  getPassengerFields,
  getPassengerInitialValues,
  getValuesFromProfile,
  isPassengerComplete,
  type PassengerValueKey,
  type PassengerValues,
} from '../form-rules';
import { PassportFields, PersonalFields, TravelNumberFields } from '../parts/fields';
import { SavedTravelers } from '../parts/SavedTravelers';
import { useGetTravelerProfilesQuery } from '../requests';
import { usePassengerEntries } from '../use-passenger-entries';

const APPLY_FAILED = 'Could not properly apply traveler profile.\nPlease try again later.';

/**
 * The profile is kept beside the values so that the form can tell, when it opens again, whether
 * that traveler was edited meanwhile.
 */
type Draft = { values: PassengerValues; profile?: TravelerProfile };

interface Props {
  /** Who travels, without the details. */
  traveler: PassengerInfo;
  offer: FlightOffer;
}

function PassengerDetails({ traveler, offer }: Props) {
  const goBack = useNavigationGoBack();
  const { navigateTo } = useZelkNavigation();
  const dispatch = useDispatch();
  const member = { ...useUser(), ...useContactDetails() };
  const { handleError } = useErrorHandler();
  const { currentData: profiles, isLoading } = useGetTravelerProfilesQuery();
  const isWaiting = useBriefWait(isLoading);
  const entries = usePassengerEntries(offer);
  // `traveler` comes last, so the id, type and place always follow the offer, whatever the stored
  // entry holds.
  const passenger = { ...entries[traveler.id], ...traveler };
  const former = entries[passenger.id];
  const isSaved = isPassengerComplete(former, traveler, offer);
  /** What the form held when the member went back without saving, perhaps to look at the flight. */
  const { draft, save: keep, clear } = useFormDraft<Draft>(`passenger:${offer.id}:${passenger.id}`);
  // Once the passenger is complete, the stored entry counts and a leftover draft is ignored, here
  // as in the default values.
  const [profile, setProfile] = useState(isSaved ? undefined : draft?.profile);

  const isPassportRequired = offer.passengerIdentityDocumentsRequired === true;
  const isPrimary = passenger.type === PassengerType.ADULT && passenger.passengerIndex === 0;
  const fields = getPassengerFields(passenger, offer);
  // The offer gives a name only for its owner. If 'ZA' owns the flight and 'ZA' and 'QX' are
  // supported, the labels are the airline's name and 'QX'.
  const programOptions = (offer.supportedLoyaltyProgrammes ?? []).map((id) => ({
    id,
    label: id === offer.owner.iataCode ? offer.owner.name : id,
  }));
  const initialValues = () =>
    getPassengerInitialValues({
      currentPassengerData: passenger,
      isPrimaryAdult: isPrimary,
      preFillWithZelkUserInfo: true,
      member,
      programOptions,
      currentAirlineIataCode: offer.owner.iataCode,
    });

  // The passenger's own entry is skipped, or saving the form again under the same name would count
  // as a duplicate.
  const findNamesake = (values: PassengerValues) =>
    Object.values(entries).find((other) => other.id !== passenger.id && arePassengerNamesDuplicate(other, values));
  const form = useZodForm({
    schema: createPassengerSchema(passenger, offer).refine(
      (values) => {
        const namesake = findNamesake(values);
        // A name already taken passes only if this passenger had a first name before and both are
        // of the same type, because `onSubmit` can then swap the two. A passenger without a former
        // name has nothing to give in exchange, so the error shows at the last name.
        return !namesake || (former?.firstName && former.type === namesake.type);
      },
      { path: ['lastName'], error: travelValidationStrings.PASSENGER_DUPLICATE_NAME },
    ),
    defaultValues: (!isSaved && draft?.values) || initialValues(),
    onSubmit(values: PassengerValues) {
      const namesake = findNamesake(values);
      if (namesake && former) {
        // They change places. One after the other, each would find the other's name taken.
        const { id, passengerId, passengerIndex, infantPassengerId } = namesake;
        // The former details move to the namesake's place, whose ids and index belong to the seat
        // in the party and not to the person. Say Ada is first and Ben second, and Ben's name is
        // entered on the first form: Ada is stored second here, over Ben, and the dispatch below
        // stores Ben first.
        const moved = { ...former, id, passengerId, passengerIndex, infantPassengerId };
        dispatch(passengerEntered({ offerId: offer.id, passenger: moved }));
      }
      // A number without a program would be left out of the booking. The form asks only where there are several.
      const loyaltyProgram = values.loyaltyProgram ?? (programOptions.length === 1 ? programOptions[0] : undefined);
      // Only the first adult is asked for it, and an empty text is no address.
      const email = values.email || undefined;
      const route = getFlightSummary(offer.slices).originToDestinationTitle;
      // Later parts win: the typed values replace the stored ones, and the adjusted email and
      // program replace the typed ones.
      const entry = { ...passenger, ...values, email, loyaltyProgram, route };
      dispatch(passengerEntered({ offerId: offer.id, passenger: entry }));
      goBack();
      // Only now, as going back keeps what the form holds.
      clear();
    },
  });

  const { isDirty } = useFormState({ control: form.control });
  // A restored draft has become the form's default values, so the form isn't dirty then. Testing
  // `draft` as well keeps it from being lost when the member leaves a second time.
  useKeptDraft(!isSaved && (draft || isDirty) ? () => keep({ values: form.getValues(), profile }) : undefined);

  /** With `former`, only what was edited since: the rest may have been typed here. */
  function applyProfile(chosen: TravelerProfile, former?: TravelerProfile) {
    // Set before the fields are read, so a profile that can't be applied is still the selected
    // one. `saved` then equals `profile`, and the effect below doesn't try it again.
    setProfile(chosen);
    try {
      const read = (from: TravelerProfile) => getValuesFromProfile(from, { programOptions, isPassportRequired });
      const values = read(chosen);
      // Undefined when the member picks a traveler, and then nothing is held back from filling.
      const known = former && read(former);
      // Takes only fields that this form asks for and the profile supplies. If an edit changed the
      // email but not the first name, the email is filled in and a first name typed here stays.
      const keys = fields
        .map(({ fieldKey }) => fieldKey as PassengerValueKey)
        .filter((key) => key in values && !(known && hasSameContent(values[key], known[key])));
      const filled = Object.fromEntries(keys.map((key) => [key, values[key]]));
      // The errors of the fields that the profile fills go with what they were about.
      form.reset((typed) => ({ ...typed, ...filled }), { keepDefaultValues: true });
    } catch (error) {
      handleError({
        error,
        errorMessage: APPLY_FAILED,
        trackingCode: TravelTrackingEvents.PROFILE_SELECTOR_ERROR,
        trackingScreen: TravelTrackingScreens.PASSENGER_FORM,
      });
    }
  }

  // Looks up the chosen traveler in the latest list. Picking one from that list gives the same
  // object, so nothing is applied twice. An edit puts a new object in its place.
  const saved = profiles?.find(({ id }) => id === profile?.id);
  // Reads the current `profile` without making it a dependency, so the effect runs when the listed
  // traveler changes and not on each selection state. At the first run it also catches edits made
  // since the draft was kept.
  const applyEdited = useEffectEvent(() => {
    if (saved && saved !== profile) applyProfile(saved, profile);
  });
  useEffect(() => applyEdited(), [saved]);

  const title = getPassengerUIMap(offer.passengers)[passenger.id]?.passengerTypeNumLabel;
  // Returns only after the hooks above have run, as their order must be the same in each render.
  if (isWaiting) {
    return (
      <Page title={title}>
        <LoadingRows />
      </Page>
    );
  }
  return (
    <Page title={title} testID="passenger-form" footer={<SubmitButton form={form} content="Save traveler" />}>
      <SavedTravelers
        selectedId={profile?.id}
        onSelect={(chosen) => applyProfile(chosen)}
        onSelectNone={() => {
          setProfile(undefined);
          // Empties the form without the member's details, which are passed only for the initial
          // values. The defaults are kept, so the form can count as dirty and its emptied state be
          // kept as a draft.
          form.reset(getPassengerInitialValues({}), { keepDefaultValues: true });
        }}
        action={
          <ButtonLink
            content="Edit"
            accessibilityLabel="Edit saved travelers"
            onPress={() => navigateTo('TravelerProfiles')}
          />
        }
      />
      <PersonalFields form={form} hasContact={isPrimary} />
      {isPassportRequired && <PassportFields form={form} />}
      <TravelNumberFields form={form} programOptions={programOptions} fields={fields} />
    </Page>
  );
}

/** Collects one passenger of a flight. */
export default function PassengerFormScreen({ route }: ScreenProps<'PassengerForm'>) {
  const { offerId, passengerId } = route.params;
  const query = useGetFlightOfferQuery(offerId);
  const offer = query.currentData;
  // An id that isn't among the offer's passengers gives undefined, and the page below shows
  // instead.
  const traveler = offer && createEmptyPassengersInfo(offer.passengers)[passengerId];
  // Mounted only once the offer is there, so the draft key and the default values are right from
  // the first render.
  if (traveler) return <PassengerDetails traveler={traveler} offer={offer} />;
  return (
    <Page title="Traveler">
      <QueryView query={query} errorTitle="We couldn’t load this flight" />
    </Page>
  );
}
