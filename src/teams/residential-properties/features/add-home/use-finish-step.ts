import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions } from '@react-navigation/native';

/** Opens a screen directly over the tabs, so Back can't return to a step that is already saved. */
export function useFinishStep() {
  const { navigation } = useZelkNavigation();
  return (name: 'AddressAdded' | 'ConfirmPM') => {
    if (!navigation.isFocused()) return;
    const tabs = navigation.getState().routes.find((route) => route.name === 'HomeTabs') ?? { name: 'HomeTabs' };
    navigation.dispatch(CommonActions.reset({ index: 1, routes: [tabs as { name: string }, { name }] }));
  };
}
