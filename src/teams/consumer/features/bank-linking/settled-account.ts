import { isVerified } from '@core/features/wallet/bank-accounts';
import type { WalletBankAccount } from '@core/features/wallet/types';

/** What to say of an account that has nothing left to verify: the link to it may be old, or another member's. */
export function describeSettledAccount(account: WalletBankAccount | undefined) {
  if (!account) {
    return {
      heading: 'This account isn’t in your wallet',
      description: 'It may have been removed on another device.',
    };
  }
  return isVerified(account) ? { heading: 'This account is verified', description: 'You can pay with it now.' } : null;
}
