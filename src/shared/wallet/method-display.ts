import { selectCreditCardOrDebitCard } from '@core/features/wallet/item-selectors';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { formatAccountName, maskLastFour } from '@core/services/format/account-number';
import type { IconToken } from '@kit/icons/icon-token';

export interface MethodDisplay {
  icon: IconToken;
  name: string;
  /** "••••4321" */
  digits: string;
  /** "Checking ••••4321" */
  title: string;
  kind: string;
}

const described = (icon: IconToken, name: string, lastFour: string | undefined, kind: string): MethodDisplay => ({
  icon,
  name,
  digits: maskLastFour(lastFour),
  title: formatAccountName(name, lastFour),
  kind,
});

const CARD_KINDS: Partial<Record<string, string>> = {
  DEBIT_CARD: 'Debit card',
  HSA_OR_FSA_DEBIT_CARD: 'Health account card',
  CHARGE_CARD: 'Charge card',
};

/** How a way to pay is called wherever a payment names it. */
export function displayMethod(method: WalletAccount): MethodDisplay {
  if (checkIsBankAccount(method)) {
    return described('bank-regular', method.name, method.achAccount, 'Bank account');
  }
  if (!selectCreditCardOrDebitCard(method)) return described('logo-venmo-regular', 'Venmo', '', 'Venmo');
  const { alias, brand, cardNumberLastFour, isZelkCard, thirdPartyCardType = '' } = method;
  const kind = isZelkCard ? 'Credit card' : (CARD_KINDS[thirdPartyCardType] ?? 'Credit card');
  return described('credit-card-regular', alias || brand, cardNumberLastFour, kind);
}
