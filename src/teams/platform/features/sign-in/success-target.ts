import { navigationRef, type RouteParams, zelkNavigate } from '@core/services/navigation/navigation-ref';
import { CommonActions } from '@react-navigation/native';

/** Where the member wanted to go when they were asked to sign in. */
export interface SuccessParams {
  screenName: string;
  params?: RouteParams;
}

/** Screens within the home tabs; the root knows only the tabs as a whole. */
const HOME = ['HomeTabs', 'CatalogHome', 'NeighborhoodHome', 'TravelHome', 'RentHome', 'WalletHome'];

/** Nothing of the way in stays behind: the target is the only screen, and the home tabs keep what they had loaded. */
export function openSuccessTarget({ screenName, params }: SuccessParams = { screenName: 'HomeTabs' }): void {
  if (!navigationRef.isReady()) return;
  if (!HOME.includes(screenName)) {
    navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [{ name: screenName, params }] }));
    return;
  }
  const home = navigationRef.getRootState()?.routes.find(({ name }) => name === 'HomeTabs') ?? { name: 'HomeTabs' };
  navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [home as { name: string }] }));
  if (screenName !== 'HomeTabs' || params) zelkNavigate(navigationRef, screenName, params);
}
