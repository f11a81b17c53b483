import { formatAccountName } from '@core/services/format/account-number';
import { ownValue } from '@core/services/utilities/own-value';
import { isHealthCard } from './constraints';
import { checkIsBankAccount } from './item-tests';
import type { WalletAccount } from './types';
import { checkIsVenmoPaymentMethod } from './venmo';

interface CardNetwork {
  name: string;
  icon: string;
}

const MASTERCARD: CardNetwork = { name: 'Mastercard', icon: 'mastercard-branded' };

const NETWORKS: Readonly<Record<string, CardNetwork>> = {
  AMEX: { name: 'Amex', icon: 'american-express-card-branded' },
  DINERS: { name: 'Diners Club', icon: 'credit-card-regular' },
  JCB: { name: 'JCB', icon: 'credit-card-regular' },
  DISCOVER: { name: 'Discover', icon: 'discover-card-branded' },
  MASTERCARD,
  MC: MASTERCARD,
  VISA: { name: 'Visa', icon: 'visa-card-branded' },
  ZELK_CARD: { name: 'Zelk Card', icon: 'card-logo-zelk-regular' },
};

/** By the service's text, in any case. The member's own card counts as the network "ZELK_CARD". */
export const findCardNetwork = (network?: string | null) => ownValue(NETWORKS, network?.toUpperCase());

/** "Visa ••••4242", for a receipt that knows only the card's network. */
export const formatCardName = (network?: string | null, lastFour?: string | null) =>
  formatAccountName(findCardNetwork(network)?.name ?? 'Card', lastFour);

/** The member's own name for the method, else its network's: "Travel card", "Visa", "Checking". */
export function getMethodName(method: WalletAccount): string {
  if (checkIsBankAccount(method)) return method.name;
  if (checkIsVenmoPaymentMethod(method)) return 'Venmo';
  if (method.alias) return method.alias;
  if (isHealthCard(method)) return 'HSA/FSA card';
  return findCardNetwork(method.isZelkCard ? 'ZELK_CARD' : method.brand)?.name ?? 'Card';
}
