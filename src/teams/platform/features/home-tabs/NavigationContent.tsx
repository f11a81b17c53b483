import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { type ActiveTabs, selectActiveTabs, setActiveTabs } from '@core/features/navigation-tabs/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { shouldDisplayTab } from '@core/services/content/navigation-tabs';
import { NAVIGATION_TABS_QUERY_BASIC } from '@core/services/content/queries/navigation-tabs';
import { useContentQuery } from '@core/services/content/use-content-query';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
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
  // A tab comes and goes at its time, also while the app is open.
  const now = useTimestamp({ every: MINUTE_MS });
  const viewer = { isCardholder: isCardHolder, isEmployee };
  const seen = Object.entries(navigation ?? {}).map(([group, tabs]) => [
    group,
    // A block that is empty, or without its tab, would take down every page that looks for one.
    tabs?.filter((block) => block?.tab && shouldDisplayTab(block, viewer, now)) ?? [],
  ]);
  // By content, so that a minute without a change redraws nothing.
  const content = navigation && JSON.stringify(Object.fromEntries(seen));

  // Compared with what is stored: signing out empties it, and the next member's tabs may be the same.
  const isStored = JSON.stringify(useSelector(selectActiveTabs)) === content;

  useEffect(() => {
    if (content && !isStored) dispatch(setActiveTabs(JSON.parse(content) as ActiveTabs));
  }, [dispatch, content, isStored]);

  return null;
}
