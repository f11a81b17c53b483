import { ROUTE_FRAGMENT } from '@core/services/content/fragments/route';
import { graphql } from '@core/services/content/graphql';
import type { RouteRecord } from '@core/services/content/records';
import { useContentQuery } from '@core/services/content/use-content-query';

export interface EverydayRewardsTile {
  icon: { basename: string; url: string } | null;
  /** An icon token of the design system. */
  iconName: string | null;
  title: string | null;
  cmsTitle: string | null;
  link: RouteRecord | null;
}

export const EVERYDAY_REWARDS_TILES_QUERY = graphql<{
  everydayReward?: { tiles?: EverydayRewardsTile[] | null } | null;
}>(`
  query everydayRewardsTilesQuery {
    everydayReward {
      tiles {
        icon { basename url }
        iconName
        title
        cmsTitle
        link { ${ROUTE_FRAGMENT} }
      }
    }
  }
`);

const NO_TILES: EverydayRewardsTile[] = [];

/** `tiles` is empty while loading and after a failure. */
export function useEverydayRewardsTiles() {
  const { data, loading, error, refetch } = useContentQuery(EVERYDAY_REWARDS_TILES_QUERY, { useCache: true });
  return { tiles: (!error && data?.everydayReward?.tiles) || NO_TILES, loading, error, refetch };
}
