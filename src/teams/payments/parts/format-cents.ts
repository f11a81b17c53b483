import { type Cents, formatCents } from '@core/services/format/money';

/** "$2,140.00", or a dash for an amount that the service left out. */
export const formatOptionalCents = (cents?: Cents) => (cents === undefined ? '—' : formatCents(cents));
