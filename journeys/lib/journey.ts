import type { Browser, BrowserContextOptions, Page } from 'playwright-core';
import type { App } from './app.ts';
import type { ServiceControl } from './control.ts';

export interface JourneyTools {
  app: App;
  service: ServiceControl;
  page: Page;
  browser: Browser;
}

export interface Journey {
  name: string;
  run: (tools: JourneyTools) => Promise<void>;
  options: JourneyOptions;
}

export interface JourneyOptions {
  /** What the phone is like: `{ colorScheme: 'dark' }`, `{ reducedMotion: 'no-preference' }` … */
  phone?: BrowserContextOptions;
  /** Serves the app as `npm start` does: in a wide viewport, in the phone frame beside the demo panel. */
  hasPhoneSize?: boolean;
  /** Ends the journey as failed. Default 120. */
  seconds?: number;
}

export const journeys: Journey[] = [];

/** What a member does, from the first screen to what the service holds at the end. One a file. */
export function journey(name: string, run: Journey['run'], options: JourneyOptions = {}) {
  journeys.push({ name, run, options });
}
