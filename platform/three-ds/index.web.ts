import { askPartner } from '@platform/partner-sheet';
import type { CheckDevice } from './types';

/** The app stops waiting for the check after this long; the sheet must not cover what it shows next. */
const TIMEOUT_MS = 10_000;

/** Stands in for the issuer's device check. */
export const checkDevice: CheckDevice = async ({ methodUrl }) => {
  const verdict = await askPartner({
    partner: 'Card issuer',
    icon: 'shield-check-regular',
    title: 'Quick security check',
    message: 'We’ll confirm that this device is yours before your card is added to Zelk.',
    choices: { trusted: 'Verify this device' },
    simulate: {
      challenge: 'Issuer asks for confirmation',
      retry: 'Check fails temporarily',
      refused: 'Issuer declines the card',
      silent: 'Issuer doesn’t respond',
    },
    cancelLabel: null,
    signal: AbortSignal.timeout(TIMEOUT_MS),
  });
  if (!verdict || verdict === 'silent') return new Promise(() => {});
  await fetch(methodUrl, {
    method: 'PUT',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ verdict }),
  });
  return 'COMPLETE';
};
