import type { RouteEntry } from '@core/services/navigation/route-entry';
import { creditsScreens } from './features/credits/routes';
import { rentCreditScreens } from './features/rent-credit/routes';
import { rewardsScreens } from './features/rewards/routes';
import { allTiersScreens, statusTrackingScreens } from './features/status/routes';

export const loyaltyNonAuthScreens: RouteEntry[] = [
  // TODO(shop-with-points): add `shopWithPointsScreens`, then `shoppingScreens`.
  ...statusTrackingScreens,
];

export const loyaltyAuthScreens: RouteEntry[] = [
  // TODO(rewards-activity): add `earnScreens`.
  // TODO(gift-cards): add `giftCardScreens`.
  ...rentCreditScreens,
  // TODO(storefront): add `storefrontScreens`.
];

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...loyaltyAuthScreens, ...rewardsScreens, ...creditsScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...loyaltyNonAuthScreens, ...allTiersScreens];
