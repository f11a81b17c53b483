import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import type { RouteParamMap } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions, StackActions } from '@react-navigation/native';

export const SUBMITTED = 'Your payment was submitted';

/** Ends a flow on the Rent tab. */
export function useReturnToRent() {
  const { navigation } = useZelkNavigation();
  return () => navigation.dispatch(StackActions.popTo('HomeTabs', { screen: 'RentHome' }));
}

/** Opens a confirmation directly over the tabs, so that Back can't return to a form that was already submitted. */
export function useShowConfirmation() {
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  return <Name extends keyof RouteParamMap>(name: Name, params: RouteParamMap[Name], notice?: string) =>
    showReceipt(notice, () => {
      const tabs = navigation.getState()?.routes.find((route) => route.name === 'HomeTabs') ?? { name: 'HomeTabs' };
      navigation.dispatch(CommonActions.reset({ index: 1, routes: [tabs, { name, params }] as { name: string }[] }));
    });
}
