import type { Amenity, AmenityAvailability, BookingRequest, TicketOccurrence } from '@core/features/amenities/types';
import { DAY_MS, MINUTE_MS } from '@core/services/time/durations';
import { sortBy } from '@core/services/utilities/sort-by';
import type { UnknownAction } from '@reduxjs/toolkit';
import {
  addDays,
  dayIn,
  filterPastTimeSlots,
  findOverlappingOccurrences,
  getAvailableDates,
  getDurationOptionsForDate,
  getMaxGuestsForSlot,
  getRemainingCapacity,
  getTimeSlotsForDate,
  rangeOf,
  type TimeSlot,
} from './slots';
import {
  type AmenityBookingState,
  setSelectedAvailabilityId,
  setSelectedDuration,
  setSelectedGuests,
  setSelectedTimeSlot,
} from './state';

type Dispatch = (action: UnknownAction) => unknown;

/** The amenity's occurrences, plus each reserved time as one without places, so that the slot engine blocks both. */
export const occurrencesOf = (
  { occurrences = [], taken = [] }: Amenity,
  replacesBookingId?: string,
): TicketOccurrence[] => [
  ...occurrences,
  ...taken
    .filter(({ bookingId }) => !bookingId || bookingId !== replacesBookingId)
    .map(({ startsAt, endsAt }) => ({ occurrence: { occurrenceId: startsAt, startsAt, endsAt }, ticketOptions: [] })),
];

/** The slots that aren't past, in the order in which they happen, so the hours after midnight come last. */
function findUpcoming(windows: AmenityAvailability[], date: string, occurrences: TicketOccurrence[], now: number) {
  const slots = sortBy(filterPastTimeSlots(getTimeSlotsForDate(windows, date, occurrences), now), ({ start }) => start);
  const opens = slots[0]?.start ?? now;
  const nearby = findOverlappingOccurrences(occurrences, opens, opens + 2 * DAY_MS).map(({ occurrence }) => occurrence);
  /** The shortest booking must fit before the closing time and the next reservation. */
  const isFree = ({ isAvailable, startTime }: TimeSlot) =>
    isAvailable && getDurationOptionsForDate(windows, date, startTime, nearby).length > 0;
  return { slots, isFree };
}

export function getUpcomingSlots(...args: Parameters<typeof findUpcoming>): TimeSlot[] {
  const { slots, isFree } = findUpcoming(...args);
  return slots.map((slot) => ({ ...slot, isAvailable: isFree(slot) }));
}

/** The dates with a time left to book. After midnight that includes last night, while its window is still open. */
export function getBookableDates(windows: AmenityAvailability[], occurrences: TicketOccurrence[], now: number) {
  const lastNight = windows.some(({ minAdvanceDays }) => !minAdvanceDays)
    ? [addDays(dayIn(now, windows[0]?.timezone), -1)]
    : [];
  return [...lastNight, ...getAvailableDates(windows, now, occurrences)].filter((date) => {
    const { slots, isFree } = findUpcoming(windows, date, occurrences, now);
    return slots.some(isFree);
  });
}

/** The length stays as it was, or else becomes the shortest one, where the new time has no room for it. */
export function pickStartTime(
  dispatch: Dispatch,
  startTime: string,
  view: { slots: TimeSlot[]; windows: AmenityAvailability[]; date: string | null; occurrences: TicketOccurrence[] },
  minutes?: number | null,
) {
  dispatch(setSelectedTimeSlot(startTime));
  const slot = view.slots.find((one) => one.startTime === startTime);
  if (!slot) return;
  dispatch(setSelectedAvailabilityId(slot.availabilityId));
  const lengths = view.date ? getDurationOptionsForDate(view.windows, view.date, startTime, view.occurrences) : [];
  const length = lengths.find((one) => one.minutes === minutes) ?? lengths[0];
  if (length) dispatch(setSelectedDuration(length.minutes));
}

export const minGuestsOf = (windows: AmenityAvailability[], availabilityId: string | null) =>
  (windows.find(({ id }) => id === availabilityId) ?? windows[0])?.purchaseOptionTemplate?.minPurchaseQuantity ?? 1;

type FormerChoices = Pick<AmenityBookingState, 'selectedTimeSlot' | 'selectedDuration' | 'selectedGuests'>;

/**
 * Another date keeps the time of day and its length if they are free there, or else starts with its first free time. The
 * party stays as large as it was, unless the time is for larger ones only.
 */
export function prefillForDate(
  dispatch: Dispatch,
  windows: AmenityAvailability[],
  date: string,
  occurrences: TicketOccurrence[],
  now: number,
  former?: FormerChoices,
) {
  const slots = getUpcomingSlots(windows, date, occurrences, now);
  const free = slots.filter(({ isAvailable }) => isAvailable);
  const chosen = free.find(({ startTime }) => startTime === former?.selectedTimeSlot) ?? free[0] ?? slots[0];
  if (!chosen) return;
  pickStartTime(dispatch, chosen.startTime, { slots, windows, date, occurrences }, former?.selectedDuration);
  dispatch(setSelectedGuests(Math.max(former?.selectedGuests ?? 1, minGuestsOf(windows, chosen.availabilityId))));
}

