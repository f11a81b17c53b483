import { type PaymentMethodType, paymentMethodTypes } from '@core/features/pay-rent/constants';
import { isVerified } from './bank-accounts';
import type { WalletBankAccount, WalletCreditCard } from './types';

export const PAYMENT_SHEET_CLOSE_GUARD_MS = 500;

/** Lets a payment sheet slide away before the next screen comes. */
export const deferNavigationUntilSheetClosed = (action: () => void) => setTimeout(action, PAYMENT_SHEET_CLOSE_GUARD_MS);

interface WalletMethods {
  bankAccounts: readonly WalletBankAccount[];
  thirdPartyCards: readonly WalletCreditCard[];
  zelkCards: readonly WalletCreditCard[];
}

interface Selection {
  type?: PaymentMethodType | (string & {});
  id?: number;
}

interface SelectionHandlers {
  onSelectBankAccount?: (account: WalletBankAccount) => void;
  onSelectCreditCard?: (card: WalletCreditCard) => void;
  onSelectZelkMastercard?: (card: WalletCreditCard) => void;
  /** Keeps the sheet open, and busy, until it has ended. */
  onConfirmAsync?: (type: string, id?: number) => Promise<unknown>;
  onConfirm?: () => void;
}

interface SelectionSheet {
  close: () => void;
  setIsLoading: (isLoading: boolean) => void;
}

const withId = <Method extends { id: number }>(methods: readonly Method[], wanted?: number) =>
  methods.find(({ id }) => id === wanted);

/** Hands the chosen method on and closes the sheet. An account that can't pay yet keeps it open. */
export async function confirmMethodSelection(
  { type = '', id }: Selection,
  { bankAccounts, thirdPartyCards, zelkCards }: WalletMethods,
  handlers: SelectionHandlers,
  sheet: SelectionSheet,
): Promise<void> {
  const account = type === paymentMethodTypes.BANK_ACCOUNT ? withId(bankAccounts, id) : undefined;
  const card = type === paymentMethodTypes.THIRD_PARTY_CARD ? withId(thirdPartyCards, id) : undefined;
  const zelkCard = type === paymentMethodTypes.ZELK_MASTERCARD ? withId(zelkCards, id) : undefined;
  if (account && !isVerified(account)) return;

  if (account) handlers.onSelectBankAccount?.(account);
  if (card) handlers.onSelectCreditCard?.(card);
  if (zelkCard) handlers.onSelectZelkMastercard?.(zelkCard);

  const isHandedOn = [
    paymentMethodTypes.BANK_ACCOUNT,
    paymentMethodTypes.THIRD_PARTY_CARD,
    paymentMethodTypes.ZELK_MASTERCARD,
  ].some((handedOn) => handedOn === type);
  if (isHandedOn && handlers.onConfirmAsync) {
    sheet.setIsLoading(true);
    try {
      await handlers.onConfirmAsync(type, (account ?? card ?? zelkCard)?.id);
    } finally {
      sheet.setIsLoading(false);
    }
  }
  sheet.close();
  handlers.onConfirm?.();
}
