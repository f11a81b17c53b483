import type { NeighborhoodCategoryEntry } from '@core/features/categories/types';
import { setActiveCategoryToken, setSelectedMerchantType } from '@core/features/map/state';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import type { AppDispatch } from '@core/features/store/create-store';
import type { Navigate } from '@core/services/navigation/route-params';
import { type LinkedFilters, pickLinkedFilters } from './linked-filters';

/** Categories that are a screen of another feature, not a page of sections. */
const OWN_SCREENS = {
  'SHOPPING.STOREFRONT.CATEGORY': 'StorefrontHome',
  'SHOPPING.SWAG.CATEGORY': 'Swag',
  'TRAVEL.CATEGORY': 'TravelHome',
  'SHOPPING.RAKUTEN.CATEGORY': 'RakutenLandingScreen',
  'SHOPPING.AMAZON.CATEGORY': 'AmazonShopping',
  'SHOPPING.GIFT_CARDS.CATEGORY': 'GiftCardHome',
  'STUDENT_LOANS.CATEGORY': 'StudentLoans',
  'RENT_CREDIT.CATEGORY': 'RentCredit',
} as const;

const ownScreenOf = ({ categoryToken }: NeighborhoodCategoryEntry): string | undefined =>
  OWN_SCREENS[categoryToken as keyof typeof OWN_SCREENS];

interface Context {
  dispatch: AppDispatch;
  navigateTo: Navigate;
  navigation: { setParams(params: object): void };
  appMarketplaceRedesign: boolean;
}

/** With the marketplace redesign a category is a screen; without it, a sheet that the route's parameters open. */
export function openNeighborhoodCategory(
  entry: NeighborhoodCategoryEntry,
  { dispatch, navigateTo, navigation, appMarketplaceRedesign }: Context,
  params: LinkedFilters = {},
) {
  const ownScreen = ownScreenOf(entry);
  // The tab may have been left on its other page.
  if (ownScreen === 'TravelHome') return navigateTo(ownScreen, { screen: TabNames.BOOK_TRAVEL });
  if (ownScreen) return (navigateTo as (name: string) => void)(ownScreen);

  const { categoryToken, merchantCategory } = entry;
  dispatch(setActiveCategoryToken(categoryToken));
  dispatch(setSelectedMerchantType(merchantCategory));
  if (!appMarketplaceRedesign) return navigation.setParams({ categoryToken, ...params });
  if (Object.keys(params).length > 0) navigation.setParams(params);
  navigateTo('NeighborhoodCategory', { categoryToken, ...pickLinkedFilters(params) });
}
