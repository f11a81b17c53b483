/*
 * Supplies the passenger of a ride in two ways, and reports values and validity upward in the same
 * shape for both. For a member it merges the user record with the ride partner's preferences and
 * checks the result without drawing. For anyone else it draws a form and checks what is typed on
 * each render. Both ways use the same schema and turn phone numbers into a dialable form before
 * they report them.
 */
import { PassengerFields } from '@app/teams/local-merchants/features/car-service/parts/PassengerFields';
import { useGetLyftUserPreferencesQuery } from '@core/features/rides/requests';
import { useUser } from '@core/features/user/use-user';
import { format } from '@core/services/errors/zelk-error';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useZodForm } from '@kit/screen/form';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { useFormState, useWatch } from 'react-hook-form';
import {
  checkValues,
  type FormStateReport,
  type SectionStateReport,
  useFormStateWatcher,
  useSectionWatcher,
} from '../form-state';
import { type PassengerValues, passengerValidationSchema, pickPhoneNumber, toDialable } from './passenger';

interface FormProps {
  passenger?: Partial<PassengerValues>;
  onChange?: (report: FormStateReport<PassengerValues>) => void;
}

/** Checks what the member's record says. Draws nothing. */
export function LyftMemberPassengerForm({ passenger, onChange }: FormProps) {
  const { firstName = '', lastName = '', phoneNumber = '' } = passenger ?? {};
  useFormStateWatcher(checkValues(passengerValidationSchema, { firstName, lastName, phoneNumber }), onChange);
  return null;
}

interface SectionProps {
  onStateChange: (report: SectionStateReport<PassengerValues>) => void;
}

/** Members don't type who rides: their record and the ride partner know. Draws nothing. */
export function MemberPassengerForm({ onStateChange }: SectionProps) {
  const { firstName, lastName, phoneNumber, isLoadingUser } = useUser();
  // The option makes each mount ask the partner again instead of settling for a cached answer.
  const { data, isFetching, isError, error, refetch } = useGetLyftUserPreferencesQuery(undefined, {
    refetchOnMountOrArgChange: true,
  });
  useAppState(refetch);
  const [form, setForm] = useState<FormStateReport<PassengerValues>>();
  const details = error ? format(error) : undefined;
  const isLoading = isFetching || isLoadingUser;
  useSectionWatcher({ isLoading, isError, error: details, form }, onStateChange);
  // The check waits for both sources, so a half-loaded passenger isn't judged. A failed
  // preferences request doesn't stop here, because the member's own number may still do.
  if (isLoading) return null;
  // The partner's number comes first and the member's own is the fallback: '555-01' from the
  // partner and '(347) 555-0163' on record give '+13475550163'.
  const passenger = {
    firstName: firstName ?? '',
    lastName: lastName ?? '',
    phoneNumber: pickPhoneNumber(data?.phone, phoneNumber),
  };
  return <LyftMemberPassengerForm passenger={passenger} onChange={setForm} />;
}

const NAMES = { firstName: 'firstName', lastName: 'lastName', phoneNumber: 'phoneNumber' } as const;
/**
 * useZodForm is given a submit handler, but nothing is sent from here: the parent gets the values
 * through onChange.
 */
const noSubmit = () => undefined;

/** For guests, and for members whose record lacks something. */
export function GuestPassengerForm({ passenger, onChange }: FormProps) {
  // The order of the spread matters. The empty names give way to the passenger's, while the
  // formatted phone number comes last and replaces the raw one.
  const form = useZodForm({
    schema: passengerValidationSchema,
    defaultValues: {
      firstName: '',
      lastName: '',
      ...passenger,
      phoneNumber: formatPhoneNumberIntl(passenger?.phoneNumber ?? ''),
    },
    onSubmit: noSubmit,
  });
  const { isSubmitting, isDirty, touchedFields } = useFormState({ control: form.control });
  const typed = useWatch({ control: form.control }) as PassengerValues;
  // The field keeps the number as typed, and the report carries the dialable one: '212 555 0142'
  // is reported as '+12125550142'. Text that can't be converted stays, so the schema can reject
  // it.
  const values = { ...typed, phoneNumber: toDialable(typed.phoneNumber) };
  const { isValid, errors } = checkValues(passengerValidationSchema, values);
  useFormStateWatcher({ isValid, errors, isSubmitting, dirty: isDirty, touched: touchedFields, values }, onChange);

  return (
    <Box gap="between-md">
      <SectionHeading title="Who’s riding?" />
      <PassengerFields form={form} names={NAMES} />
    </Box>
  );
}
