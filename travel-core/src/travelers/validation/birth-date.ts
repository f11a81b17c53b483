import { type CalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { readTravelTime } from '../../dates';
import { getLastDepartureDate } from '../../flights/itinerary';
import type { Itinerary } from '../../flights/types';
import { travelValidationStrings as messages } from '../../texts/travelers';
import { getSimpleDateString, getToday } from '../form-dates';
import type { FormDate } from '../types';
import { createRule, type FieldRule, isEmpty } from './rule';

/** A traveler younger than this is an infant. */
export const INFANT_AGE_THRESHOLD = 2;
/** A traveler younger than this, and not an infant, is a child. */
export const CHILD_AGE_THRESHOLD = 12;

const EARLIEST_BIRTH_DATE = '1900-01-01';

interface AgeLimits {
  atLeast?: { years: number; message: string };
  under?: { years: number; message: string };
  /** Replaces both messages on a trip, where the remedy is a new search. */
  tripMessage: string;
}

/** Completed years, negative before the birth. Someone born on February 29 turns a year older on March 1. */
function getAge(bornOn: CalendarDate, day: CalendarDate): number {
  const years = Number(day.slice(0, 4)) - Number(bornOn.slice(0, 4));
  return day.slice(5) < bornOn.slice(5) ? years - 1 : years;
}

function getAgeError({ atLeast, under }: AgeLimits, bornOn: CalendarDate, day: CalendarDate): string | undefined {
  const age = getAge(bornOn, day);
  if (atLeast && age < atLeast.years) return atLeast.message;
  if (under && age >= under.years) return under.message;
  return undefined;
}

const getYearError = (bornOn: CalendarDate) =>
  bornOn < EARLIEST_BIRTH_DATE ? 'Date cannot be before 1900' : undefined;

/** Without a trip the age counts as of today, and the field may be left empty. */
const createAgeTodayRule = (limits: AgeLimits) =>
  createRule((value) => {
    if (isEmpty(value)) return undefined;
    const bornOn = getSimpleDateString(value as FormDate);
    const today = getToday();
    if (!bornOn || bornOn > today) return messages.PASSENGER_INVALID_DATE_OF_BIRTH;
    return getAgeError(limits, bornOn, today) ?? getYearError(bornOn);
  });

function createDobValidation(limits: AgeLimits, offer?: Itinerary | null): FieldRule {
  const departure = getLastDepartureDate(offer);
  if (!departure) return createAgeTodayRule(limits);
  const departureDay = toCalendarDate(readTravelTime(departure));
  return createRule((value) => {
    if (isEmpty(value)) return limits.tripMessage;
    const bornOn = getSimpleDateString(value as FormDate);
    if (!bornOn) return messages.PASSENGER_INVALID_DATE_OF_BIRTH;
    return getAgeError(limits, bornOn, departureDay) ? limits.tripMessage : getYearError(bornOn);
  });
}

/** On a trip this accepts a birth date that is still to come, so the form's date picker must end at today. */
export const createFlightInfantDobValidation = (offer?: Itinerary | null) =>
  createDobValidation(
    {
      under: { years: INFANT_AGE_THRESHOLD, message: messages.PASSENGER_UNDER_TWO },
      tripMessage: messages.PASSENGER_UNDER_TWO_BY_DEPARTURE,
    },
    offer,
  );

export const createFlightChildDobValidation = (offer?: Itinerary | null) =>
  createDobValidation(
    {
      atLeast: { years: INFANT_AGE_THRESHOLD, message: messages.PASSENGER_AT_LEAST_TWO },
      under: { years: CHILD_AGE_THRESHOLD, message: messages.PASSENGER_UNDER_TWELVE },
      tripMessage: messages.PASSENGER_UNDER_TWELVE_BY_DEPARTURE,
    },
    offer,
  );

export const createFlightAdultDobValidation = (offer?: Itinerary | null) =>
  createDobValidation(
    {
      atLeast: { years: CHILD_AGE_THRESHOLD, message: messages.PASSENGER_AT_LEAST_TWELVE },
      tripMessage: messages.PASSENGER_AT_LEAST_TWELVE_BY_DEPARTURE,
    },
    offer,
  );
