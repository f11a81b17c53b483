import { askPartner } from '@platform/partner-sheet';
import type { CheckDevice } from './types';

/** Plays the issuer's look at the device: whoever tries the app says what the issuer makes of it. */
export const checkDevice: CheckDevice = async ({ methodUrl }) => {
  const verdict = await askPartner({
    partner: 'Card issuer',
    question: 'What does the issuer make of this device?',
    choices: {
      trusted: 'It knows the member',
      challenge: 'It wants to ask the member',
      retry: 'It can’t tell right now',
      refused: 'It refuses the card',
      silent: 'It doesn’t answer',
    },
  });
  if (!verdict || verdict === 'silent') return new Promise(() => {});
  await fetch(methodUrl, {
    method: 'PUT',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ verdict }),
  });
  return 'COMPLETE';
};
