import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/show-toast';

/**
 * The way out of a checkout whose submission went through. `open` shows the receipt in the checkout's place, so that Back
 * can't return to it. Whoever has left meanwhile keeps their screen, which may hold another form, and gets the
 * notice, unless the caller shows one in any case.
 */
export function useReceipt() {
  const { navigation } = useZelkNavigation();
  return (notice: string | undefined, open: () => void) => {
    if (navigation.isFocused()) open();
    else if (notice) showToast({ title: notice, type: 'positive' });
  };
}
