import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/show-toast';

/** Where a credit is spent, by the screen key of its configuration. */
export const creditRoutingMap = new Map<string, PlainRouteName>([
  ['FitnessScreen', 'CatalogHome'],
  ['FitnessCategory', 'NeighborhoodHome'],
  ['DiningScreen', 'NeighborhoodHome'],
  ['DiningCategory', 'NeighborhoodHome'],
  ['TravelBladeScreen', 'TravelHome'],
  ['TravelHotelsScreen', 'TravelHome'],
  ['TravelDvraScreen', 'TravelHome'],
  ['TravelHome', 'TravelHome'],
  ['RentScreen', 'RentCredit'],
  ['RentHome', 'RentCredit'],
  ['CollectionScreen', 'Swag'],
  ['CollectionHome', 'Swag'],
  ['GiftCardHome', 'GiftCardHome'],
  ['RewardsScreen', 'RecentActivity'],
  ['StorefrontScreen', 'StorefrontHome'],
  ['StorefrontHome', 'StorefrontHome'],
]);

const TRAVEL_TABS = new Map([
  ['TravelBladeScreen', 'blade'],
  ['TravelHotelsScreen', 'hotels'],
  ['TravelDvraScreen', 'trip-planner'],
]);

export const getRouteForCreditConfigMobile = (screenKey: string) => creditRoutingMap.get(screenKey);

export function getTravelHomeParamsForCreditConfigMobile(screenKey: string) {
  const tab = TRAVEL_TABS.get(screenKey);
  return tab ? { deepLinkTabId: TabIds.BOOK_TRAVEL, tab } : undefined;
}

export function getNeighborhoodHomeParamsForCreditConfigMobile(screenKey: string) {
  if (screenKey === 'FitnessCategory') return { category: 'fitness', screen: TabNames.FITNESS };
  if (screenKey === 'DiningCategory' || screenKey === 'DiningScreen')
    return { category: 'dining', screen: TabNames.DINING };
  return undefined;
}

const showFailure = (title: string) => showToast({ title, type: 'negative', animationType: 'TOP' });

export function useCreditRouting() {
  const { navigateTo } = useZelkNavigation();

  function open(screenKey: string) {
    const route = getRouteForCreditConfigMobile(screenKey);
    if (!route) showFailure('Route not found');
    else if (route === 'NeighborhoodHome')
      navigateTo(route, getNeighborhoodHomeParamsForCreditConfigMobile(screenKey) ?? {});
    else if (route === 'TravelHome')
      navigateTo(route, getTravelHomeParamsForCreditConfigMobile(screenKey) ?? { screen: TabNames.BOOK_TRAVEL });
    else navigateTo(route);
  }

  function handleCreditPress(screenKey: string) {
    try {
      open(screenKey);
    } catch {
      showFailure('Something went wrong.');
    }
  }

  return { handleCreditPress };
}
