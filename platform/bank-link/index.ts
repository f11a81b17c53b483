import { askPartner } from '@platform/partner-sheet';
import { randomUuid } from '@platform/random';
import { areStandInsEnabled, PartnerUnavailableError } from '@platform/stand-in';

export interface LinkedBankAccount {
  id: string;
  name: string;
  /** Last digits. */
  mask: string;
  subtype: string;
}

export interface BankLinkSuccess {
  /** Good for one exchange with the member's own service. */
  publicToken: string;
  metadata: { accounts: LinkedBankAccount[]; institution?: { id: string; name: string } };
}

/** How the kit ended. Without an error the member left by themselves. */
export type BankLinkOutcome =
  { kind: 'success'; result: BankLinkSuccess } | { kind: 'exit'; error?: { code: string; message: string } };

export interface BankLinkKit {
  /** Opens the kit over the app. The token says whether an account is linked or a broken link repaired. */
  open(linkToken: string): Promise<BankLinkOutcome>;
}

const account = (id: string, name: string, mask: string, subtype = 'checking'): LinkedBankAccount => ({
  id,
  name,
  mask,
  subtype,
});
const institution = { id: 'ins_4', name: 'Harbor Bank' };

const OUTCOMES = {
  one: { accounts: [account('acc_5120', 'Everyday Checking', '5120')], institution },
  two: {
    accounts: [account('acc_5120', 'Everyday Checking', '5120'), account('acc_7731', 'Rainy Day', '7731', 'savings')],
    institution,
  },
  known: { accounts: [account('acc_4321', 'Checking', '4321')], institution },
  nameless: { accounts: [account('acc_0442', 'Credit Union Share', '0442')] },
};

/** Stands in for the bank-linking partner's SDK. */
export const bankLinkKit: BankLinkKit = {
  async open(linkToken) {
    if (!areStandInsEnabled()) return { kind: 'exit', error: new PartnerUnavailableError('Bank linking') };
    const choice = await askPartner({
      partner: institution.name,
      icon: 'bank-regular',
      title: 'Choose what to share with Zelk',
      message: 'Zelk will see your account details and balance, but never your password.',
      choices: {
        one: { title: 'Everyday Checking ••••5120', note: 'Checking', icon: 'wallet-regular' },
        two: { title: 'All accounts', note: 'Everyday Checking and Rainy Day', icon: 'stack-regular' },
      },
      simulate: {
        known: 'Account is already linked',
        nameless: 'Bank name is missing',
        error: 'Bank is unavailable',
      },
    });
    if (choice === 'error') return { kind: 'exit', error: { code: 'INSTITUTION_DOWN', message: 'No answer' } };
    if (!choice) return { kind: 'exit' };
    return {
      kind: 'success',
      result: { publicToken: `public.${linkToken}.${randomUuid()}`, metadata: OUTCOMES[choice] },
    };
  },
};
