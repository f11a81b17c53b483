import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';

const FLOW_ROUTES = ['AmenitiesList', 'AmenityDetail', 'AmenityCheckout'];

/** Returns to the screen that the flow was opened from. */
export function useDismissAmenityFlow() {
  const { navigation } = useZelkNavigation();
  return () => {
    const names = navigation.getState().routes.map(({ name }) => name);
    let count = 0;
    while (FLOW_ROUTES.includes(names.pop() ?? '')) count++;
    navigation.pop(Math.max(1, count));
  };
}
