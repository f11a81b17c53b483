import { setCurrentNavTab, setIsNavigationTabPressed } from '@core/features/navigation-tabs/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useSetCurrentTabRoute } from './CurrentTabProvider';

interface HomeScreen {
  homeTab: string;
  deeplinkParams?: { deepLinkTabId?: string };
}

/** What each home tab does when it is shown: it becomes the current one, on the page that a link asked for. */
export function useHomeScreenLogic({ homeTab, deeplinkParams }: HomeScreen) {
  const dispatch = useAppDispatch();
  const setCurrentTabRoute = useSetCurrentTabRoute();
  const tabId = deeplinkParams?.deepLinkTabId;
  // A focus effect runs again whenever its function is another one.
  const show = useCallback(() => {
    setCurrentTabRoute(homeTab);
    if (tabId) dispatch(setCurrentNavTab(tabId));
    dispatch(setIsNavigationTabPressed(false));
  }, [dispatch, homeTab, setCurrentTabRoute, tabId]);
  useFocusEffect(show);
}
