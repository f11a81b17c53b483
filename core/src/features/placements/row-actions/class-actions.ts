/*
 * Decides what the row of a fitness class says and whether its button works. For most classes the
 * booking status is first resolved to a `FitnessRowState`, which holds finished texts, and
 * `buildPlxFitnessRowAction` then maps that state to a drawable variant. Equinox classes take a
 * separate path through `getEquinoxRowAction`, which ignores booking status and compares the class
 * start with a registration window. Handlers are not attached here, and the clock is read on each
 * call, so results go stale as drops arrive.
 */
import { EQUINOX_BRAND, EQUINOX_REGISTRATION_WINDOW_HOURS } from '@core/features/fitness/constants';
import { FitnessClassStateV2 } from '@core/features/fitness/enums';
import type { RawFitnessClassItem } from '@core/features/fitness/types';
import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { getDayName } from '@core/services/time/day-name';
import { HOUR_MS } from '@core/services/time/durations';
import { formatPlxTimeSlotLabel } from '../card-texts';
import type { PlxOffer } from '../types';
import { PLX_DEFAULT_TIMEZONE } from './parts';
import type { PlxRowAction } from './types';

export const EQUINOX_BOOK_SUBHEADING = 'Book on EQX+';
export const EQUINOX_AVAILABLE_HEADING = 'Available now';
export const EQUINOX_ADD_TO_CAL_LABEL = 'Add to cal';
export const PLX_VIEW_BOOKING_LABEL = 'View booking';
export const PLX_UNAVAILABLE_LABEL = 'Unavailable';

type Zone = string | null | undefined;

/** In the device's zone when none is given. */
export const formatClassTime = (time: string, zone?: Zone) =>
  zone ? parseInTimezone(time, zone).format('h:mm A') : formatPlxTimeSlotLabel(time);

export const appendDateTime = (label: string, time: string, zone?: Zone) => `${label} ${formatClassTime(time, zone)}`;

/**
 * Only exactly 1 is singular, so 0 gives "0 free spots".
 */
const counted = (count: number, unit: string) => `${count} ${unit}${count === 1 ? '' : 's'}`;

export const seatsLeftHeading = (seats: number) => `${counted(seats, 'free spot')} left`;

/**
 * One sign is enough: the offer's own flag, the class's flag, or a flagged offer among the search
 * results.
 */
export const isPlxFitnessVellora = (offer: PlxOffer, fitnessClass?: RawFitnessClassItem): boolean =>
  Boolean(
    offer.isVelloraOffer ||
      fitnessClass?.isVelloraClass ||
      offer._serviceSearch?.offers?.some(({ isVelloraOffer }) => isVelloraOffer),
  );

export interface FitnessRowInput extends RawFitnessClassItem {
  bookingStatus: FitnessClassStateV2;
  /** When member-day seats open for booking. */
  velloraOpensAt?: string;
  /** Replaces "Book 6:30 AM" where `useConfigLabelForBook` is set. */
  configLabel?: string;
}

/**
 * Passed in as a parameter, so that the resolver can be run with other formatting while its choice
 * of state stays the same.
 */
const FORMATTERS = {
  formatTime: formatClassTime,
  formatDropDate: (time: string) => formatDate(new Date(time), 'MMMM D'),
  // Depends on the exact text 'Today' from `getDayName`; changing that text would turn every
  // same-day drop into a dated one.
  isSameDay: (time: string) => getDayName(new Date(time), Date.now()) === 'Today',
};

/**
 * `state` decides which texts exist. The two Vellora states share one shape, which lets the
 * builder below spread their texts without naming them.
 */
type FitnessRowState =
  | { state: 'booked' | 'already-booked-unavailable' }
  | { state: 'pre-booking'; dropsLabel: string }
  | { state: 'vellora-bookable' | 'vellora-sold-out'; heading: string; subheading: string; buttonText: string }
  | { state: 'bookable'; buttonText: string }
  | { state: 'no-spots'; label: string };

