import { findCardNetwork } from '@core/features/wallet/method-names';
import { getValueByPath, isObject } from '@core/services/utilities/value-by-path';
import type { DEFAULT_REWARDS_COPY } from './copy';
import type {
  BondTo,
  BoundValues,
  CheckoutLineItem,
  CheckoutPaymentMethod,
  ComponentConfig,
  ComponentState,
  PointsAllocation,
  SessionData,
  TotalSummary,
  UiComponent,
} from './types';

export { formatCents as formatCurrencyFromCents } from '@core/services/format/money';

/** What a part reads of the session's data, by the part's own names. */
export const resolveBondTo = (data: SessionData, bondTo: BondTo = {}): BoundValues =>
  Object.fromEntries(Object.entries(bondTo).map(([name, path]) => [name, getValueByPath(data, path)]));

function withValueAt(data: unknown, [key, ...rest]: string[], value: unknown): unknown {
  if (key === undefined) return value;
  if (Array.isArray(data))
    return data.map((entry, index) => (String(index) === key ? withValueAt(entry, rest, value) : entry));
  const record = isObject(data) ? data : {};
  return { ...record, [key]: withValueAt(record[key], rest, value) };
}

/** The session's data as it will be once the service has taken a change. Names that a part isn't bound to are left. */
export const withBound = (data: SessionData, bondTo: BondTo = {}, values: BoundValues): SessionData =>
  Object.entries(values).reduce(
    (changed, [name, value]) =>
      bondTo[name] === undefined ? changed : (withValueAt(changed, bondTo[name].split('.'), value) as SessionData),
    data,
  );

const sum = (amounts: (number | undefined)[]) => amounts.reduce<number>((total, amount) => total + (amount ?? 0), 0);

/** What points take off when the service has not worked it out yet. */
function estimatePointsDiscount(pointsAmount: number, items: NonNullable<BoundValues['items']>): number {
  const payable = items.filter(({ pointsValue = 0, amountCents }) => pointsValue > 0 && amountCents !== undefined);
  const points = sum(payable.map(({ pointsValue }) => pointsValue));
  const cents = sum(payable.map(({ amountCents }) => amountCents));
  return points > 0 && cents > 0 ? Math.round(pointsAmount * (cents / points)) : 0;
}

export function getCheckoutTotalSummary(data: SessionData, { bondTo }: ComponentConfig): TotalSummary {
  const { items, allocations, totals, ...applied } = resolveBondTo(data, bondTo);
  const { subtotalCents = 0, shippingFeeCents = 0, totalCents: fullCents = 0 } = totals ?? {};
  const pointsAmount = applied.pointsAllocation ?? 0;
  const discounts = (allocations ?? []).flatMap((allocation) => allocation.discounts ?? []);
  const knownDiscount = sum(discounts.filter(({ type }) => type === 'POINTS').map(({ amountCents }) => amountCents));
  const pointsDiscountCents = knownDiscount > 0 ? knownDiscount : estimatePointsDiscount(pointsAmount, items ?? []);
  const creditAllocations = (applied.creditAllocations ?? []).filter(({ amountCents = 0 }) => amountCents > 0);
  const creditsTotalCents = sum(creditAllocations.map(({ amountCents }) => amountCents));
  const zelkCashDiscountCents = applied.zelkCashAllocation ?? 0;
  const totalCents = Math.max(0, fullCents - pointsDiscountCents - creditsTotalCents - zelkCashDiscountCents);
  return {
    subtotalCents,
    shippingFeeCents,
    taxesCents: Math.max(0, fullCents - subtotalCents - shippingFeeCents),
    pointsAmount,
    pointsDiscountCents,
    creditsTotalCents,
    creditAllocations,
    zelkCashDiscountCents,
    totalCents,
    isFullyPaidByRewards:
      totalCents === 0 && [pointsAmount, creditsTotalCents, zelkCashDiscountCents].some((part) => part > 0),
  };
}

/** What the order comes to by its summary. Undefined while that isn't known, which doesn't mean that it is free. */
export function findOrderTotal(data: SessionData, uiComponents: readonly UiComponent[]): number | undefined {
  const summary = uiComponents.find(({ type }) => type === 'PAYMENT_SUMMARY');
  const isKnown = resolveBondTo(data, summary?.config.bondTo).totals?.totalCents !== undefined;
  return summary && isKnown ? getCheckoutTotalSummary(data, summary.config).totalCents : undefined;
}

export function getCreditDisplayName(data: SessionData, { bondTo }: ComponentConfig, creditId: string) {
  const { creditEligibility = [], allocations = [] } = resolveBondTo(data, bondTo);
  const eligible = creditEligibility.find(({ id }) => id === creditId);
  if (eligible?.displayName) return eligible.displayName;
  return allocations
    .flatMap(({ discounts = [] }) => discounts)
    .find((discount) => discount.type === 'CREDIT' && discount.creditId === creditId)?.creditCategory;
}

export const getPaymentMethodBrandIconToken = (network?: string) =>
  findCardNetwork(network)?.icon ?? 'credit-card-fill';

