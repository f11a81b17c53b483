import { useRiderPhoneNumber } from '@app/teams/local-merchants/features/car-service/accessors';
import { createPassengerSchema } from '@core/features/rides/form-rules';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import type { PassengerDetails } from '@core/features/rides/types';
import { useUser } from '@core/features/user/use-user';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { useController } from 'react-hook-form';
import type { MemberRideFormValues } from './values';

interface EditorProps {
  passenger: PassengerDetails;
  optionalFields: NonNullable<CarServiceConfig['optionalFields']>['passenger'];
  onSave: (passenger: PassengerDetails) => void;
}

function PassengerEditor({ passenger, optionalFields, onSave }: EditorProps) {
  const form = useZodForm({
    schema: createPassengerSchema({ optionalFields }),
    defaultValues: { ...passenger, phoneNumber: formatPhoneNumberIntl(passenger.phoneNumber) },
    onSubmit: (values) => onSave(values),
  });
  return (
    <Box gap="between-lg">
      <Heading.Md>Who’s riding?</Heading.Md>
      <FormTextField form={form} name="firstName" label="First name" autoComplete="given-name" />
      <FormTextField form={form} name="lastName" label="Last name" autoComplete="family-name" />
      <FormTextField
        form={form}
        name="phoneNumber"
        label="Phone number"
        keyboardType="phone-pad"
        autoComplete="tel"
        helperText="The driver calls or texts this number."
      />
      <SubmitButton form={form} content="Save" />
    </Box>
  );
}

export function PassengerField({ config }: { config: CarServiceConfig }) {
  const sheet = useRef<SheetHandle>(null);
  const { field } = useController<MemberRideFormValues, 'passenger'>({ name: 'passenger' });
  const { firstName, lastName, phoneNumber } = field.value;
  const { isLoadingUser } = useUser();
  const { isLoading } = useRiderPhoneNumber();
  const missingPhone = isLoading || isLoadingUser ? 'Loading your phone number…' : 'Add a phone number for the driver';
  return (
    <>
      <RowGroup>
        <ItemRow
          mask
          icon="user-regular"
          title={`${firstName} ${lastName}`.trim() || 'Who’s riding?'}
          note={formatPhoneNumberIntl(phoneNumber) || missingPhone}
          trailing={<Caret />}
          onPress={() => sheet.current?.open()}
        />
      </RowGroup>
      <SheetPartial ref={sheet} accessibilityLabel="Who’s riding?">
        <PassengerEditor
          passenger={field.value}
          optionalFields={config.optionalFields?.passenger}
          onSave={(passenger) => {
            field.onChange(passenger);
            sheet.current?.close();
          }}
        />
      </SheetPartial>
    </>
  );
}
