import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { type ActiveTabs, setActiveTabs } from '@core/features/navigation-tabs/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { shouldDisplayTab } from '@core/services/content/navigation-tabs';
import { NAVIGATION_TABS_QUERY_BASIC } from '@core/services/content/queries/navigation-tabs';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

const EMPLOYEE_GROUP = 'Employees';

/** Keeps the records of the tabs that this member sees where the pages of the home tabs look for them. */
export function NavigationContent() {
  const dispatch = useAppDispatch();
  const { isCardHolder, claims } = useSelector(idTokenInfoSelector);
  const isEmployee = Array.isArray(claims.groups) && claims.groups.includes(EMPLOYEE_GROUP);
  const { data } = useContentQuery(NAVIGATION_TABS_QUERY_BASIC);
  const navigation = data?.frontendNav;

  useEffect(() => {
    if (!navigation) return;
    const viewer = { isCardholder: isCardHolder, isEmployee };
    const seen = Object.entries(navigation).map(([group, tabs]) => [
      group,
      tabs.filter((tab) => shouldDisplayTab(tab, viewer, Date.now())),
    ]);
    dispatch(setActiveTabs(Object.fromEntries(seen) as ActiveTabs));
  }, [dispatch, navigation, isCardHolder, isEmployee]);

  return null;
}