export function getPaymentMethodName({ type, card }: CheckoutPaymentMethod): string {
  const isZelkCard = type === 'ZELK_CARD' || card?.network === 'ZELK_CARD';
  if (isZelkCard) return card?.alias || 'Zelk Card';
  return findCardNetwork(card?.network)?.name ?? 'Card';
}

export const formatPaymentMethodLabel = (method: CheckoutPaymentMethod) =>
  [getPaymentMethodName(method), method.card?.last4].filter(Boolean).join(' ');

/** What a part says of itself counts before what the session says of it. */
export function resolveComponentDisabledState(
  isDisabled?: boolean,
  reason?: string,
  state?: ComponentState,
): { isDisabled: boolean; reason?: string } {
  if (isDisabled !== undefined) return { isDisabled, reason };
  return state ? { isDisabled: state.status === 'DISABLED', reason: state.reason } : { isDisabled: false };
}

/** "TOGGLE" pays whole lines with points, "REDEEM_AMOUNT" lets the member choose how many. */
export function resolveRedemptionVariant(variant?: string, mode?: string): string {
  if (variant) return variant;
  return mode === 'PARTIAL' ? 'REDEEM_AMOUNT' : 'TOGGLE';
}

export function buildAllLinesPointsAllocation(lines: readonly CheckoutLineItem[]): PointsAllocation {
  const lineItemPointsAllocations = lines.flatMap(({ skuId, pointsValue = 0 }) =>
    pointsValue > 0 ? [{ lineItemSkuId: skuId, pointsApplied: pointsValue }] : [],
  );
  return {
    pointsAmount: sum(lineItemPointsAllocations.map(({ pointsApplied }) => pointsApplied)),
    lineItemPointsAllocations,
  };
}

export const buildSelectedLinesPointsAllocation = (lines: readonly CheckoutLineItem[], selected: ReadonlySet<string>) =>
  buildAllLinesPointsAllocation(lines.filter(({ skuId }) => selected.has(skuId)));

type RewardsCopy = typeof DEFAULT_REWARDS_COPY;
type DisabledReasonKeys = Record<'notEligible' | 'insufficient' | 'onlyOne' | 'unavailable', keyof RewardsCopy>;

const REASON_KEYS: Record<'zelkCash' | 'zelkPoints', DisabledReasonKeys> = {
  zelkCash: {
    notEligible: 'zelkCashNotEligible',
    insufficient: 'zelkCashInsufficientBalance',
    onlyOne: 'zelkCashOnlyOneReward',
    unavailable: 'zelkCashUnavailable',
  },
  zelkPoints: {
    notEligible: 'zelkPointsNotEligible',
    insufficient: 'zelkPointsInsufficientBalance',
    onlyOne: 'zelkPointsOnlyOneReward',
    unavailable: 'zelkPointsUnavailable',
  },
};

const REASONS = new Map<string | undefined, keyof DisabledReasonKeys>([
  ['LINE_ITEM_NOT_PAYABLE_BY_POINTS', 'notEligible'],
  ['LINE_ITEM_NOT_PAYABLE_BY_ZELK_CASH', 'notEligible'],
  ['INSUFFICIENT_POINTS_BALANCE', 'insufficient'],
  ['INSUFFICIENT_ZELK_CASH_BALANCE', 'insufficient'],
  ['ONLY_ONE_REWARD_TYPE_ALLOWED', 'onlyOne'],
]);

/** Why a reward can't be used, in the words of the reward that is asked about. */
export const getDisabledReasonCopy = (
  copy: RewardsCopy,
  reason?: string,
  kind: 'zelkCash' | 'zelkPoints' = 'zelkCash',
): string => copy[REASON_KEYS[kind][REASONS.get(reason) ?? 'unavailable']];

/** Spreads a number of points over the lines that take points, in their order. */
export function buildAmountPointsAllocation(
  lines: readonly CheckoutLineItem[],
  pointsAmount: number,
): PointsAllocation {
  let left = pointsAmount;
  const lineItemPointsAllocations = lines.flatMap(({ skuId, pointsValue = 0 }) => {
    const pointsApplied = Math.min(left, pointsValue);
    left -= pointsApplied;
    return pointsApplied > 0 ? [{ lineItemSkuId: skuId, pointsApplied }] : [];
  });
  return { pointsAmount: pointsAmount - left, lineItemPointsAllocations };
}

/** The values that another number of points changes. Without their worth it is worked out from the items' prices. */
export const withPointsApplied = (
  { allocations = [] }: BoundValues,
  pointsAmount: number,
  valueCents?: number,
): BoundValues => ({
  pointsAllocation: pointsAmount,
  allocations: [
    ...allocations.map((allocation) => ({
      ...allocation,
      discounts: allocation.discounts?.filter(({ type }) => type !== 'POINTS'),
    })),
    ...(valueCents ? [{ discounts: [{ type: 'POINTS', amountCents: valueCents }] }] : []),
  ],
});
