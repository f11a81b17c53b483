import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions, StackActions } from '@react-navigation/native';

const params = { cardType: 'hsa-fsa' };
const wallet = CommonActions.reset({
  index: 0,
  routes: [{ name: 'HomeTabs', state: { index: 0, routes: [{ name: 'WalletHome', params }] } }],
});

/** Shows the wallet's HSA/FSA slide. */
export function useGoToHsaFsaWallet() {
  const { navigation, navigateTo, canGoBack } = useZelkNavigation();
  return () => {
    if (canGoBack()) navigateTo('WalletHome', params);
    else navigation.dispatch(wallet);
  };
}

/** Ends linking that took so many screens: back to the claim or the order that needed it, else to the wallet. */
export function useLeaveLinking(screenCount: number) {
  const { navigation } = useZelkNavigation();
  const goToWallet = useGoToHsaFsaWallet();
  const showReceipt = useReceipt();
  return () =>
    showReceipt(undefined, () => {
      const { routes, index } = navigation.getState();
      const opener = routes[index - screenCount]?.name;
      if (opener && opener !== 'HomeTabs') navigation.dispatch(StackActions.pop(screenCount));
      else goToWallet();
    });
}
