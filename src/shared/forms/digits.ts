import * as z from '@platform/validation/zod.ahead';

/** A number that may be typed with spaces or dashes; they are left out. */
export const digits = (count: number, message: string) =>
  z
    .string()
    .transform((text) => text.replace(/\D/g, ''))
    .refine((text) => text.length === count, message);
