import { isHealthCard, scopeOfCard } from './constraints';
import { checkIsBankAccount, checkIsFlexEligibleDebitCard } from './item-tests';
import type { WalletAccount } from './types';
import { checkIsVenmoPaymentMethod } from './venmo';
import { type AcceptedPaymentMethod, acceptsZelkCard } from './vocabulary';

/** Whether a property or a payment flow accepts the method. The program's current card is accepted everywhere. */
export function isSupportedV2(
  method: WalletAccount | null | undefined,
  scopes: readonly AcceptedPaymentMethod[],
): boolean {
  if (!method) return false;
  if (checkIsBankAccount(method)) return scopes.includes('ACH');
  if (checkIsVenmoPaymentMethod(method)) return false;
  if (method.isZelkCard) return method.issuer === 'cardless' || acceptsZelkCard(scopes);
  if (!method.thirdPartyCardType || isHealthCard(method)) return false;
  return scopes.includes(scopeOfCard(method));
}

export const getFilteredPaymentMethods = <Method extends WalletAccount>(
  methods: Method[],
  scopes: readonly AcceptedPaymentMethod[],
): Method[] => methods.filter((method) => isSupportedV2(method, scopes));

interface BnplRule {
  accepts: (method: WalletAccount) => boolean;
  message: string;
}

const BNPL_RULES: Readonly<Record<string, BnplRule>> = {
  flex: { accepts: checkIsFlexEligibleDebitCard, message: 'Not eligible for installment payments' },
  livble: { accepts: () => true, message: 'Not eligible for Livble payments' },
  afterpay: { accepts: () => true, message: 'Not eligible for Afterpay payments' },
};

const bnplRule = (provider: string) => (Object.hasOwn(BNPL_RULES, provider) ? BNPL_RULES[provider] : undefined);

export const isPaymentMethodEligibleForBnpl = (provider: string, method: WalletAccount): boolean =>
  bnplRule(provider)?.accepts(method) ?? true;

/** Moves what a pay-over-time partner doesn't take to the disabled methods, in front of them. */
export function filterPaymentMethodsForBnpl(
  provider: string | undefined,
  eligibleMethods: WalletAccount[],
  disabledMethods: WalletAccount[],
): { eligibleMethods: WalletAccount[]; disabledMethods: WalletAccount[]; disabledMessage?: string } {
  if (!provider) return { eligibleMethods, disabledMethods };
  const rule = bnplRule(provider);
  if (!rule) {
    console.warn(`[BNPL] No eligibility config for provider: ${provider}`);
    return { eligibleMethods, disabledMethods };
  }
  return {
    eligibleMethods: eligibleMethods.filter(rule.accepts),
    disabledMethods: [...eligibleMethods.filter((method) => !rule.accepts(method)), ...disabledMethods],
    disabledMessage: rule.message,
  };
}
