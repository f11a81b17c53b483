import { standardSchemaResolver } from '@hookform/resolvers/standard-schema';
import { NavigationContext } from '@react-navigation/native';
import { type ComponentType, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type Control,
  type DefaultValues,
  type FieldError,
  type FieldPath,
  type FieldPathByValue,
  type FieldValues,
  type UseFormProps,
  useController,
  useForm,
  useFormState,
} from 'react-hook-form';
import type { ZodType } from 'zod';
import { Button, type MainButtonProps } from '../controls/buttons/Button';
import { TextEntry } from '../controls/text-entries/TextEntry';
import type { TextEntryProps } from '../controls/text-entries/TextEntryBase';
import { TextEntryEmail } from '../controls/text-entries/TextEntryEmail';
import { useSheetWork } from '../sheets/sheet-work';
import { showErrorBanner } from '../toasts/banners';
import { ErrorText } from './ErrorText';

/** Why a submission failed. The message shows under `field`, or above the submit button without one. */
export interface FormFailure<Values extends FieldValues> {
  message: string;
  field?: FieldPath<Values>;
}

/** The `type` of an error that is such a failure. */
const REFUSED = 'refused';

/** The fields with an error of the schema, such as "passenger.phoneNumber". */
const findInvalid = (errors: object, parent = ''): string[] =>
  Object.entries(errors).flatMap(([key, error]) => {
    const name = parent + key;
    if (typeof error.type !== 'string') return findInvalid(error, `${name}.`);
    return error.type === REFUSED ? [] : [name];
  });

const listErrors = (errors: object): FieldError[] =>
  Object.values(errors).flatMap((error) => (typeof error.type === 'string' ? [error] : listErrors(error)));

/**
 * What is left to correct where nothing leads the member to it: chips and rows can't take the focus as a text field does,
 * and they may be out of sight.
 */
function findUnled(errors: object): string | undefined {
  const left = listErrors(errors);
  return left.some(({ ref }) => ref && 'focus' in ref) ? undefined : left[0]?.message;
}

interface FormOptions<Values extends FieldValues, Parsed> {
  /** Its messages are shown to the member. */
  schema: ZodType<Parsed, Values>;
  defaultValues: DefaultValues<Values>;
  /** When a field is first validated. By default, when the member leaves it. */
  mode?: UseFormProps['mode'];
  /** Receives the parsed values. Return a failure to show it; what the member typed stays. */
  onSubmit: (values: Parsed) => Promise<FormFailure<Values> | undefined> | Promise<void> | void;
}

export interface Form<Values extends FieldValues, Parsed = Values> {
  control: Control<Values, unknown, Parsed>;
  /** Validates, then submits or focuses the first invalid field. Ignored during a submission and while `isFilling`. */
  submit: () => Promise<void>;
  /** What will fill the fields is being looked up, such as a chosen address. The submit button is busy meanwhile. */
  isFilling: boolean;
}

/**
 * A `react-hook-form` form validated by a `zod` schema. Read values and state with `useWatch` and `useFormState`:
 * the React compiler memoizes `watch()` and `formState`, so they go stale and are left out here.
 */
