import { toLocalDay } from '@core/services/time/calendar-date';
import { toDeviceInstant } from '../../dates';
import { getLastDepartureDate } from '../../flights/itinerary';
import type { Itinerary } from '../../flights/types';
import { travelValidationStrings as messages } from '../../texts/travelers';
import { getAnniversary, getSimpleDateString, getToday } from '../form-dates';
import type { FormDate } from '../types';
import { createRule, type FieldRule, getRequiredMessage, getRuleError, isEmpty, required } from './rule';

const MAX_YEARS_VALID = 10;
const PASSPORT_EXPIRY_FIELD_NAME = 'Passport expiry date';

/** A day after today and at most ten years ahead. */
export const futureDateValidation = (fieldName: string): FieldRule =>
  createRule((value) => {
    if (isEmpty(value)) return undefined;
    const day = getSimpleDateString(value as FormDate);
    if (!day) return messages.PASSPORT_INVALID_DATE;
    const today = getToday();
    if (day <= today) return messages.PASSPORT_EXPIRATION_DATE_FUTURE;
    return day > getAnniversary(today, MAX_YEARS_VALID) ? messages.PASSPORT_EXPIRATION_DATE_MAX : undefined;
  }).describe(fieldName);

export const passportExpirationDateValidation = futureDateValidation(PASSPORT_EXPIRY_FIELD_NAME);

/** A day without a time counts as its midnight, so a passport that expires on the day of departure is refused. */
function expiresBefore(value: unknown, departure: string): boolean {
  const day = getSimpleDateString(value as FormDate);
  if (!day) return false;
  return (value instanceof Date ? value : toLocalDay(day)).getTime() < toDeviceInstant(departure);
}

interface PassportExpiryOptions {
  fieldName?: string;
  offer?: Itinerary | null;
  isRequired?: boolean;
}

export function createPassportExpiryValidation({
  fieldName = PASSPORT_EXPIRY_FIELD_NAME,
  offer,
  isRequired = false,
}: PassportExpiryOptions = {}): FieldRule {
  const futureDate = futureDateValidation(fieldName);
  const departure = getLastDepartureDate(offer);
  const rule = createRule((value) =>
    departure && expiresBefore(value, departure)
      ? messages.PASSPORT_EXPIRY_DATE_AFTER_LATEST_DEPARTURE
      : getRuleError(futureDate, value),
  );
  return isRequired ? required(rule, getRequiredMessage(fieldName)) : rule;
}
