/*
 * Prepares a card for opening the activation screen in a demo, by replacing the member's first
 * card and passing on the new id.
 */
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  ConfirmCard: {
    member: 'dev',
    // The card that replaces a lost one must be activated.
    async params(ask) {
      const [card] = await ask<{ cardId: string }[]>('GET', '/zelk-card/cards');
      // The key comes from the clock, so that a later run counts as a new order.
      const order = { reason: 'LOST', cardDesign: 'STANDARD_PACKAGING', idempotencyKey: String(Date.now()) };
      const { newCardId } = await ask<{ newCardId: string }>('POST', `/zelk-card/cards/${card?.cardId}/replace`, order);
      return { cardId: newCardId };
    },
    shows: 'Enter CVC instead',
  },
};
