import * as z from '@platform/validation/zod.ahead';

/** The schema of one field. It reports one message and leaves the value as it is. */
export type FieldRule = z.ZodType<unknown>;

export const isEmpty = (value: unknown): boolean => value === undefined || value === null || value === '';

const isBlank = (value: unknown) => isEmpty(typeof value === 'string' ? value.trim() : value);

export const createRule = (getError: (value: unknown) => string | undefined): FieldRule =>
  z.unknown().superRefine((value, context) => {
    const message = getError(value);
    if (message) context.addIssue({ code: 'custom', message });
  });

export const getRuleError = (rule: FieldRule, value: unknown): string | undefined =>
  rule.safeParse(value).error?.issues[0]?.message;

export const anyValue: FieldRule = z.unknown();

/** Lets an empty field pass, and otherwise reports the first problem that a text schema finds. */
export const optionalText = (schema: z.ZodType<string>): FieldRule =>
  createRule((value) => (isEmpty(value) ? undefined : getRuleError(schema, String(value))));

export const required = (rule: FieldRule, message: string): FieldRule =>
  createRule((value) => (isBlank(value) ? message : getRuleError(rule, value)));

export const getRequiredMessage = (fieldName: string): string => `${fieldName.replace(/\*$/, '')} is required`;

/**
 * A form's schema from the rules of its fields, followed by rules that read several fields. Unlike `z.object`, it
 * gives a field whose key is missing its own message, and reports the problems of all fields and groups at once.
 */
export const createFormSchema = (rules: Record<string, FieldRule>, ...groups: z.ZodType[]) =>
  z.looseObject({}).superRefine((values, context) => {
    for (const [key, rule] of Object.entries(rules)) {
      const message = getRuleError(rule, values[key]);
      if (message) context.addIssue({ code: 'custom', path: [key], message });
    }
    for (const group of groups) {
      for (const { path, message } of group.safeParse(values).error?.issues ?? []) {
        context.addIssue({ code: 'custom', path, message });
      }
    }
  });
