import { getRewardsText, rewardsConfigOf } from '@app/teams/payments/features/payment-method/rewards-config';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { GET_JSON_DATA_ITEM_QUERY } from '@core/services/content/queries/json-data-item';
import { useContentQuery } from '@core/services/content/use-content-query';

/** Texts of one kind of method. They come from the content team, so a reader takes them through `toDisplayText`. */
export interface MethodBenefits {
  header?: unknown;
  headerWithoutPaymentAmount?: unknown;
  description?: unknown;
}

export type PaymentSelectorBenefits = Partial<Record<string, MethodBenefits>>;

const POSTED = 'Points post once your payment arrives.';

export const FALLBACK_PAYMENT_SELECTOR_BENEFITS = {
  bankAccount: {
    headerWithoutPaymentAmount: 'Earn 250 Zelk Points',
    description: `Earn 250 Zelk Points when you pay any amount from a bank account. ${POSTED}`,
  },
  debitCard: { description: `Earn 250 Zelk Points when you pay any amount by debit card. ${POSTED}` },
  creditCard: { description: `Earn 1 Zelk Point for every $2 you pay by credit card. ${POSTED}` },
  zelkV2Card: {
    header: 'Up to 1X Zelk Points',
    description: `Your Zelk Cash turns into points when you pay with your card. ${POSTED}`,
  },
} satisfies PaymentSelectorBenefits;

const VARIABLES = { contentId: 'payment-selector-rewards' };

/** What each kind of method earns, in words. Without an answer the built-in ones serve. */
export function usePaymentSelectorBenefits() {
  const { data, loading, error, refetch } = useContentQuery(GET_JSON_DATA_ITEM_QUERY, {
    variables: VARIABLES,
    useCache: true,
  });
  const stored = data?.jsonDataItem?.data as PaymentSelectorBenefits | null | undefined;
  const benefits: PaymentSelectorBenefits = stored ?? FALLBACK_PAYMENT_SELECTOR_BENEFITS;
  return { benefits, isLoading: loading, error, refetch };
}

const FIELDS = ['title', 'label', 'value', 'text'] as const;

/** A text out of what an editor may have entered: a text, a number, or a record that holds one. */
export function toDisplayText(value: unknown): string {
  if (typeof value === 'string') return value;
  if (typeof value === 'number') return String(value);
  if (typeof value !== 'object' || value === null) return '';
  const record = value as Partial<Record<string, unknown>>;
  const field = FIELDS.find((name) => typeof record[name] === 'string');
  return field ? (record[field] as string) : '';
}

export interface ItemBenefits {
  header: string;
  description: string;
}

/** What the Zelk Card earns on housing, by its edition. */
export const zelkCardRewardsLabel = (isTierCard: boolean) =>
  isTierCard ? 'Up to 1.25X Zelk Points' : 'Up to 1X Zelk Points';

/** What this account earns on rent. `isTierCard` as `useIsTierCard` tells it. */
export function benefitsOf(
  account: WalletAccount,
  benefits: PaymentSelectorBenefits,
  isTierCard = false,
): ItemBenefits {
  if (isTierCard) {
    return {
      header: zelkCardRewardsLabel(true),
      description: `Your everyday purchases in the last 30 days unlock points on this payment. ${POSTED}`,
    };
  }
  const config = rewardsConfigOf(account);
  const group = benefits[config?.key ?? ''] ?? (checkIsBankAccount(account) ? benefits.bankAccount : undefined);
  return {
    header: toDisplayText(group?.header) || (config ? getRewardsText(config) : ''),
    description: toDisplayText(group?.description),
  };
}