export function resolveFitnessRowActionState(
  input: FitnessRowInput & { velloraSeatsLeft?: number; useConfigLabelForBook: boolean },
  { formatTime, formatDropDate, isSameDay }: typeof FORMATTERS,
): FitnessRowState {
  const { startDateTime: start, velloraOpensAt: opens } = input;
  // The class time is shown in the zone of its location, so 12:30 UTC in March reads "Book 6:30
  // AM" for Chicago. Without a start the label is just "Book".
  const timed = start ? `Book ${formatTime(start, input.locationTimezone)}` : 'Book';
  // The configured label needs both the flag and a non-empty text; otherwise the timed label is
  // used.
  const buttonText = (input.useConfigLabelForBook && input.configLabel) || timed;

  switch (input.bookingStatus) {
    case FitnessClassStateV2.BOOKED:
      return { state: 'booked' };
    case FitnessClassStateV2.NO_SPOTS_AVAILABLE:
      // It may also have started, or not say how many spots it has.
      return { state: 'no-spots', label: input.availableSpots === 0 ? 'Class is full' : PLX_UNAVAILABLE_LABEL };
    case FitnessClassStateV2.VELLORA_SEAT_BOOKABLE: {
      // A missing seat count is shown as 0 free spots.
      const heading = seatsLeftHeading(input.velloraSeatsLeft ?? 0);
      return { state: 'vellora-bookable', heading, subheading: 'A Vellora class', buttonText };
    }
    case FitnessClassStateV2.VELLORA_CLASS_REGULAR_SEAT_BOOKABLE:
      return { state: 'vellora-sold-out', heading: 'Free spots are gone', subheading: 'Paid spots remain', buttonText };
    case FitnessClassStateV2.VELLORA_CLASS_NOT_BOOKABLE: {
      // The drop label needs a Vellora class with an opening time still ahead. An opening equal to
      // the current time already counts as past.
      if (!input.isVelloraClass || !opens || Date.parse(opens) <= Date.now()) {
        return { state: 'already-booked-unavailable' };
      }
      // No zone is passed for the opening time, so `locationTimezone` has no effect on this label.
      const dropsLabel = isSameDay(opens) ? `Drops at ${formatTime(opens)}` : `Drops on ${formatDropDate(opens)}`;
      return { state: 'pre-booking', dropsLabel };
    }
    // Any status not listed above, such as a regular bookable seat, ends up bookable. A new enum
    // value that must block booking needs its own case.
    default:
      return { state: 'bookable', buttonText };
  }
}

export function buildPlxFitnessRowAction(input: FitnessRowInput): PlxRowAction {
  const row = resolveFitnessRowActionState(
    { ...input, velloraSeatsLeft: input.availableVelloraSpots, useConfigLabelForBook: false },
    FORMATTERS,
  );
  // Carries no `buttonText`; the heading alone tells why the class can't be booked.
  const closed = (heading: string): PlxRowAction => ({ actionVariant: 'sold-out', heading, isButtonDisabled: true });

  switch (row.state) {
    case 'booked':
      return { actionVariant: 'double', buttonText: PLX_VIEW_BOOKING_LABEL };
    case 'already-booked-unavailable':
      return closed(PLX_UNAVAILABLE_LABEL);
    case 'pre-booking':
      return closed(row.dropsLabel);
    case 'no-spots':
      return closed(row.label);
    case 'bookable':
      return { actionVariant: 'double', buttonText: row.buttonText };
    default: {
      // Takes `state` out so that it doesn't end up in the returned action; heading, subheading
      // and button text remain.
      const { state, ...texts } = row;
      return state === 'vellora-bookable'
        ? { actionVariant: 'vellora', ...texts }
        : { actionVariant: 'sold-out', ...texts, isButtonDisabled: false, colorContext: 'vellora' };
    }
  }
}

/** "2 days", "1 hour" or "5 mins" until the target, in epoch milliseconds. Undefined once it has come. */
export function getDropCountdown(target: number, now = Date.now()): string | undefined {
  // Rounds down, so less than a full second left already counts as arrived.
  const seconds = Math.floor((target - now) / 1000);
  // The negated test also catches NaN from an invalid target.
  if (!(seconds > 0)) return undefined;
  // Only the largest unit is shown, rounded down: 49 hours is 176,400 seconds, or 2.04 days, and
  // reads "2 days".
  if (seconds >= 86_400) return counted(Math.floor(seconds / 86_400), 'day');
  if (seconds >= 3600) return counted(Math.floor(seconds / 3600), 'hour');
  // Between 1 and 59 seconds the division gives 0, which is raised to "1 min" so that a drop still
  // ahead never reads "0 mins".
  return counted(Math.max(1, Math.floor(seconds / 60)), 'min');
}

interface EquinoxInput extends Pick<RawFitnessClassItem, 'brand' | 'startDateTime' | 'locationTimezone'> {
  resolveTimestamp?: (time: string, zone: string) => number;
  formatTime?: (time: string, zone?: Zone) => string;
  now?: number;
}

/** Undefined for a class of another brand. */
export function getEquinoxRowAction({
  brand,
  startDateTime,
  locationTimezone,
  resolveTimestamp = (time, zone) => parseInTimezone(time, zone).getTime(),
  formatTime = formatClassTime,
  now,
}: EquinoxInput) {
  if (brand !== EQUINOX_BRAND || !startDateTime) return undefined;
  const zone = locationTimezone ?? PLX_DEFAULT_TIMEZONE;
  const start = resolveTimestamp(startDateTime, zone);
  // Registration opens a fixed number of hours before the start, and the countdown runs to that
  // moment, not to the class. An undefined `now` makes `getDropCountdown` read the clock itself.
  const countdown = getDropCountdown(start - EQUINOX_REGISTRATION_WINDOW_HOURS * HOUR_MS, now);
  if (countdown) {
    // The heading gives the class's start in its own zone, while the subheading below counts down
    // to the drop.
    const heading = parseInTimezone(new Date(start), zone).format('h:mm A, MMM D');
    return { isAvailable: false, heading, subheading: `Drops in ${countdown}`, buttonText: EQUINOX_ADD_TO_CAL_LABEL };
  }
  return {
    isAvailable: true,
    heading: EQUINOX_AVAILABLE_HEADING,
    subheading: EQUINOX_BOOK_SUBHEADING,
    buttonText: `Book ${formatTime(startDateTime, zone)}`,
  };
}
