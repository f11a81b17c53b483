/*
 * Asks for the tabs of all content groups in one request. The same fragment is pasted under each
 * group, so the lists share the form of TabBlock. A new group needs both a key in ContentGroup and
 * a selection in the query, because the cast doesn't compare them.
 */
import { TAB_BLOCK_FRAGMENT_BASIC } from '../fragments/tab-block';
import { graphql } from '../graphql';
import type { TabBlock } from '../records';

export type ContentGroup = 'zelkForYou' | 'payRent' | 'payMortgage' | 'neighborhood' | 'travel' | 'wallet';

/** The tabs of each content group, in display order. */
export type FrontendNav = Record<ContentGroup, TabBlock[]>;

export const NAVIGATION_TABS_QUERY_BASIC = graphql<{ frontendNav: FrontendNav | null }>(`
  query NavigationTabsQuery {
    frontendNav {
      zelkForYou { ${TAB_BLOCK_FRAGMENT_BASIC} }
      payRent { ${TAB_BLOCK_FRAGMENT_BASIC} }
      payMortgage { ${TAB_BLOCK_FRAGMENT_BASIC} }
      neighborhood { ${TAB_BLOCK_FRAGMENT_BASIC} }
      travel { ${TAB_BLOCK_FRAGMENT_BASIC} }
      wallet { ${TAB_BLOCK_FRAGMENT_BASIC} }
    }
  }
`);
