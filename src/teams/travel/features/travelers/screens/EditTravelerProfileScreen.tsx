/*
 * Edits one saved traveler, whom the route names by id and the cached list supplies. Personal and
 * passport details live in the form, while frequent flyer numbers live in a state of their own,
 * keyed by field. Submitting therefore checks the numbers separately and then hands both parts to
 * one save. A message from the save keeps the page open, and without one the screen goes back.
 */
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { withoutSeparators } from '@core/services/format/account-number';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { getFormForSavedLoyaltyPrograms, getLoyaltyProgramLabel } from '@travel/travelers/loyalty-programs';
import type { TravelerProfile } from '@travel/travelers/types';
import { getRuleError } from '@travel/travelers/validation/rule';
import { useState } from 'react';
import { useFormState } from 'react-hook-form';
import { getPassengerFieldSchema, type PassengerValues } from '../form-rules';
import { PassportFields, PersonalFields, ScreeningFields } from '../parts/fields';
import { useGetTravelerProfilesQuery } from '../requests';
import { createProfileSchema, getProfileEntries, useSaveProfile } from '../use-profile-save';

const CHECK_NUMBERS = 'Please check your frequent flyer numbers.';

function Editor({ profile: current }: { profile: TravelerProfile }) {
  const goBack = useLateGoBack();
  const save = useSaveProfile();
  // It may be read again while the member types, and the save tells their changes from what they began with.
  const [profile] = useState(current);
  // Programs are turned into fields one at a time, so that each field can carry the label of the
  // program it came from.
  const programFields = (profile.loyaltyPrograms ?? []).flatMap((program) =>
    getFormForSavedLoyaltyPrograms([program]).map((field) => ({ ...field, label: getLoyaltyProgramLabel(program) })),
  );
  const { values: saved, programNumbers: savedNumbers } = getProfileEntries(profile);
  const [numbers, setNumbers] = useState(savedNumbers);
  // A number is judged only once it differs from the one on file, so an old number that fails
  // today's rule doesn't block a change of email. If 'AB1' is saved, 'AB12' is checked, and typing
  // it back to 'AB1' drops the error again.
  const getNumberError = (fieldKey: string) =>
    numbers[fieldKey] === savedNumbers[fieldKey]
      ? undefined
      : getRuleError(getPassengerFieldSchema({ fieldKey }, { savedTravelerProfile: profile }), numbers[fieldKey]);

  const form = useZodForm({
    schema: createProfileSchema(profile, saved),
    defaultValues: saved,
    async onSubmit(values: PassengerValues) {
      // Their fields are at the end of the page, maybe out of sight.
      if (programFields.some(({ fieldKey }) => getNumberError(fieldKey))) return { message: CHECK_NUMBERS };
      const message = await save(profile, { values, programNumbers: numbers });
      if (message) return { message };
      goBack();
      return undefined;
    },
  });
  // Number errors wait for the first attempt to submit, so a half-typed number isn't marked. From
  // then on they follow each keystroke.
  const { isSubmitted } = useFormState({ control: form.control });

  return (
    <Page title="Edit traveler" testID="edit-traveler" footer={<SubmitButton form={form} content="Save" />}>
      <PersonalFields form={form} hasContact hasWeight />
      <PassportFields form={form} />
      <Box gap="between-lg">
        <SectionHeading title="Security" />
        <ScreeningFields form={form} />
      </Box>
      {programFields.length > 0 && (
        <Box gap="between-lg">
          <SectionHeading title="Frequent flyer numbers" />
          {programFields.map(({ fieldKey, label }) => {
            const error = isSubmitted ? getNumberError(fieldKey) : undefined;
            return (
              <TextEntry
                key={fieldKey}
                label={label}
                autoCapitalize="characters"
                autoComplete="off"
                value={numbers[fieldKey] ?? ''}
                onChangeText={(text) => {
                  // `current` is the latest map of numbers here, not the profile of the props.
                  // Separators are dropped before storing, so the comparison with the saved number
                  // and the save both see the bare text.
                  setNumbers((current) => ({ ...current, [fieldKey]: withoutSeparators(text) }));
                  // These inputs aren't fields of the form, so an edit here has to clear the
                  // form's general message itself.
                  form.clearErrors('root');
                }}
                hasError={error !== undefined}
                helperText={error}
              />
            );
          })}
        </Box>
      )}
    </Page>
  );
}

export default function EditTravelerProfileScreen({ route }: ScreenProps<'EditTravelerProfile'>) {
  const goBack = useNavigationGoBack();
  const query = useGetTravelerProfilesQuery();
  const profile = query.currentData?.find(({ id }) => id === route.params.profileId);
  // `Editor` keeps the profile it began with in state. Without the key, a change of `profileId`
  // would leave the former traveler's values in the form, to be saved under the former id.
  if (profile) return <Editor key={profile.id} profile={profile} />;
  // Also reached while the list loads or after it failed, which is why `MissingRecord` gets the
  // query and not just the empty state.
  return (
    <Page title="Edit traveler">
      <MissingRecord
        query={query}
        errorTitle="We couldn’t load this traveler"
        empty={
          <>
            <EmptyState icon="user-regular" title="We couldn’t find this traveler" />
            <Button content="Go back" size="large" behavior="fill" onPress={goBack} />
          </>
        }
      />
    </Page>
  );
}
