import type { TabId } from '@core/features/navigation-tabs/tab-ids';
import type { ReactNode } from 'react';
import { HomeList } from './HomeList';
import { useCurrentPage } from './use-current-page';

interface Props {
  tabId: TabId;
  children: ReactNode;
}

/** A page inside a home tab: it reports itself each time it is shown, and the bar follows its scrolling. */
export function HomeTabsScrollView({ tabId, children }: Props) {
  useCurrentPage(tabId);
  return <HomeList>{children}</HomeList>;
}
