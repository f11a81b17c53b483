/*
 * Settings for the trusted clock: whom to ask for the time, how long to wait, when to ask again,
 * and the Eastern time zone.
 */
import { EASTERN_TIMEZONE } from './date-time';

export const NTP_CONFIG = {
  SERVERS: process.env.EXPO_PUBLIC_TIME_SERVERS?.split(',') ?? [
    'time.google.com',
    'time.cloudflare.com',
    'time.apple.com',
    'pool.ntp.org',
  ],
  REQUEST_TIMEOUT: 10_000,
};

/**
 * The minimum holds for every trigger, so returning to the app 3 seconds after an attempt asks
 * nothing.
 */
export const SYNC_CONFIG = {
  SYNC_INTERVAL_MS: 60_000,
  MIN_SYNC_INTERVAL_MS: 5000,
  SYNC_ON_FOREGROUND: true,
  SYNC_ON_NETWORK_CONNECT: true,
};

export const TIMEZONE_CONFIG = {
  EASTERN_TIMEZONE,
  DEFAULT_FORMAT: undefined,
};
