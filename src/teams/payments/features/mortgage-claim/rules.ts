import type { PendingOonUnit, SwitcherUnit } from '@core/features/unit-connection/types';
import { isZelkError, zelkErrorCustomProperties } from '@core/services/errors/readers';
import { formatCalendarDate, isCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { isRecord } from '@core/services/utilities/is-record';
import type { MortgageSignupClaim } from './types';

export const CLAIM_TOO_EARLY_CODE = 'CLAIM_TOO_EARLY';
export const CLAIM_FAILED = 'CLAIM_FAILED';

const textOrNull = (value: unknown) => (typeof value === 'string' && value !== '' ? value : null);

export const isClaimTooEarlyError = (error: unknown) => isZelkError(error, CLAIM_TOO_EARLY_CODE);

export const getClaimTooEarlyDateFromError = (error: unknown) =>
  isClaimTooEarlyError(error) ? textOrNull(zelkErrorCustomProperties(error)?.nextEligibleDate) : null;

export const isClaimTooEarlySignupClaim = (claim?: MortgageSignupClaim | null) =>
  claim?.status === CLAIM_FAILED && claim.claimError?.code === CLAIM_TOO_EARLY_CODE;

export const getClaimTooEarlyDateFromSignupClaim = (claim?: MortgageSignupClaim | null) =>
  isClaimTooEarlySignupClaim(claim) ? textOrNull(claim?.claimError?.nextEligibleDate) : null;

/** By the device's own calendar, unlike payment dates. */
export const isNextEligibleDateReached = (date?: string | null) =>
  Boolean(date && isCalendarDate(date) && date <= toCalendarDate(new Date()));

export const formatClaimTooEarlyDate = (date?: string | null) =>
  date && isCalendarDate(date) ? formatCalendarDate(date, 'MMMM D, YYYY') : null;

export const formatOonAddress = ({ line1, line2, city, state, zipCode }: PendingOonUnit['address']) =>
  [line1, typeof line2 === 'string' && line2, city, [state, zipCode].filter(Boolean).join(' ')]
    .filter(Boolean)
    .join(', ');

function isOonUnit(unit: unknown): unit is PendingOonUnit {
  if (!isRecord(unit)) return false;
  const { unitUuid, outcome, address } = unit;
  return (
    typeof unitUuid === 'string' &&
    (outcome === 'AUTO_DISCONNECT' || outcome === 'NEEDS_USER_CONFIRMATION') &&
    isRecord(address) &&
    ['line1', 'city', 'state', 'zipCode'].every((field) => typeof address[field] === 'string')
  );
}

/** Null for any other message. Malformed units are dropped. */
export function parseOonUnitsMessage(text: string): PendingOonUnit[] | null {
  try {
    const message: unknown = JSON.parse(text);
    if (!isRecord(message) || message.type !== 'mortgage-oon-units' || !Array.isArray(message.units)) return null;
    return message.units.filter(isOonUnit);
  } catch {
    return null;
  }
}

export const needsConfirmation = ({ outcome }: PendingOonUnit) => outcome === 'NEEDS_USER_CONFIRMATION';

/** The message comes from outside, so a home is offered for removal only if it is the out-of-network home it claims to be. */
export const keepOwnDuplicates = (reported: PendingOonUnit[], homes: SwitcherUnit[]) =>
  reported.filter(
    (unit) =>
      !needsConfirmation(unit) ||
      homes.some(
        ({ uuid, address, inNetworkUnit, isMortgage }) =>
          uuid === unit.unitUuid && address === unit.address.line1 && !inNetworkUnit && !isMortgage,
      ),
  );
