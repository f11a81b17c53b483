import { setCurrentNavTab } from '@core/features/navigation-tabs/state';
import type { TabId } from '@core/features/navigation-tabs/tab-ids';
import { useAppDispatch } from '@core/features/store/hooks';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';

/** A page inside a home tab reports itself each time it is shown; the switch in the tab's head follows. */
export function useCurrentPage(tabId: TabId) {
  const dispatch = useAppDispatch();
  // A focus effect runs again whenever its function is another one.
  const report = useCallback(() => {
    dispatch(setCurrentNavTab(tabId));
  }, [dispatch, tabId]);
  useFocusEffect(report);
}
