import { askPartner } from '@platform/partner-sheet';

const WALLET = { partner: 'Phone wallet', icon: 'wallet-regular' };

/** Canceling is not a failure: the link could be opened, and `add` then does nothing. */
let wasCanceled = false;

/** Browsers have no wallet, so it is simulated. */
export const phoneWallet = {
  async canAdd(_issuerLink: string): Promise<boolean> {
    const choice = await askPartner({
      ...WALLET,
      title: 'Add this card to your wallet?',
      message: 'Pay with your phone in stores, in apps and online.',
      choices: { add: 'Add card' },
      simulate: { unsupported: 'Issuer’s app isn’t installed', error: 'Wallet is unavailable' },
    });
    if (choice === 'error') throw new Error('The wallet is unavailable');
    wasCanceled = choice === undefined;
    return choice !== 'unsupported';
  },
  async add(_issuerLink: string): Promise<void> {
    if (wasCanceled) return;
    await askPartner({
      ...WALLET,
      title: 'Card added',
      message: 'It’s ready to use.',
      choices: { done: 'Done' },
      cancelLabel: null,
    });
  },
};
