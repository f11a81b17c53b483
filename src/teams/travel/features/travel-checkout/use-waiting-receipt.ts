import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';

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
