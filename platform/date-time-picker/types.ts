import type { ComponentType } from 'react';

export type MinuteStep = 1 | 2 | 3 | 4 | 5 | 6 | 10 | 12 | 15 | 20 | 30;

export interface DateTimeOptions {
  /** "date" keeps the time of day of `value`, and "time" keeps its day. */
  mode: 'date' | 'time' | 'datetime';
  value: Date;
  /** In "date" mode the bounds count by calendar day. */
  minimumDate?: Date;
  maximumDate?: Date;
  minuteStep?: MinuteStep;
  /** The IANA zone in which days and times are shown. Default: the device's. */
  timeZone?: string;
}

export type DateTimeResult = { type: 'set'; date: Date } | { type: 'dismissed' };

export interface SystemInlinePickerProps extends DateTimeOptions {
  onChange: (date: Date) => void;
  colorMode: 'light' | 'dark';
  accentColor: string;
}

/** What the system offers. Screens use `@kit/calendar/DateTimePicker`, which draws whatever is missing here. */
export interface SystemPicker {
  Inline?: ComponentType<SystemInlinePickerProps>;
  /** Aborting `signal` closes the dialog. */
  openDialog?: (options: DateTimeOptions, signal: AbortSignal) => Promise<DateTimeResult>;
}
