import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';

const FLOW_ROUTES = ['AmenitiesList', 'AmenityDetail', 'AmenityCheckout'];

/** Returns to the screen that the flow was opened from. */
export function useDismissAmenityFlow() {
  const { navigation, goBack, canGoBack } = useZelkNavigation();
  return () => {
    const names = navigation.getState().routes.map(({ name }) => name);
    let count = 0;
    while (FLOW_ROUTES.includes(names.pop() ?? '')) count++;
    for (let step = 0; step < Math.max(1, count); step++) if (canGoBack()) goBack();
  };
}
