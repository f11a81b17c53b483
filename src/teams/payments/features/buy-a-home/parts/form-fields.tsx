import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { Radio } from '@kit/controls/selection/Radio';
import { SelectBox } from '@kit/controls/selects/SelectBox';
import { FieldPair } from '@kit/layout/FieldPair';
import { ErrorText } from '@kit/screen/ErrorText';
import type { FieldProps } from '@kit/screen/form';
import { ItemRow, Rows } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import * as z from '@platform/validation/zod.ahead';
import type { ReactNode } from 'react';
import { type FieldValues, useController } from 'react-hook-form';

export interface Choice<Id extends string = string> {
  id: Id;
  label: string;
  note?: string;
}

export const requiredChoice = (message = 'Choose an answer') => z.string().min(1, message);

/** For a `FormNumberField`, which holds digits. */
export const wholeNumber = (min: number, max: number, message: string) =>
  z
    .string()
    .refine((digits) => digits !== '' && Number(digits) >= min && Number(digits) <= max, message)
    .transform(Number);

export const toDigits = (value?: number | null) => (typeof value === 'number' ? String(Math.round(value)) : '');

export const SingleSelectContainer = ({ columnCount = 1, children }: { columnCount?: number; children: ReactNode }) =>
  columnCount > 1 ? <FieldPair>{children}</FieldPair> : children;

interface RadioRowsProps<Id extends string> {
  label: string;
  choices: readonly Choice<Id>[];
  value?: string | null;
  onChange: (id: Id) => void;
  columnCount?: number;
}

export function RadioRows<Id extends string>({ label, choices, value, onChange, columnCount }: RadioRowsProps<Id>) {
  const rows = choices.map(({ id, label: title, note }) => (
    <ItemRow
      key={id}
      title={title}
      note={note}
      leading={<Radio isSelected={id === value} />}
      onPress={() => onChange(id)}
    />
  ));
  return (
    <Box role="radiogroup" aria-label={label}>
      <SingleSelectContainer columnCount={columnCount}>
        {columnCount ? rows : <Rows>{rows}</Rows>}
      </SingleSelectContainer>
    </Box>
  );
}

type ChoiceFieldProps<Values extends FieldValues, Parsed> = FieldProps<Values, Parsed, string> & {
  label: string;
  choices: readonly Choice[];
};

export function FormRadioField<Values extends FieldValues, Parsed>({
  form,
  name,
  ...rows
}: ChoiceFieldProps<Values, Parsed> & { columnCount?: number }) {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <Box>
      <Strong.Xxs>{rows.label}</Strong.Xxs>
      <RadioRows {...rows} value={field.value} onChange={field.onChange} />
      <ErrorText>{fieldState.error?.message}</ErrorText>
    </Box>
  );
}

export function FormChipField<Values extends FieldValues, Parsed>({
  form,
  name,
  label,
  choices,
}: ChoiceFieldProps<Values, Parsed>) {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <Box gap="between-sm" role="group" aria-label={label}>
      <Strong.Xxs>{label}</Strong.Xxs>
      <ChipGroup>
        {choices.map(({ id, label: content }) => (
          <ChipSelect key={id} content={content} isSelected={id === field.value} onPress={() => field.onChange(id)} />
        ))}
      </ChipGroup>
      <ErrorText>{fieldState.error?.message}</ErrorText>
    </Box>
  );
}

export function FormSelectField<Values extends FieldValues, Parsed>({
  form,
  name,
  label,
  choices,
  onChange,
}: ChoiceFieldProps<Values, Parsed> & { onChange?: (id: string) => void }) {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <SelectBox<string>
      ref={field.ref}
      variant="stacked"
      placeholder="Select"
      label={label}
      data={choices}
      value={field.value || undefined}
      onValueChange={(id) => {
        field.onChange(id);
        onChange?.(id);
      }}
      hasError={fieldState.error !== undefined}
      helperText={fieldState.error?.message}
    />
  );
}
