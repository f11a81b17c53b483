import { askPartner } from '@platform/partner-sheet';

const WALLET = { partner: 'Phone wallet', icon: 'wallet-regular' };

/** Browsers have no wallet, so it is simulated. */
export const phoneWallet = {
  async canAdd(_issuerLink: string): Promise<boolean> {
    const choice = await askPartner({
      ...WALLET,
      title: 'Add this card to your wallet?',
      message: 'Pay with your phone in stores, in apps and online.',
      choices: { add: 'Add to wallet' },
      simulate: { unsupported: 'Issuer’s app isn’t installed', error: 'Wallet is unavailable' },
    });
    if (choice === 'error') throw new Error('The wallet is unavailable');
    return choice === 'add';
  },
  async add(_issuerLink: string): Promise<void> {
    await askPartner({
      ...WALLET,
      title: 'Card added',
      message: 'It’s ready to use.',
      choices: { done: 'Done' },
      cancelLabel: null,
    });
  },
};
