import * as z from '@platform/validation/zod.ahead';

/** For the `format` of a field. A `maxLength` would cut the last digit off a pasted " 10001" before it is read. */
export const formatDigits = (count: number) => (text: string) => text.replace(/\D/g, '').slice(0, count);

/** A number that may be typed with spaces or dashes; they are left out. */
export const digits = (count: number, message: string) =>
  z
    .string()
    .transform((text) => text.replace(/\D/g, ''))
    .refine((text) => text.length === count, message);
