import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import * as z from '@platform/validation/zod.ahead';
import type { BlacklaneCheckoutPassenger } from '@travel/blacklane/types';
import { useEffect, useEffectEvent, useState } from 'react';
import { useFormState } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import { getPassengerPhone, isPassengerComplete, isPhoneComplete } from '../booking-request';

const schema = z
  .object({
    firstName: z.string().trim().min(1, 'Enter a first name'),
    lastName: z.string().trim().min(1, 'Enter a last name'),
    // Also "44" and "0044".
    phoneCountryCode: z
      .string()
      .trim()
      .transform((typed) => typed.replace(/^\D*(00)?/, '+'))
      .pipe(z.string().regex(/^\+[1-9]\d{0,2}$/, 'Such as +1')),
    phoneNumber: z.string(),
  })
  .refine(isPhoneComplete, { path: ['phoneNumber'], message: 'Enter a valid phone number' });

type Values = z.infer<typeof schema>;

interface EditorProps {
  passenger: Values;
  /** What was typed before the sheet was closed without saving. Until it is saved, the passenger rides. */
  draft?: Values;
  onSave: (passenger: Values) => void;
  /** Gets what was typed when the sheet closes without saving it, and nothing once it is saved. */
  onLeave: (draft: Values | undefined) => void;
}

function PassengerEditor({ passenger, draft, onSave, onLeave }: EditorProps) {
  const { firstName, lastName, phoneCountryCode, phoneNumber } = draft ?? passenger;
  const hasColumns = !useHasLargerText();
  const form = useZodForm({
    schema,
    defaultValues: { firstName, lastName, phoneCountryCode, phoneNumber },
    onSubmit: (values) => onSave(values),
  });
  const { isDirty, isSubmitSuccessful } = useFormState({ control: form.control });
  const leave = useEffectEvent(() => {
    if (isSubmitSuccessful) onLeave(undefined);
    else if (isDirty) onLeave(form.getValues());
  });
  useEffect(() => () => leave(), []);
  return (
    <Box gap="between-lg">
      <Box gap="between-2xs">
        <Heading.Md>Who’s riding?</Heading.Md>
        {draft && <Secondary.Sm>Not saved yet</Secondary.Sm>}
      </Box>
      <FormTextField form={form} name="firstName" label="First name" autoComplete="given-name" />
      <FormTextField form={form} name="lastName" label="Last name" autoComplete="family-name" />
      <Box flexDirection={hasColumns ? 'row' : 'column'} gap={hasColumns ? 'between-sm' : 'between-lg'}>
        <View style={hasColumns && styles.code}>
          <FormTextField form={form} name="phoneCountryCode" label="Code" inputMode="tel" autoComplete="off" />
        </View>
        <View style={hasColumns && styles.number}>
          <FormTextField
            form={form}
            name="phoneNumber"
            label="Phone number"
            inputMode="tel"
            autoComplete="tel-national"
            helperText="Your chauffeur calls or texts this number."
          />
        </View>
      </Box>
      <SubmitButton form={form} content="Save" />
    </Box>
  );
}

interface Props {
  passenger: BlacklaneCheckoutPassenger;
  isDisabled?: boolean;
  onChange: (patch: Partial<BlacklaneCheckoutPassenger>) => void;
}

/** The rider whom the chauffeur meets. */
export function PassengerSection({ passenger, isDisabled, onChange }: Props) {
  const sheet = useZelkSheet();
  const [openings, setOpenings] = useState(0);
  const [draft, setDraft] = useState<Values>();
  const name = [passenger.firstName, passenger.lastName].filter(Boolean).join(' ');
  return (
    <>
      <RowGroup title="Passenger">
        <LinkRow
          mask
          icon="user-regular"
          title={name || 'Add passenger details'}
          note={
            isPassengerComplete(passenger)
              ? formatPhoneNumberIntl(getPassengerPhone(passenger))
              : 'Name and phone number'
          }
          isDisabled={isDisabled}
          onPress={() => {
            setOpenings(openings + 1);
            sheet.open();
          }}
        />
      </RowGroup>
      <SheetPartial ref={sheet.ref} accessibilityLabel="Who’s riding?">
        <PassengerEditor
          key={openings}
          passenger={passenger}
          draft={draft}
          onSave={(values) => {
            onChange(values);
            sheet.close();
          }}
          onLeave={setDraft}
        />
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({ code: { width: 88 }, number: { flex: 1 } });
