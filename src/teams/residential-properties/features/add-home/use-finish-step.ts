import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/show-toast';
import { CommonActions } from '@react-navigation/native';

/**
 * For a home that was just added: opens a screen directly over the tabs, so Back can't return to a step that is already
 * saved. Members who left the step meanwhile stay where they are, and are told.
 */
export function useFinishStep() {
  const { navigation } = useZelkNavigation();
  return (name: 'AddressAdded' | 'ConfirmPM') => {
    if (!navigation.isFocused()) return showToast({ title: 'Home added', type: 'positive' });
    const tabs = navigation.getState().routes.find((route) => route.name === 'HomeTabs') ?? { name: 'HomeTabs' };
    navigation.dispatch(CommonActions.reset({ index: 1, routes: [tabs as { name: string }, { name }] }));
  };
}
