import { isModal, presented } from '@app/navigation/screen-options';
import { secureTokenStore } from '@app/teams/platform/features/session/secure-token-store';
import { getCurrentMemberId } from '@core/features/auth/current-member';
import { focusedRoute } from '@core/services/navigation/linking-screens';
import { navigateUnchecked, navigationRef } from '@core/services/navigation/navigation-ref';
import { registeredRoutes } from '@core/services/navigation/registered-routes';
import { isHomeTab } from '@core/services/navigation/route-names';
import { wait } from '@core/services/utilities/wait';
import { CommonActions } from '@react-navigation/native';

/** Where the member wanted to go when they were asked to sign in. */
export interface SuccessParams {
  screenName: string;
  params?: object;
  /** Of a screen that is open already and stays as it is. */
  key?: string;
  /** Who had the screen open when their session ended. It says nothing to anybody else who signs in. */
  memberId?: string;
}

const HOME: SuccessParams = { screenName: 'HomeTabs' };

const STORING_MS = 1000;

/**
 * Nothing of the way in stays behind: the target is the only screen, or a modal over the home tabs, which keep what they had
 * loaded. Whoever sees it is still signed in after a restart, so the session is stored first.
 */
export async function openSuccessTarget(target = HOME): Promise<void> {
  const isOfOther = target.memberId !== undefined && target.memberId !== getCurrentMemberId();
  const { screenName, params, key } = isOfOther ? HOME : target;
  await Promise.race([secureTokenStore.flushPendingWrites(), wait(STORING_MS)]);
  if (!navigationRef.isReady()) return;
  const isTab = screenName === 'HomeTabs' || isHomeTab(screenName);
  const open = navigationRef.getRootState()?.routes ?? [];
  const tabs = open.find(({ name }) => name === 'HomeTabs');
  const isOverTabs = isModal(presented(registeredRoutes.get(screenName)?.options, params).presentation);
  const routes: { name: string; params?: object }[] = isTab || isOverTabs ? [tabs ?? { name: 'HomeTabs' }] : [];
  if (!isTab) routes.push(open.find((route) => route.key === key) ?? { name: screenName, params });
  navigationRef.dispatch(CommonActions.reset({ index: routes.length - 1, routes }));
  // To go to the tab that shows already would close what is open in it, such as a merchant.
  const isShown = screenName === 'HomeTabs' || screenName === focusedRoute(tabs?.state)?.name;
  if (isTab && (!isShown || params)) navigateUnchecked(screenName, params);
}
