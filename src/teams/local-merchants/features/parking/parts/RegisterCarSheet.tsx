import { getErrorMessage } from '@core/services/errors/error-checks';
import { STATES } from '@core/services/format/us-states';
import { ComboBox } from '@kit/controls/selects/ComboBox';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import * as z from '@platform/validation/zod.ahead';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { useController } from 'react-hook-form';
import { ErrorEventName, parkingLog, SuccessEventName } from '../events';
import { useCreateProviderAccountMutation } from '../requests';
import { formatPlate, normalizePlateNumber } from '../rules';

const STATE_OPTIONS = STATES.map((state) => ({
  ...state,
  variant: 'select-check' as const,
  pattern: 'right' as const,
}));

const carSchema = z.object({
  plateNumber: z
    .string()
    .transform(normalizePlateNumber)
    .pipe(z.string().regex(/^[A-Z0-9]{1,8}$/, 'Enter the letters and numbers on your plate')),
  state: z.string().min(1, 'Choose a state'),
});

function useCarForm(onRegistered: () => void) {
  const [register] = useCreateProviderAccountMutation();
  return useZodForm({
    schema: carSchema,
    defaultValues: { plateNumber: '', state: '' },
    async onSubmit(plate) {
      const log = parkingLog('ParkingProfile');
      const { error } = await register(plate);
      if (error) {
        log.error(ErrorEventName.CreateProviderAccountApiError);
        log.error(ErrorEventName.AccountLinkingError);
        return { message: getErrorMessage(error, 'We couldn’t register your car. Please try again.') };
      }
      log.success(SuccessEventName.AccountLinkedSuccess);
      showToast({ title: `${formatPlate(plate)} is registered`, type: 'positive' });
      onRegistered();
      return undefined;
    },
  });
}

function CarFields({ form }: { form: ReturnType<typeof useCarForm> }) {
  const { field, fieldState } = useController({ control: form.control, name: 'state' });
  return (
    <Box gap="between-lg">
      <FormTextField form={form} name="plateNumber" label="License plate" autoCapitalize="characters" maxLength={12} />
      <ComboBox
        ref={field.ref}
        label="State"
        placeholder="Choose a state"
        data={STATE_OPTIONS}
        value={field.value}
        onValueChange={field.onChange}
        hasError={Boolean(fieldState.error)}
        helperText={fieldState.error?.message}
      />
      <SubmitButton form={form} content="Register car" />
    </Box>
  );
}

/** Registers a car with the parking operator. The first one opens the account. */
export function RegisterCarSheet({ ref }: { ref: Ref<Pick<SheetHandle, 'open'>> }) {
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open() }));
  // Held outside the sheet, so that closing it loses nothing.
  const form = useCarForm(() => {
    form.reset();
    sheet.current?.close();
  });
  return (
    <SheetPartial ref={sheet} accessibilityLabel="Register your car">
      <Box gap="between-xl">
        <Box gap="between-sm">
          <Heading.Md>Register your car</Heading.Md>
          <Secondary.Md>Cameras read your plate when you drive in and out, so there’s no ticket to keep.</Secondary.Md>
        </Box>
        <CarFields form={form} />
      </Box>
    </SheetPartial>
  );
}
