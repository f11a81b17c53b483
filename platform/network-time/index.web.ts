import { askService } from './ask-service';
import type { MeasureClockError } from './types';

/** Browsers reach no time server, so the service tells the time. */
export const measureClockError: MeasureClockError = askService;
