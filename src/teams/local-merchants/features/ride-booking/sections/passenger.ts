import { formatPhoneNumberE164 } from '@core/services/format/phone';
import * as z from '@platform/validation/zod.ahead';
import { isPossiblePhoneNumber } from 'libphonenumber-js/min';

const requiredText = (message: string) => z.string().min(1, message);

/** The first number that a driver could call. One that the partner has on file may have been mistyped there. */
export const pickPhoneNumber = (...numbers: (string | null | undefined)[]): string =>
  numbers.map((number) => formatPhoneNumberE164(number, 'US')).find((number) => number !== null) ?? '';

/** A US number needs no country code. Anything else stays as typed. */
export const toDialable = (typed: string) => pickPhoneNumber(typed) || typed;

export const passengerValidationSchema = z.object({
  firstName: requiredText('First name is required'),
  lastName: requiredText('Last name is required'),
  phoneNumber: requiredText('A valid phone number is required').refine(
    (text) => text === '' || isPossiblePhoneNumber(toDialable(text)),
    'Invalid phone number',
  ),
});

export type PassengerValues = z.infer<typeof passengerValidationSchema>;
