import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { useFormDraft } from '@core/features/store/form-drafts';
import type { RootState } from '@core/features/store/slices';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { FormEmailField, FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { travelValidationStrings } from '@travel/texts/travelers';
import { formatPhoneNumberForSave } from '@travel/travelers/phone';
import { createFormSchema, required } from '@travel/travelers/validation/rule';
import { emailValidation, intlPhoneValidation, nameValidation } from '@travel/travelers/validation/text-rules';
import { useState } from 'react';
import { useFormState } from 'react-hook-form';
import { useDispatch, useSelector } from 'react-redux';
import type { ZodType } from 'zod';
import { getGuestFromProfile } from '../../travelers/form-rules';
import { SavedTravelers } from '../../travelers/parts/SavedTravelers';
import { useGetTravelerProfilesQuery } from '../../travelers/requests';
import { guestEntered, selectGuests } from '../state';
import { getStayId, useGuests } from '../use-guests';

interface Values {
  firstName: string;
  lastName: string;
  email: string;
  phoneNumber: string;
}

const names = {
  firstName: required(nameValidation, travelValidationStrings.PASSENGER_REQUIRED_FIRSTNAME),
  lastName: required(nameValidation, travelValidationStrings.PASSENGER_REQUIRED_LASTNAME),
};
const contact = {
  email: required(emailValidation, 'Email is required'),
  phoneNumber: required(intlPhoneValidation, 'Phone number is required'),
};
type Schema = ZodType<Values, Values>;
const GUEST_SCHEMA = createFormSchema(names) as unknown as Schema;
const MAIN_GUEST_SCHEMA = createFormSchema({ ...names, ...contact }) as unknown as Schema;

const EMPTY: Values = { firstName: '', lastName: '', email: '', phoneNumber: '' };

/** Names who stays in one room. */
export default function HotelGuestFormScreen({ route }: ScreenProps<'HotelGuestForm'>) {
  const { guestIndex, ...stay } = route.params;
  const isMain = guestIndex === 0;
  const goBack = useNavigationGoBack();
  const dispatch = useDispatch();
  const { isLoading } = useGetTravelerProfilesQuery();
  const isWaiting = useBriefWait(isLoading);
  const [profileId, setProfileId] = useState<string>();
  const guest = useGuests(stay)(guestIndex);
  const stayId = getStayId(stay);
  const isSaved = useSelector((state: RootState) => selectGuests(state, stayId)[guestIndex] !== undefined);
  /** What the form held when the member went back without saving, perhaps to look at the stay. */
  const { draft, save, clear } = useFormDraft<{ values: Values }>(
    `${CheckoutBookingTypes.HOTEL}:guest:${stayId}:${guestIndex}`,
  );

  const form = useZodForm({
    schema: isMain ? MAIN_GUEST_SCHEMA : GUEST_SCHEMA,
    defaultValues: (!isSaved && draft?.values) || {
      ...EMPTY,
      ...guest,
      phoneNumber: guest?.phoneNumber ? formatPhoneNumberIntl(guest.phoneNumber) : '',
    },
    onSubmit({ firstName, lastName, email, phoneNumber }: Values) {
      const name = { firstName: firstName.trim(), lastName: lastName.trim() };
      const entered = isMain ? { ...name, email, phoneNumber: formatPhoneNumberForSave(phoneNumber) } : name;
      dispatch(guestEntered({ stayId, index: guestIndex, guest: entered }));
      goBack();
      // Not before, as going back keeps what was typed.
      clear();
    },
  });
  const { isDirty } = useFormState({ control: form.control });
  useKeptDraft(!isSaved && (draft || isDirty) ? () => save({ values: form.getValues() }) : undefined);

  const title = isMain ? 'Main guest' : `Guest for room ${guestIndex + 1}`;
  if (isWaiting) {
    return (
      <Page title={title}>
        <LoadingRows />
      </Page>
    );
  }
  return (
    <Page title={title} testID="hotel-guest-form" footer={<SubmitButton form={form} content="Save guest" />}>
      <SavedTravelers
        selectedId={profileId}
        onSelect={(profile) => {
          const { initialProfileId, ...values } = getGuestFromProfile(profile, isMain);
          setProfileId(initialProfileId);
          form.reset({ ...EMPTY, ...values }, { keepDefaultValues: true });
        }}
        onSelectNone={() => {
          setProfileId(undefined);
          form.reset(EMPTY, { keepDefaultValues: true });
        }}
      />
      <Box gap="between-lg">
        <FormTextField form={form} name="firstName" label="First name" autoComplete="given-name" />
        <FormTextField form={form} name="lastName" label="Last name" autoComplete="family-name" />
        {isMain && (
          <>
            <FormEmailField form={form} name="email" label="Email" />
            <FormTextField form={form} name="phoneNumber" label="Phone number" inputMode="tel" autoComplete="tel" />
          </>
        )}
      </Box>
      <Secondary.Sm>Use the name on the ID that the guest will show at check-in.</Secondary.Sm>
    </Page>
  );
}
