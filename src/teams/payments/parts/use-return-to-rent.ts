import type { RouteParamMap } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions, StackActions, useRoute } from '@react-navigation/native';

/** Ends a flow on the Rent tab. */
export function useReturnToRent() {
  const { navigation } = useZelkNavigation();
  return () => navigation.dispatch(StackActions.popTo('HomeTabs', { screen: 'RentHome' }));
}

/**
 * Opens a confirmation directly over the tabs, so that Back can't return to a form that was already submitted. Whoever
 * has left the form meanwhile may be filling in another one, and stays there.
 */
export function useShowConfirmation() {
  const { navigation } = useZelkNavigation();
  const { key } = useRoute();
  return <Name extends keyof RouteParamMap>(name: Name, params: RouteParamMap[Name]) => {
    const routes = navigation.getState()?.routes ?? [];
    if (!routes.some((route) => route.key === key)) return;
    const tabs = routes.find((route) => route.name === 'HomeTabs') ?? { name: 'HomeTabs' };
    navigation.dispatch(CommonActions.reset({ index: 1, routes: [tabs, { name, params }] as { name: string }[] }));
  };
}
