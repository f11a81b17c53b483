import { formatDigits } from '@app/shared/forms/digits';
import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useContactDetails } from '@core/features/user/use-contact-details';
import { useUser } from '@core/features/user/use-user';
import { normalizeState, STATES } from '@core/services/format/us-states';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { type Form, type FormFailure, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import * as z from '@platform/validation/zod.ahead';
import { useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { type Details, labelOfField, PRIMARY_HOLDER_ONLY_KEYS, resolveFieldRule } from '../profile-fields';
import {
  FormCheckbox,
  FormDateEntry,
  FormPhoneEntry,
  FormSelectBox,
  FormSsnEntry,
  FormTextEntry,
  type SelectOption,
} from './form-controls';

const STATE_OPTIONS = STATES.map(({ id, label }) => ({ value: id, label }));
const RELATIONSHIPS: SelectOption[] = [
  { value: 'spouse', label: 'Spouse' },
  { value: 'domesticPartner', label: 'Domestic partner' },
  { value: 'child', label: 'Child' },
  { value: 'other', label: 'Other dependent' },
];
const GENDERS: SelectOption[] = [
  { value: 'female', label: 'Female' },
  { value: 'male', label: 'Male' },
  { value: 'unspecified', label: 'Not specified' },
];

function ProfileField({ form, fieldKey }: { form: Form<Details>; fieldKey: string }) {
  const { component, validator: _, maxLength, ...options } = resolveFieldRule(fieldKey);
  const field = { form, name: `fields.${fieldKey}`, label: labelOfField(fieldKey) } as const;
  switch (component) {
    case 'ssn':
    case 'ssn-last4':
      return <FormSsnEntry {...field} isLastFour={component === 'ssn-last4'} />;
    case 'date':
      return <FormDateEntry {...field} />;
    case 'phone':
      return <FormPhoneEntry {...field} />;
    case 'select-state':
      return <FormSelectBox {...field} options={STATE_OPTIONS} />;
    case 'select-relationship':
      return <FormSelectBox {...field} options={RELATIONSHIPS} />;
    case 'select-gender':
      return <FormSelectBox {...field} options={GENDERS} />;
    default:
      return <FormTextEntry {...field} {...options} transform={maxLength ? formatDigits(maxLength) : undefined} />;
  }
}

const fieldSchema = (key: string) => {
  const { validator } = resolveFieldRule(key);
  // A phone's suggestions put a blank after an email address.
  return z
    .string()
    .trim()
    .refine((value) => !validator?.(value), { error: ({ input }) => validator?.(String(input)) });
};

const schemaOf = (keys: readonly string[]) =>
  z.object({
    isPrimaryHolder: z.boolean(),
    fields: z.object(Object.fromEntries(keys.map((key) => [key, fieldSchema(key)]))),
  });

/** What the app knows about the member already. */
export function useKnownDetails(): Details {
  const { email, phoneNumber } = useContactDetails();
  const { dateOfBirth } = useUser();
  const { zip = '', state = '' } = useSelector(selectResidentUnit) ?? {};
  const fields = {
    email,
    phoneNumber: phoneNumber.replace(/\D/g, '').slice(-10),
    dateOfBirth: dateOfBirth && formatCalendarDate(dateOfBirth, 'MM/DD/YYYY'),
    state: normalizeState(state),
    zipCode: zip.slice(0, 5),
    zip: zip.slice(0, 5),
  };
  return { isPrimaryHolder: true, fields };
}

interface Props {
  heading: string;
  description: string;
  /** The fields to ask for. */
  keys: readonly string[];
  details: Details;
  /** Returns what is wrong, if anything. */
  onContinue: (details: Details) => Promise<FormFailure<Details> | undefined> | undefined;
  /** Called with what the form holds when the member goes back from it. */
  onLeft?: (details: Details) => void;
}

/** What the administrator needs to find the member's plan. */
export function DetailsStep({ heading, description, keys, details, onContinue, onLeft }: Props) {
  const form = useZodForm<Details, Details>({
    schema: schemaOf(keys),
    defaultValues: {
      ...details,
      fields: Object.fromEntries(keys.map((key) => [key, details.fields[key] ?? ''])),
    },
    onSubmit: onContinue,
  });
  useKeptDraft(onLeft && (() => onLeft(form.getValues())));
  const isPrimaryHolder = useWatch({ control: form.control, name: 'isPrimaryHolder' });
  const isAsked = (key: string) => {
    if (key === 'relationship') return !isPrimaryHolder;
    return isPrimaryHolder || !PRIMARY_HOLDER_ONLY_KEYS.has(key);
  };
  const hasHolderQuestion = keys.some((key) => key === 'relationship' || PRIMARY_HOLDER_ONLY_KEYS.has(key));

  return (
    <Page
      testID="health-provider-form"
      heading={heading}
      description={description}
      footer={<SubmitButton form={form} content="Continue" />}
    >
      {hasHolderQuestion && <FormCheckbox form={form} name="isPrimaryHolder" label="I’m the plan’s primary holder" />}
      {keys.filter(isAsked).map((key) => (
        <ProfileField key={key} form={form} fieldKey={key} />
      ))}
    </Page>
  );
}
