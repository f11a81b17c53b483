import { useAuth } from '@core/features/auth/selectors';
import { availablePointsSelector, currentTierNameSelector } from '@core/features/loyalty/selectors';
import { getTierWord } from '@core/features/loyalty/tiers';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { formatPoints } from '@core/services/format/amounts';
import { formatCents } from '@core/services/format/money';
import type { IconToken } from '@kit/icons/icon-token';
import { useSelector } from 'react-redux';

export enum RewardsTabRouteKey {
  Points = 'Points',
  Credits = 'Credits',
  /** "Status" is taken by the status screen. */
  Status = 'StatusBenefits',
}

interface TabDescriptor {
  routeName: RewardsTabRouteKey;
  label: string;
  accessibilityLabel: string;
  icon: IconToken;
}

export interface TabBarItem extends TabDescriptor {
  value: string;
}

export const TAB_CONFIG: readonly TabDescriptor[] = [
  { routeName: RewardsTabRouteKey.Points, label: 'Points', accessibilityLabel: 'Points tab', icon: 'zelk-points-fill' },
  {
    routeName: RewardsTabRouteKey.Credits,
    label: 'Credits',
    accessibilityLabel: 'Credits tab',
    icon: 'dollar-cards-fill',
  },
  {
    routeName: RewardsTabRouteKey.Status,
    label: 'Status',
    accessibilityLabel: 'Status Benefits tab',
    icon: 'logo-fill',
  },
];

/** Stands for a value that couldn't be loaded. */
export const UNKNOWN_VALUE = '–';

/** The three tabs with their live values. Only the Zelk Cash balance counts toward `isLoading`. */
export function useRewardTabBarData(): { tabBarConfig: TabBarItem[]; isLoading: boolean } {
  const points = useSelector(availablePointsSelector) ?? 0;
  const tierName = useSelector(currentTierNameSelector);
  // A guest has no balance to ask for.
  const useCase = useAuth().isAuthenticated ? ZelkCashUseCase.BALANCE : undefined;
  const { balance, isLoading, isError } = useZelkCash({ useCase });
  const values = {
    [RewardsTabRouteKey.Points]: formatPoints(points),
    // A balance that failed to load is 0 as well.
    [RewardsTabRouteKey.Credits]: isError && balance === 0 ? UNKNOWN_VALUE : formatCents(balance),
    [RewardsTabRouteKey.Status]: getTierWord(tierName),
  };
  return { tabBarConfig: TAB_CONFIG.map((tab) => ({ ...tab, value: values[tab.routeName] })), isLoading };
}
