import type { BrowserContextOptions } from 'playwright-core';

/** The phone that journeys and pictures of screens use: Ada's, at home. */
export const PHONE: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  hasTouch: true,
  locale: 'en-US',
  timezoneId: 'America/New_York',
  geolocation: { latitude: 40.6943, longitude: -73.9903 },
  permissions: ['geolocation', 'clipboard-read', 'clipboard-write'],
  // Screens stand still when they are checked.
  reducedMotion: 'reduce',
};
