import type { SystemPicker } from './types';

/** Browsers' own pickers differ widely and can't take the app's look. */
export const systemPicker: SystemPicker = {};
