import { type ScreenNavigation, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';

/** Whoever has only gone back a step of a `createFlowStack` is still in the same checkout. */
function isInCheckout(navigation: ScreenNavigation) {
  const flow = navigation.getState()?.type === 'stack' ? navigation.getParent() : undefined;
  return (flow ?? navigation).isFocused();
}

/**
 * The way out of a checkout whose submission went through. `open` shows the receipt in the checkout's place, so that Back
 * can't return to it; leave it out if the screen itself turns into the receipt. Whoever has left meanwhile keeps their
 * screen, which may hold another form, and gets the notice, unless the caller shows one in any case.
 */
export function useReceipt() {
  const { navigation } = useZelkNavigation();
  return (notice: string | undefined, open?: () => void) => {
    if (isInCheckout(navigation)) open?.();
    else if (notice) showToast({ title: notice, type: 'positive' });
  };
}

/**
 * `useReceipt` of a checkout that is never used again. A member who went elsewhere meanwhile finds the receipt when they
 * return, not the form of what they have paid for.
 */
export function useWaitingReceipt() {
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  return (notice: string | undefined, open: () => void) => {
    if (!navigation.isFocused()) {
      const stopWaiting = navigation.addListener('focus', () => {
        stopWaiting();
        open();
      });
    }
    showReceipt(notice, open);
  };
}

/**
 * Tells whoever has left the checkout that their order was refused, and which. Returns false for a member who is still
 * there: the checkout shows the reason in itself.
 */
export function useRefusalNotice() {
  const { navigation } = useZelkNavigation();
  return (title: string, reason?: string): boolean => {
    const hasLeft = !isInCheckout(navigation);
    if (hasLeft) showErrorBanner(title, reason);
    return hasLeft;
  };
}
