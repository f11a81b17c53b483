import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions } from '@react-navigation/native';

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
