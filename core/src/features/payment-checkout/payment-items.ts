import type { WalletAccount } from '@core/features/wallet/types';
import type { BnplProvider } from './types';

/** One way to pay that the selector lists. */
export type PaymentItem =
  { kind: 'wallet'; account: WalletAccount } | { kind: 'venmo' } | { kind: 'bnpl'; provider: BnplProvider };

/** What the member paid with last, kept for the next checkout. */
export type PersistedPaymentSelection =
  | {
      kind: 'wallet';
      accountId: number;
      /** Else a card, which can have the same id. Absent in what earlier versions stored. */
      isBankAccount?: boolean;
    }
  | { kind: 'bnpl'; provider: BnplProvider }
  | { kind: 'venmo' };

export interface PaymentItemDisabledState {
  isDisabled: boolean;
  /** The member holds this card for somebody else, who pays its bill. */
  isAuthorizedUser: boolean;
  disabledMessage?: string;
}
