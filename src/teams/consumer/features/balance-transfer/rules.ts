import { formatCardAmount } from '@core/features/zelk-card/format';
import type { CardMoney } from '@core/features/zelk-card/types';
import { BalanceTransferPlan, type BalanceTransferStatus } from '@core/features/zelk-card/vocabulary';
import { IS_LOWER_ENVIRONMENT } from '@core/services/config/environment';
import { originOf } from '@core/services/config/origins';
import { maskLastFour } from '@core/services/format/account-number';
import type { BalanceTransfer, BalanceTransferHistory, BalanceTransferSummary } from './types';

export const getBalanceTransferOffers = (summary?: BalanceTransferSummary) => summary?.offers ?? [];

export const getSummaryGoToAprPct = (summary?: BalanceTransferSummary) =>
  summary?.goToAprPct ?? getBalanceTransferOffers(summary)[0]?.goToAprPct;

export const getSummaryGoToAprMargin = (summary?: BalanceTransferSummary) => summary?.goToAprMargin;

export function getOfferScreenCmsKey(plan: string = BalanceTransferPlan.UNSPECIFIED): string {
  if (IS_LOWER_ENVIRONMENT && !Object.hasOwn(BalanceTransferPlan, plan)) return BalanceTransferPlan.UNSPECIFIED;
  return plan === BalanceTransferPlan.PLAN_TESTING_1 ? BalanceTransferPlan.PLAN_A10_M12_F0 : plan;
}

export const getHasTransferHistory = (history?: BalanceTransferHistory, summary?: BalanceTransferSummary) =>
  (history?.transfers?.length ?? 0) > 0 || summary?.transferHistoryAvailable === true;

export const dollarsToMoney = (amount: number): CardMoney => ({ amount, currencyCode: 'USD' });

/** What a transfer of these dollars costs. */
export const transferFeeOf = (amount: number, feePct: string | number) =>
  dollarsToMoney(Math.round(amount * Number(feePct)) / 100);

export function moneyToDollars(value?: { amount?: number | string | null } | null): number | undefined {
  const amount = value?.amount ?? undefined;
  return amount === undefined ? undefined : Number(amount);
}

export function formatMoney(value?: CardMoney): string | undefined {
  const dollars = moneyToDollars(value);
  return dollars === undefined ? undefined : formatCardAmount(dollars);
}

/** Why the amount can't be transferred, if it can't. */
export function validateTransferAmount(amount: number, summary?: BalanceTransferSummary): string | undefined {
  const min = moneyToDollars(summary?.minAmount) ?? 0.01;
  const max = moneyToDollars(summary?.maxAmount) ?? Number.POSITIVE_INFINITY;
  if (amount < min) return `Enter at least ${formatCardAmount(min)}.`;
  return amount > max ? `You can transfer up to ${formatCardAmount(max)}.` : undefined;
}

const iconUrl = (name: string) => `${originOf('static')}/institutions/${name}`;

export const INSTITUTION_ICON_URLS = {
  CHASE: iconUrl('chase'),
  DISCOVER: iconUrl('discover'),
  'CAPITAL ONE': iconUrl('capital-one'),
  'AMERICAN EXPRESS': iconUrl('american-express'),
  CITI: iconUrl('citi'),
  'GOLDMAN SACHS': iconUrl('goldman-sachs'),
  'BANK OF AMERICA': iconUrl('bank-of-america'),
  FALLBACK: iconUrl('other'),
};

/** No key begins with another, so at most one matches. */
export function getInstitutionIconUrl(institutionName?: string | null): string {
  const name = institutionName?.trim().toUpperCase() ?? '';
  const match = Object.entries(INSTITUTION_ICON_URLS).find(([key]) => name.startsWith(key));
  return match?.[1] ?? INSTITUTION_ICON_URLS.FALLBACK;
}

const IN_PROGRESS = { content: 'In progress', color: 'warning' } as const;

export const STATUS_BADGES: Partial<
  Record<BalanceTransferStatus, { content: string; color: 'warning' | 'success' | 'error' }>
> = {
  SUBMISSION_PENDING: IN_PROGRESS,
  CREATED: IN_PROGRESS,
  INITIATED: IN_PROGRESS,
  POSTED: { content: 'Completed', color: 'success' },
  FAILED: { content: 'Failed', color: 'error' },
  RETURNED: { content: 'Returned', color: 'error' },
};

const RAIL_LABELS = { ACH_PUSH: 'Electronic', CHECK: 'Check', UNSPECIFIED: '' };

export function buildTransferHistorySubtitle(transfer: BalanceTransfer): string {
  const rail = transfer.rail && RAIL_LABELS[transfer.rail];
  const source = transfer.payeeCardNetwork || transfer.creditorInstitutionName;
  return [rail && `${rail} transfer`, source && `from ${source}`, maskLastFour(transfer.payeeLast4)]
    .filter(Boolean)
    .join(' ');
}
