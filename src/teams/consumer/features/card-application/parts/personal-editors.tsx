import { formatDigits } from '@app/shared/forms/digits';
import { PlaceAutocomplete } from '@app/teams/platform/features/place-search/PlaceAutocomplete';
import { useAddressLookUp } from '@app/teams/platform/features/place-search/use-address-look-up';
import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import type { AddressPrediction } from '@core/features/places/types';
import { findTypedUnit } from '@core/features/residence/address';
import { CardApplicationEvents, trackButtonClick } from '@core/features/zelk-card/application-events';
import type { ApplicantDetails } from '@core/features/zelk-card/application-types';
import { getQueryError } from '@core/services/errors/readers';
import { parseDateEntry } from '@core/services/time/date-entry';
import { FieldPair } from '@kit/layout/FieldPair';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { PageContent } from '@kit/screen/Page';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { Ref } from 'react';
import { useFormState } from 'react-hook-form';
import { useApplication } from '../ApplicationProvider';
import { addressSchema, dobSchema, formatDob, legalNameSchema, MAX_ZIP_CODE_LENGTH, orderDob } from '../form-rules';
import { useUpdatePersonalInfoMutation } from '../requests';
import { ApplicationStageBase } from './ApplicationStageBase';
import { DateOfBirthField } from './fields';

interface EditorProps {
  applicant: ApplicantDetails;
  onDone: () => void;
}

function useSaveDetails(onDone: () => void) {
  const { applicationId, updateApplication } = useApplication();
  const [updatePersonalInfo] = useUpdatePersonalInfoMutation();
  return async (details: ApplicantDetails) => {
    const { data, error } = await updatePersonalInfo({ applicationId, ...details });
    if (!data) return { message: getQueryError(error, 'We couldn’t save your changes. Please try again.').message };
    updateApplication(data, details);
    onDone();
    return undefined;
  };
}

function LegalNameForm({ applicant: { firstName = '', lastName = '' }, onDone }: EditorProps) {
  const save = useSaveDetails(onDone);
  const form = useZodForm({
    schema: legalNameSchema,
    defaultValues: { firstName, lastName },
    onSubmit(name) {
      trackButtonClick(CardApplicationEvents.EDIT_LEGAL_NAME);
      return save(name);
    },
  });
  return (
    <Box gap="between-lg">
      <Heading.Md>Edit legal name</Heading.Md>
      <FormTextField form={form} name="firstName" label="First name" autoComplete="given-name" />
      <FormTextField form={form} name="lastName" label="Last name" autoComplete="family-name" />
      <SubmitButton form={form} content="Save" />
    </Box>
  );
}

function DobForm({ applicant: { dateOfBirth = '' }, onDone }: EditorProps) {
  const save = useSaveDetails(onDone);
  const form = useZodForm({
    schema: dobSchema,
    defaultValues: { dateOfBirth: formatDob(orderDob(dateOfBirth)) },
    onSubmit(values) {
      trackButtonClick(CardApplicationEvents.EDIT_DATE_OF_BIRTH);
      return save({ dateOfBirth: parseDateEntry(values.dateOfBirth) });
    },
  });
  return (
    <Box gap="between-lg">
      <Heading.Md>Edit date of birth</Heading.Md>
      <DateOfBirthField form={form} name="dateOfBirth" />
      <SubmitButton form={form} content="Save" />
    </Box>
  );
}

export const EditLegalNameSheet = ({ ref, ...editor }: EditorProps & { ref: Ref<SheetHandle> }) => (
  <SheetPartial ref={ref} accessibilityLabel="Edit legal name">
    <LegalNameForm {...editor} />
  </SheetPartial>
);

export const EditDobSheet = ({ ref, ...editor }: EditorProps & { ref: Ref<SheetHandle> }) => (
  <SheetPartial ref={ref} accessibilityLabel="Edit date of birth">
    <DobForm {...editor} />
  </SheetPartial>
);

const NO_ADDRESS = { streetAddress: '', apartmentSuiteEtc: '', city: '', state: '', zipCode: '' };

export function EditAddressPage({ applicant, onDone }: EditorProps) {
  const save = useSaveDetails(onDone);
  const form = useZodForm({
    schema: addressSchema,
    defaultValues: { ...NO_ADDRESS, ...applicant.currentAddress },
    onSubmit: (currentAddress) => save({ currentAddress }),
  });
  const lookUp = useAddressLookUp(form, Boolean(useFeatureFlags().appUseV2AddressAutocomplete));
  const { isSubmitting } = useFormState({ control: form.control });

  function fillIn(place: AddressPrediction, sessionToken: string, searched: string) {
    form.reset({ ...NO_ADDRESS, apartmentSuiteEtc: findTypedUnit(searched) ?? '' });
    void lookUp(place, sessionToken, ({ lineOne, lineTwo, city, state, zip }) => {
      const { streetAddress, apartmentSuiteEtc } = form.getValues();
      if (streetAddress) return;
      form.reset({
        streetAddress: lineOne,
        apartmentSuiteEtc: apartmentSuiteEtc || lineTwo,
        city,
        state,
        zipCode: zip,
      });
    });
  }

  return (
    <ApplicationStageBase
      onBack={onDone}
      isBusy={isSubmitting}
      actionRail={<SubmitButton form={form} content="Save address" />}
    >
      <PageContent heading="Your home address" description="We’ll mail your card here.">
        <PlaceAutocomplete label="Find your address" onSelect={fillIn} />
        <Box gap="between-md">
          <FormTextField form={form} name="streetAddress" label="Street address" autoComplete="address-line1" />
          <FormTextField form={form} name="apartmentSuiteEtc" label="Apt, suite, etc." autoComplete="address-line2" />
          <FormTextField form={form} name="city" label="City" autoCapitalize="words" />
          <FieldPair>
            <FormTextField form={form} name="state" label="State" autoCapitalize="characters" />
            <FormTextField
              form={form}
              name="zipCode"
              label="ZIP code"
              inputMode="numeric"
              autoComplete="postal-code"
              format={formatDigits(MAX_ZIP_CODE_LENGTH)}
            />
          </FieldPair>
        </Box>
      </PageContent>
    </ApplicationStageBase>
  );
}
