import { isHealthCard } from '@core/features/wallet/constraints';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import { findCardNetwork, getMethodName } from '@core/features/wallet/method-names';
import type { ThirdPartyCardType, WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { formatAccountName, maskLastFour } from '@core/services/format/account-number';
import { ownValue } from '@core/services/utilities/own-value';
import type { IconToken } from '@kit/icons/icon-token';

export interface MethodDisplay {
  /** The mark of the card's network. */
  icon: IconToken;
  name: string;
  /** "••••4321" */
  digits: string;
  /** "Checking ••••4321" */
  title: string;
  kind: string;
}

const CARD_KINDS: Record<ThirdPartyCardType, string> = {
  CREDIT_CARD: 'Credit card',
  DEBIT_CARD: 'Debit card',
  HSA_OR_FSA_DEBIT_CARD: 'Health account card',
  CHARGE_CARD: 'Charge card',
  DISABLED: 'Card',
};

function describe(method: WalletAccount): { icon: IconToken; lastFour?: string; kind: string } {
  if (checkIsBankAccount(method)) {
    return { icon: 'bank-regular', lastFour: method.achAccount.slice(-4), kind: 'Bank account' };
  }
  if (checkIsVenmoPaymentMethod(method)) return { icon: 'logo-venmo-regular', kind: 'Venmo' };
  const { brand, cardNumberLastFour: lastFour, isZelkCard, thirdPartyCardType = '' } = method;
  if (isZelkCard) return { icon: findCardNetwork('ZELK_CARD')?.icon ?? '', lastFour, kind: 'Credit card' };
  return {
    icon: isHealthCard(method) ? 'first-aid-regular' : (findCardNetwork(brand)?.icon ?? 'credit-card-regular'),
    lastFour,
    kind: ownValue<string>(CARD_KINDS, thirdPartyCardType) ?? 'Card',
  };
}

/** How a way to pay is named and marked wherever a payment shows it. */
export function displayMethod(method: WalletAccount): MethodDisplay {
  const { icon, lastFour, kind } = describe(method);
  const name = getMethodName(method);
  return { icon, name, digits: maskLastFour(lastFour), title: formatAccountName(name, lastFour), kind };
}
