import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions } from '@react-navigation/native';

/**
 * For a home that was just added: opens a screen directly over the tabs, so Back can't return to a step that is already
 * saved. Members who left the step meanwhile are told, and go on from there when they return to it.
 */
export function useFinishStep() {
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  return (name: 'AddressAdded' | 'ConfirmPM') =>
    showReceipt('Home added', () => {
      const tabs = navigation.getState().routes.find((route) => route.name === 'HomeTabs') ?? { name: 'HomeTabs' };
      navigation.dispatch(CommonActions.reset({ index: 1, routes: [tabs as { name: string }, { name }] }));
    });
}
