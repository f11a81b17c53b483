import { ROUTE_FRAGMENT } from '@core/services/content/fragments/route';
import { graphql } from '@core/services/content/graphql';
import type { RouteRecord } from '@core/services/content/records';

export interface OnboardingReward {
  title: string;
  route?: RouteRecord | null;
  icon?: { url: string } | null;
  image?: { url: string } | null;
}

const REWARD_FRAGMENT = `
  ... on OnboardingRewardRecord {
    title
    route { ${ROUTE_FRAGMENT} }
    icon { url }
    image { url }
  }
`;

export const GETTING_STARTED_QUERY = graphql<{ gettingStarted?: { rewards: OnboardingReward[] } | null }>(`
  query GettingStarted {
    gettingStarted {
      rewards { ${REWARD_FRAGMENT} }
    }
  }
`);
