import { storefrontScreens } from '@app/teams/local-merchants/features/storefront/routes';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { creditsScreens } from './features/credits/routes';
import { giftCardScreens } from './features/gift-cards/routes';
import { referralScreens } from './features/referrals/routes';
import { rentCreditScreens } from './features/rent-credit/routes';
import { rewardsScreens } from './features/rewards/routes';
import { earnScreens } from './features/rewards-activity/routes';
import { shoppingScreens, shopWithPointsScreens } from './features/shop-with-points/routes';
import { shoppingPortalScreens } from './features/shopping-portal/routes';
import { allTiersScreens, statusTrackingScreens } from './features/status/routes';

export const loyaltyNonAuthScreens: RouteEntry[] = [
  ...shopWithPointsScreens,
  ...shoppingScreens,
  ...statusTrackingScreens,
];

export const loyaltyAuthScreens: RouteEntry[] = [
  ...earnScreens,
  ...giftCardScreens,
  ...rentCreditScreens,
  ...shoppingPortalScreens,
  ...storefrontScreens,
];

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...loyaltyAuthScreens, ...creditsScreens, ...referralScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...loyaltyNonAuthScreens, ...rewardsScreens, ...allTiersScreens];
