import type { CheckDevice } from './types';

/** The issuer's script needs a page to run in; a phone without one lets the issuer ask the member instead. */
export const checkDevice: CheckDevice = async () => 'UNAVAILABLE';
