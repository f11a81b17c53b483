export interface CalendarEvent {
  title: string;
  locationName?: string;
  /** Times on the device's own clock, such as 2025-03-10T14:30:00, whatever `timeZone` says. */
  start: string;
  end: string;
  /** The zone in which the calendar shows the event. */
  timeZone: string | null;
  geoLocation: { lat?: number; long?: number };
}

export interface DeviceCalendar {
  /** Asks for all that an event needs, one after the other; what is granted reads "granted". */
  requestPermissions(): Promise<string[]>;
  /** On phones, an event that is there already isn't written again, but moves to its new times. */
  createCalendarEvent(event: CalendarEvent): Promise<void>;
}
