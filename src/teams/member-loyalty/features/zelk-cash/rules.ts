import type { WalletCreditCard } from '@core/features/wallet/types';
import type { ZelkCashEarnItem } from '@core/features/zelk-cash/content';
import type { ZelkCashBenefit } from './types';

/** The nested flag wins when it is present, even if it is false. */
export const isBenefitEligible = ({
  eligibility,
  eligible,
}: Pick<ZelkCashBenefit, 'eligibility' | 'eligible'>): boolean => eligibility?.eligible ?? eligible ?? false;

export const isBenefitRedeemed = ({ status }: ZelkCashBenefit) => status === 'REDEEMED';

export type ZelkCard = Pick<WalletCreditCard, 'cardProduct' | 'issuer' | 'alias'>;

/** The ways to earn that apply to a member with these cards, with the name of their own card filled in. */
export function getEarnItems(items: ZelkCashEarnItem[], zelkCards: readonly ZelkCard[]) {
  const ownCard = zelkCards.find(({ issuer }) => issuer === 'cardless');
  // A function, so that a "$" in the alias isn't read as a pattern.
  const withAlias = (text: string) => text.replace('{cardAlias}', () => ownCard?.alias ?? '');
  const applies = ({ cardProduct, cardholdersOnly }: ZelkCashEarnItem) =>
    cardProduct
      ? zelkCards.some((card) => card.cardProduct === cardProduct)
      : !cardholdersOnly || ownCard !== undefined;
  return items
    .filter(applies)
    .map(({ name, description, icon }) => ({ name: withAlias(name), description: withAlias(description), icon }));
}

const MILESTONE_SPACING = 25_000;
const barMaxPoints = 100_000;
const milestoneTicks = [2, 3, 4].map((count) => count * MILESTONE_SPACING);

/** Where a member with this many status points stands. `pointsToNext` is undefined after the last milestone. */
export function getMilestoneProgress(tierPoints: number) {
  const next = milestoneTicks.find((points) => points > tierPoints);
  return {
    progress: Math.min(1, Math.max(0, tierPoints / barMaxPoints)),
    pointsToNext: next === undefined ? undefined : next - tierPoints,
    ticks: milestoneTicks.map((points) => ({
      points,
      position: points / barMaxPoints,
      isPassed: tierPoints >= points,
    })),
  };
}
