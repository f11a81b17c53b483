import { askPartner } from '@platform/partner-sheet';
import { partnerAddress } from '@platform/partner-sheet/partner-address';
import { areStandInsEnabled, PartnerUnavailableError } from '@platform/stand-in';
import type { CardSwitchingEvents, CardSwitchingKit, CardSwitchingOptions } from './types';

type EventName = keyof CardSwitchingEvents;
type Listener = (event: never) => void;

type Product = CardSwitchingOptions['product'];

const PATHS: Record<Product, string> = { card_switcher: 'card-switching', receipts: 'receipt-linking' };
const FAILURES: Record<Product, string> = { card_switcher: 'CARD_REFUSED', receipts: 'SIGN_IN_FAILED' };

/** The partner's own word to the service. */
const tellService = (product: Product, sessionId: string, status: string) =>
  fetch(`${partnerAddress}/${PATHS[product]}/sessions/${encodeURIComponent(sessionId)}`, {
    method: 'PUT',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ status }),
  });

const askForCard = () =>
  askPartner({
    partner: 'Card switching',
    icon: 'storefront-regular',
    title: 'Update your card on file',
    message: 'You’re signed in. We’ll make your Zelk Card the default payment method with this merchant.',
    choices: { linked: 'Update card' },
    simulate: { pending: 'Update takes a while', failed: 'Merchant declines the card' },
  });

const askForReceipts = () =>
  askPartner({
    partner: 'Receipt linking',
    icon: 'receipt-regular',
    title: 'Share your receipts',
    message: 'You’re signed in at the store. Zelk will see what you buy there, but never your password.',
    choices: { linked: 'Share receipts' },
    simulate: { failed: 'Store sign-in fails' },
  });

/** Stands in for the card-switching partner's SDK. */
function makeStandIn(): CardSwitchingKit {
  const listeners = new Set<{ name: EventName; listener: Listener }>();
  const emit = <Name extends EventName>(name: Name, event: CardSwitchingEvents[Name]) => {
    for (const known of [...listeners]) if (known.name === name) known.listener(event as never);
  };

  async function run(product: Product, sessionId: string, merchant: string) {
    if (!areStandInsEnabled()) {
      const { code, message } = new PartnerUnavailableError('Card switching');
      emit('knot:onError', { errorCode: code, errorDescription: message });
      emit('knot:onExit', undefined);
      return;
    }
    const choice = await (product === 'receipts' ? askForReceipts() : askForCard());
    if (choice) await tellService(product, sessionId, choice).catch(() => {});
    if (choice === 'linked' || choice === 'pending') emit('knot:onSuccess', { merchant });
    if (choice === 'failed')
      emit('knot:onError', { errorCode: FAILURES[product], errorDescription: 'Refused by merchant' });
    emit('knot:onExit', undefined);
  }

  return {
    open({ product, sessionId, merchantIds }) {
      void run(product, sessionId, String(merchantIds[0] ?? ''));
    },
    addListener(name, listener) {
      const entry = { name, listener: listener as Listener };
      listeners.add(entry);
      return { remove: () => void listeners.delete(entry) };
    },
  };
}

export const cardSwitchingKit = makeStandIn();
