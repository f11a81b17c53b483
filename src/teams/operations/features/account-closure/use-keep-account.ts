import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';

/** Leaves all steps at once, for the screen on which the member began: no way back leads into them again. */
export function useKeepAccount() {
  const { navigation } = useZelkNavigation();
  return () => {
    const { routes } = navigation.getState();
    navigation.pop(routes.length - routes.findIndex(({ name }) => name === 'CloseAccount'));
  };
}