export const ticketsOn = (occurrences: TicketOccurrence[], date: string, zone: string) =>
  occurrences
    .filter((one) => dayIn(rangeOf(one).start, zone) === date)
    .flatMap((occurrence) => occurrence.ticketOptions.map((option) => ({ occurrence, option })));

/** What the ticket view starts with. Sold-out dates are passed over. */
export function getFirstTicketChoice(
  occurrences: TicketOccurrence[],
  zone: string,
  prefillOccurrenceId?: string,
): { date?: string; ticketOptionId?: string } {
  const prefilled = occurrences.find(({ occurrence }) => occurrence.occurrenceId === prefillOccurrenceId);
  if (prefilled) return { date: dayIn(rangeOf(prefilled).start, zone) };
  const [date] = occurrences
    .filter((one) => getRemainingCapacity(one) > 0)
    .map((one) => dayIn(rangeOf(one).start, zone))
    .sort();
  if (!date) return {};
  return {
    date,
    ticketOptionId: ticketsOn(occurrences, date, zone).find(({ option }) => option.availability > 0)?.option.id,
  };
}

export interface BookingDraft {
  request: BookingRequest;
  minGuests: number;
  maxGuests: number;
  requiresApproval: boolean;
  ticketTitle?: string;
}

type Extras = Pick<BookingRequest, 'ticketOptionId' | 'replacesBookingId'>;

function findTicket(
  { occurrences = [], maxGuests }: Amenity,
  { selectedAvailabilityId }: AmenityBookingState,
  id: string,
) {
  const occurrence = occurrences.find((one) => one.occurrence.occurrenceId === selectedAvailabilityId);
  const option = occurrence?.ticketOptions.find((one) => one.id === id);
  if (!occurrence || !option) return undefined;
  const places = Math.min(maxGuests, option.availability);
  return {
    ...rangeOf(occurrence),
    minGuests: 1,
    maxGuests: places,
    requiresApproval: false,
    ticketTitle: option.title,
  };
}

function findTime(amenity: Amenity, choices: AmenityBookingState, replacesBookingId?: string) {
  const { selectedDate: date, selectedTimeSlot: time, selectedDuration: minutes, selectedAvailabilityId } = choices;
  if (!date || !time || !minutes) return undefined;
  const { availabilities: windows, timezone: zone } = amenity;
  const occurrences = occurrencesOf(amenity, replacesBookingId);
  const slot = getTimeSlotsForDate(windows, date, occurrences).find(({ startTime }) => startTime === time);
  if (!slot?.isAvailable || slot.availabilityId !== selectedAvailabilityId) return undefined;
  if (!getDurationOptionsForDate(windows, date, time, occurrences).some((one) => one.minutes === minutes))
    return undefined;
  return {
    start: slot.start,
    end: slot.start + minutes * MINUTE_MS,
    minGuests: minGuestsOf(windows, slot.availabilityId),
    maxGuests: getMaxGuestsForSlot(occurrences, dayIn(slot.start, zone), time, minutes, amenity.maxGuests, zone),
    requiresApproval: slot.requiresApproval,
  };
}

/** As for whoever went back to the form before they heard that their booking was made. */
export function isOwnTime({ availabilities, taken = [] }: Amenity, choices: AmenityBookingState): boolean {
  const { selectedDate: date, selectedTimeSlot: time } = choices;
  const slot = date && getTimeSlotsForDate(availabilities, date, []).find(({ startTime }) => startTime === time);
  if (!slot) return false;
  return taken.some(({ bookingId, startsAt }) => bookingId && Date.parse(startsAt) === slot.start);
}

/** What keeps the chosen time from being booked, if anything. */
export function findProblem(draft?: BookingDraft, isOwn = false): string | undefined {
  if (!draft && isOwn) return 'You’ve already booked this time.';
  if (!draft) return 'That time is no longer available. Please choose another.';
  const { request, minGuests, maxGuests } = draft;
  if (request.guests > maxGuests) return `There’s only room for ${maxGuests}.`;
  return request.guests < minGuests ? `This time is for parties of ${minGuests} or more.` : undefined;
}

/** The booking that the choices stand for; none if that time is past or taken. It is never swapped for another. */
export function getBookingDraft(
  amenity: Amenity,
  choices: AmenityBookingState,
  now: number,
  { ticketOptionId, replacesBookingId }: Extras = {},
): BookingDraft | undefined {
  const found = ticketOptionId
    ? findTicket(amenity, choices, ticketOptionId)
    : findTime(amenity, choices, replacesBookingId);
  if (!found || found.start <= now || found.maxGuests < 1) return undefined;
  const { start, end, ...terms } = found;
  return {
    ...terms,
    request: {
      amenityId: amenity.id,
      startsAt: new Date(start).toISOString(),
      endsAt: new Date(end).toISOString(),
      guests: choices.selectedGuests,
      ticketOptionId,
      replacesBookingId,
    },
  };
}
