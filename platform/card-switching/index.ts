import { askPartner } from '@platform/partner-sheet';
import { partnerAddress } from '@platform/partner-sheet/partner-address';
import { areStandInsEnabled, PartnerUnavailableError } from '@platform/stand-in';
import type { CardSwitchingEvents, CardSwitchingKit } from './types';

type EventName = keyof CardSwitchingEvents;
type Listener = (event: never) => void;

/** The partner's own word to the service. */
const tellService = (sessionId: string, status: string) =>
  fetch(`${partnerAddress}/card-switching/sessions/${encodeURIComponent(sessionId)}`, {
    method: 'PUT',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ status }),
  });

/** Stands in for the card-switching partner's SDK. */
function makeStandIn(): CardSwitchingKit {
  const listeners = new Set<{ name: EventName; listener: Listener }>();
  const emit = <Name extends EventName>(name: Name, event: CardSwitchingEvents[Name]) => {
    for (const known of [...listeners]) if (known.name === name) known.listener(event as never);
  };

  async function run(sessionId: string, merchant: string) {
    if (!areStandInsEnabled()) {
      const { code, message } = new PartnerUnavailableError('Card switching');
      emit('knot:onError', { errorCode: code, errorDescription: message });
      emit('knot:onExit', undefined);
      return;
    }
    const choice = await askPartner({
      partner: 'Card switching',
      icon: 'storefront-regular',
      title: 'Update your card on file',
      message: 'You’re signed in. We’ll make your Zelk Card the default payment method with this merchant.',
      choices: { linked: 'Update card' },
      simulate: { pending: 'Update takes a while', failed: 'Merchant declines the card' },
    });
    if (choice) await tellService(sessionId, choice).catch(() => {});
    if (choice === 'linked' || choice === 'pending') emit('knot:onSuccess', { merchant });
    if (choice === 'failed')
      emit('knot:onError', { errorCode: 'CARD_REFUSED', errorDescription: 'Refused by merchant' });
    emit('knot:onExit', undefined);
  }

  return {
    open({ sessionId, merchantIds }) {
      void run(sessionId, String(merchantIds[0] ?? ''));
    },
    addListener(name, listener) {
      const entry = { name, listener: listener as Listener };
      listeners.add(entry);
      return { remove: () => void listeners.delete(entry) };
    },
  };
}

export const cardSwitchingKit = makeStandIn();
