import type { WalletCreditCard } from '@core/features/wallet/types';
import type { Exchange } from '../../kit/types.ts';
import { hasDiningRewards } from '../restaurants/enrollment.ts';
import { findMerchant, type Merchant } from '../town/merchants.ts';
import type { Category } from './types.ts';

const ZELK_CARD_POINTS_PER_DOLLAR: Partial<Record<Category, number>> = { DINING: 3, TRAVEL: 2 };

const promisedBy = (merchant?: Pick<Merchant, 'benefits'>) =>
  merchant?.benefits.map((benefit) => (benefit.type === 'points' ? benefit.multiplier : 0)) ?? [];

/**
 * The usual points for a purchase by card. Other issuers' cards earn 1 a dollar, unless the merchant offers more with any
 * linked card. Rent has its own rules.
 */
export function cardPointsFor(
  card: Pick<WalletCreditCard, 'isZelkCard'>,
  category: Category,
  cents: number,
  merchant?: Pick<Merchant, 'benefits'>,
): number {
  const ofCard = card.isZelkCard ? (ZELK_CARD_POINTS_PER_DOLLAR[category] ?? 1) : 1;
  return Math.floor((cents * Math.max(ofCard, ...promisedBy(merchant))) / 100);
}

/** The points for what a member's card pays at a merchant. Restaurants add theirs only for members with dining rewards. */
export function merchantPointsFor(
  { world, memberId }: Pick<Exchange, 'world' | 'memberId'>,
  card: Pick<WalletCreditCard, 'isZelkCard'>,
  { category, merchantId = '', cents }: { category: Category; merchantId?: string; cents: number },
): number {
  const merchant = findMerchant(merchantId);
  const isAdding = merchant?.category !== 'DINING' || hasDiningRewards(world, memberId);
  return cardPointsFor(card, category, cents, isAdding ? merchant : undefined);
}
