import { BalanceTransferPlan } from '@core/features/zelk-card/vocabulary';
import { formatCalendarDate } from '@core/services/time/calendar-date';

export interface TileOffer {
  plan?: string;
  expiresAt?: string;
}

export const hasEligibleBalanceTransferOffer = (summary?: { eligible?: boolean; offers?: TileOffer[] }) =>
  summary?.eligible === true && (summary.offers?.length ?? 0) > 0;

export function getBalanceTransferTileCopy(offers: readonly TileOffer[]) {
  const plan = offers[0]?.plan;
  if (!plan || plan === BalanceTransferPlan.PLAN_STANDARD || plan === BalanceTransferPlan.UNSPECIFIED) {
    return { title: 'Simplify your payments', subtitle: 'Transfer balances to your card' };
  }
  const expiresAt = offers.find((offer) => offer.expiresAt)?.expiresAt;
  return {
    title: 'Transfer a balance',
    subtitle: expiresAt
      ? `Offer expires ${formatCalendarDate(expiresAt, 'MM/DD/YY')}`
      : 'Move balances from other credit cards to your Zelk Card',
  };
}
