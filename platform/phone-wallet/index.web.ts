import { askPartner } from '@platform/partner-sheet';

/** Browsers have no wallet: whoever tries the app says whether the phone knows the issuer's link. */
export const phoneWallet = {
  async canAdd(_issuerLink: string): Promise<boolean> {
    const choice = await askPartner({
      partner: 'Phone',
      question: 'Does the phone know the card issuer’s link?',
      choices: { yes: 'Yes', no: 'No', error: 'It can’t tell' },
    });
    if (choice === 'error') throw new Error('The phone can not tell');
    return choice === 'yes';
  },
  async add(_issuerLink: string): Promise<void> {
    await askPartner({ partner: 'Phone wallet', question: 'The card is in your wallet.', choices: { done: 'Done' } });
  },
};
