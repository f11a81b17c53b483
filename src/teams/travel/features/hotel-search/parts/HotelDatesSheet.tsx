/*
 * Puts a range calendar for a hotel stay into a sheet and limits it to the days from today up to
 * DAYS_ON_SALE days later.
 */
import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import type { SheetHandle } from '@kit/sheets/core/types';
import { addDays } from 'date-fns/addDays';
import type { RefObject } from 'react';

/** Hotels open their calendars about a year ahead. */
const DAYS_ON_SALE = 345;

interface Props {
  /**
   * The parent holds this handle and opens the sheet through it; the calendar closes itself
   * through the same one.
   */
  ref: RefObject<SheetHandle | null>;
  /**
   * An empty string stands for no date yet; HotelSearchForm passes one until a day is chosen.
   */
  checkInDate: string;
  checkOutDate: string;
  /** Both are called on Done, one after the other. */
  onSelectCheckIn: (day: string) => void;
  onSelectCheckOut: (day: string) => void;
}

export function HotelDatesSheet({ ref, checkInDate, checkOutDate, onSelectCheckIn, onSelectCheckOut }: Props) {
  // Both limits of the calendar derive from this one value.
  const today = useToday();
  return (
    <CalendarSheet
      ref={ref}
      selectionType="range"
      startDate={checkInDate}
      endDate={checkOutDate}
      startDateLabel="Check in"
      endDateLabel="Check out"
      minDay={today}
      maxDay={toCalendarDate(addDays(toLocalDay(today), DAYS_ON_SALE))}
      onSelectStartDate={onSelectCheckIn}
      onSelectEndDate={onSelectCheckOut}
      closeCalendar={() => ref.current?.close()}
    />
  );
}