export function useZodForm<Values extends FieldValues, Parsed extends FieldValues>({
  schema,
  defaultValues,
  mode = 'onTouched',
  onSubmit,
}: FormOptions<Values, Parsed>) {
  const form = useForm<Values, unknown, Parsed>({
    // `zodResolver` would import all of zod; this one only calls the schema.
    resolver: standardSchemaResolver(schema),
    defaultValues,
    mode,
  });
  const { control, handleSubmit, setError, clearErrors, getValues, setValue, setFocus, reset, subscribe } = form;
  const [isFilling, setFilling] = useState(false);

  const followChange = useEffectEvent((values: Values, errors: object) => {
    // Whoever has typed it all by hand needn't wait for a slow look-up.
    if (isFilling && schema.safeParse(values).success) setFilling(false);
    // What was refused may be what the member changes now.
    if ('root' in errors) clearErrors('root');
    // A change validates its own field alone, but it can put right what another one's error is about.
    const shown = findInvalid(errors);
    if (shown.length === 0) return;
    const wrong = schema.safeParse(values).error?.issues.map(({ path }) => path.join('.'));
    clearErrors(shown.filter((name) => !wrong?.includes(name)) as FieldPath<Values>[]);
  });
  useEffect(
    () =>
      subscribe({
        formState: { values: true },
        callback: ({ values, errors = {} }) => followChange(values, errors),
      }),
    [subscribe],
  );
  // A ref, because a second press can arrive before the button has rendered as busy.
  const isSubmitting = useRef(false);
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);

  const navigation = use(NavigationContext);
  function tell({ field, message }: FormFailure<Values>) {
    const hasLeft = isGone.current || navigation?.isFocused() === false;
    // Whoever has gone back or to another page would believe that it went through.
    if (hasLeft) showErrorBanner(message);
    if (!isGone.current) setError(field ?? 'root', { type: REFUSED, message }, { shouldFocus: !hasLeft });
  }

  async function send(values: Parsed) {
    const failure = await onSubmit(values);
    if (failure) tell(failure);
  }

  async function submit() {
    if (isSubmitting.current || isFilling) return;
    isSubmitting.current = true;
    try {
      await handleSubmit(send)();
    } catch (err) {
      tell({ message: 'Something went wrong. Please try again.' });
      throw err;
    } finally {
      isSubmitting.current = false;
    }
  }

  return { control, submit, isFilling, setFilling, clearErrors, getValues, setValue, setFocus, reset };
}

export interface FieldProps<Values extends FieldValues, Parsed, Value> {
  form: Form<Values, Parsed>;
  name: FieldPathByValue<Values, Value>;
}

export type TextFieldProps<Values extends FieldValues, Parsed> = FieldProps<Values, Parsed, string> &
  Omit<TextEntryProps, 'ref' | 'value' | 'onChangeText' | 'onBlur' | 'hasError'> & {
    /** Reshapes what is typed or pasted, before the form holds it. */
    format?: (text: string, former: string) => string;
  };

function BoundEntry<Values extends FieldValues, Parsed>({
  Entry,
  form,
  name,
  format = (text) => text,
  helperText,
  ...entry
}: TextFieldProps<Values, Parsed> & { Entry: ComponentType<TextEntryProps> }) {
  const {
    field: { ref, value, onChange, onBlur },
    fieldState: { error },
  } = useController({ control: form.control, name });
  return (
    <Entry
      onSubmitEditing={form.submit}
      // Keeps the focus on Enter, or the field would take it back from the first invalid one.
      submitBehavior={entry.multiline ? 'newline' : 'submit'}
      {...entry}
      ref={ref}
      value={value}
      onChangeText={(text) => onChange(format(text, value ?? ''))}
      onBlur={onBlur}
      hasError={error !== undefined}
      helperText={error?.message ?? helperText}
    />
  );
}

/** A `TextEntry` bound to a form. Its error replaces the helper text, and Enter submits. */
export const FormTextField = <Values extends FieldValues, Parsed>(props: TextFieldProps<Values, Parsed>) => (
  <BoundEntry {...props} Entry={TextEntry} />
);

/** The same for the member's email address. */
export const FormEmailField = <Values extends FieldValues, Parsed>(props: TextFieldProps<Values, Parsed>) => (
  <BoundEntry {...props} Entry={TextEntryEmail} />
);

/** Submits the form, shows that it is busy, and shows a failure that belongs to no field or to one that may be out of sight. */
export function SubmitButton<Values extends FieldValues, Parsed>({
  form,
  ...button
}: { form: Form<Values, Parsed> } & Pick<MainButtonProps, 'content' | 'offReason' | 'testID'>) {
  const { errors, isSubmitting, isSubmitted } = useFormState({ control: form.control });
  // Enter submits without a press of the button.
  useSheetWork(isSubmitting);
  return (
    <>
      <ErrorText>{errors.root?.message ?? (isSubmitted ? findUnled(errors) : undefined)}</ErrorText>
      <Button
        {...button}
        size="large"
        behavior="fill"
        isLoading={isSubmitting || form.isFilling}
        onPress={form.submit}
      />
    </>
  );
}
