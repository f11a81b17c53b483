import { selectCreditCardOrDebitCard } from '@core/features/wallet/item-selectors';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import type { IconToken } from '@kit/icons/icon-token';

export interface MethodDisplay {
  icon: IconToken;
  /** "Checking ··4321" */
  title: string;
  kind: string;
}

const CARD_KINDS: Partial<Record<string, string>> = {
  DEBIT_CARD: 'Debit card',
  HSA_OR_FSA_DEBIT_CARD: 'Health account card',
  CHARGE_CARD: 'Charge card',
};

/** How a way to pay is called wherever a payment names it. */
export function displayMethod(method: WalletAccount): MethodDisplay {
  if (checkIsBankAccount(method)) {
    return { icon: 'bank-regular', title: `${method.name} ··${method.achAccount}`, kind: 'Bank account' };
  }
  if (!selectCreditCardOrDebitCard(method)) return { icon: 'logo-venmo-regular', title: 'Venmo', kind: 'Venmo' };
  const { alias, brand, cardNumberLastFour, isZelkCard, thirdPartyCardType = '' } = method;
  const kind = isZelkCard ? 'Credit card' : (CARD_KINDS[thirdPartyCardType] ?? 'Credit card');
  return { icon: 'credit-card-regular', title: `${alias || brand} ··${cardNumberLastFour}`, kind };
}
