import { useEffect, useMemo } from 'react';
import type { ZodType } from 'zod';

/** A place of a ride form: what the member reads, and what the ride partner is sent. */
export interface PlaceValue {
  mainText: string;
  secondaryText: string;
  /** Sent to the ride partner. */
  address: string;
  lat: number;
  lng: number;
}

/** The state of one section's form. */
export interface FormStateReport<Values = Record<string, unknown>> {
  isValid: boolean;
  isSubmitting: boolean;
  dirty: boolean;
  touched: Record<string, unknown>;
  /** Field name to message. */
  errors: Record<string, string>;
  values: Values;
}

/** The state of a section that loads data first. */
export interface SectionStateReport<Values = Record<string, unknown>> {
  isLoading: boolean;
  isError: boolean;
  error?: { message?: string };
  /** Absent until the section's form has reported once. */
  form?: FormStateReport<Values>;
}

/** The state of a form without fields: a section whose values are known checks them and shows nothing. */
export function checkValues<Values extends object>(schema: ZodType<unknown, Values>, values: Values) {
  const { success, error } = schema.safeParse(values);
  const errors: Record<string, string> = {};
  for (const { path, message } of error?.issues ?? []) errors[path.join('.')] ??= message;
  return { isValid: success, isSubmitting: false, dirty: false, touched: {}, errors, values };
}

/** Reports a form's state after each change. */
export function useFormStateWatcher<Values>(
  { isValid, isSubmitting, dirty, touched, errors, values }: FormStateReport<Values>,
  onChange?: (report: FormStateReport<Values>) => void,
): void {
  const text = JSON.stringify({ isValid, isSubmitting, dirty, touched, errors, values });
  // Equal states give the same record, so a parent that keeps it and passes an inline `onChange` doesn't loop.
  const report = useMemo((): FormStateReport<Values> => JSON.parse(text), [text]);
  useEffect(() => onChange?.(report), [report, onChange]);
}

/** The same for a section that loads data first. */
export function useSectionWatcher<Values>(
  { isLoading, isError, error, form }: SectionStateReport<Values>,
  onStateChange: (report: SectionStateReport<Values>) => void,
): void {
  const message = error?.message;
  const report = useMemo(
    () => ({ isLoading, isError, error: isError ? { message } : undefined, form }),
    [isLoading, isError, message, form],
  );
  useEffect(() => onStateChange(report), [report, onStateChange]);
}

/** Whether the member has left any field: errors show only then. */
export const isTouched = (touched: unknown): boolean =>
  typeof touched === 'object' && touched !== null && Object.values(touched).includes(true);
