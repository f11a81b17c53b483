import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { RouteParamMap } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { StackActions } from '@react-navigation/native';

export const SUBMITTED = 'Your payment was submitted';

/** Ends a flow on the Rent tab. Whoever has left the flow meanwhile keeps their screen, and is led there when they return. */
export function useReturnToRent() {
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  return () =>
    showReceipt(undefined, () => navigation.dispatch(StackActions.popTo('HomeTabs', { screen: 'RentHome' })));
}

/** Opens a confirmation directly over the tabs, so that Back can't return to a form that was already submitted. */
export function useShowConfirmation() {
  const showReceipt = useReceipt();
  return <Name extends keyof RouteParamMap>(name: Name, params: RouteParamMap[Name], notice?: string) =>
    showReceipt(notice, () => replaceScreens((open) => open !== 'HomeTabs', { name, params }));
}
