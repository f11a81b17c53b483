import { selectUnitUuid } from '@core/features/residence/selectors';
import { getStore } from '@core/features/store/current-store';
import { followForm } from '@core/features/store/follow-form';
import { selectUserId } from '@core/features/user/selectors';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import {
  type ScreenNavigation,
  useNavigationGoBack,
  useZelkNavigation,
} from '@core/services/navigation/use-zelk-navigation';
import { hasSameContent } from '@core/services/submission/content';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { NavigationRouteContext, type Route } from '@react-navigation/native';
import { useContext, useRef } from 'react';
import { useSelector } from 'react-redux';

/** The checkout's screen. Whoever has only gone back a step of a `createFlowStack` is still in the same checkout. */
function checkoutOf(navigation: ScreenNavigation): Pick<ScreenNavigation, 'isFocused' | 'addListener'> {
  const flow = navigation.getState()?.type === 'stack' ? navigation.getParent<ScreenNavigation>() : undefined;
  return flow ?? navigation;
}

/**
 * Whether the screen that is shown is another one for the same thing. What one without parameters is for, only its form
 * knows: the next payment may be for another loan.
 */
function isOpenAnew({ key, name, params }: Route<string>): boolean {
  const shown = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  return params !== undefined && shown?.name === name && shown.key !== key && hasSameContent(shown.params, params);
}

/**
 * The way out of a checkout whose submission went through. `open` shows the receipt in the checkout's place, so that Back
 * can't return to it. Whoever has left meanwhile keeps their screen, which may hold another form, and gets the notice. They
 * find the receipt when they return, not the form of what they have paid for, also if they have opened the checkout anew by
 * then. Leave `open` out if the screen itself turns into the receipt, or is a form for the next thing.
 */
export function useReceipt() {
  const { navigation } = useZelkNavigation();
  const route = useContext(NavigationRouteContext);
  const stopWaiting = useRef<() => void>(undefined);
  return (notice: string | undefined, open?: () => void) => {
    stopWaiting.current?.();
    const checkout = checkoutOf(navigation);
    if (checkout.isFocused()) return open?.();
    if (notice) showToast({ title: notice, type: 'positive' });
    if (!open) return;
    if (route && isOpenAnew(route)) open();
    // The next member must not see it.
    const forMember = followForm(selectUserId);
    stopWaiting.current = checkout.addListener('focus', () => {
      stopWaiting.current?.();
      forMember(open);
    });
  };
}

/**
 * `goBack` for what comes after an `await`. Whoever has gone elsewhere meanwhile keeps their screen, and doesn't find this
 * page when they return: it would still offer what is done.
 */
export function useLateGoBack() {
  const showReceipt = useReceipt();
  const goBack = useNavigationGoBack();
  return () => showReceipt(undefined, goBack);
}

/** `useReceipt` for a form that each home has of its own. Whoever has chosen another home keeps that one's, and gets the notice. */
export function useHomeReceipt() {
  const showReceipt = useReceipt();
  const unitUuid = useSelector(selectUnitUuid);
  return (notice: string, open: () => void) => {
    const isAtHome = () => selectUnitUuid(getStore().getState()) === unitUuid;
    if (!isAtHome()) return showToast({ title: notice, type: 'positive' });
    showReceipt(notice, () => {
      if (isAtHome()) open();
    });
  };
}

/**
 * Tells whoever has left the checkout that their order was refused, and which. Returns false for a member who is still
 * there: the checkout shows the reason in itself.
 */
export function useRefusalNotice() {
  const { navigation } = useZelkNavigation();
  return (title: string, reason?: string): boolean => {
    const hasLeft = !checkoutOf(navigation).isFocused();
    if (hasLeft) showErrorBanner(title, reason);
    return hasLeft;
  };
}
