import { setIsNavigationTabPressed } from '@core/features/navigation-tabs/state';
import { useAppDispatch } from '@core/features/store/hooks';

export function useHomeTabs() {
  const dispatch = useAppDispatch();
  return { onPressNavigationTab: () => dispatch(setIsNavigationTabPressed(true)) };
}
