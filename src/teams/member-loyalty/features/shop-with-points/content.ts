import { ICON_LIST_ITEM_BLOCK_FRAGMENT } from '@core/services/content/fragments/icon-list-item-block';
import type { TierBenefitTableRecord } from '@core/services/content/fragments/tier-benefit-table';
import { TIER_BENEFIT_TABLE_FRAGMENT } from '@core/services/content/fragments/tier-benefit-table';
import { graphql } from '@core/services/content/graphql';

type Optional<Fields> = { [Name in keyof Fields]?: Fields[Name] | null };

export interface Instruction {
  id: string;
  text: string;
  icon?: { url: string } | null;
}

interface Section {
  id: string;
  title: string;
  tag?: string | null;
  icon?: { name: string } | null;
}

export const SHOP_WITH_POINTS_QUERY = graphql<{ shopWithPointsPage?: { sections: Section[] } | null }>(`
  query ShopWithPointsQuery { shopWithPointsPage { id sections { id title tag icon { name } } } }
`);

type FisRecord = Optional<{
  title: string;
  description: string;
  fisTermsAndConditionsLabel: string;
  fisTermsAndConditionsLink: string;
  merchants: { id: string; title: string; comingSoon?: boolean; image?: { url: string } | null }[];
  fisIconListLinked: Instruction[];
}>;

export const FIS_SHOPPING_QUERY = graphql<{ fisShoppingScreen?: FisRecord | null }>(`
  query MyQuery {
    fisShoppingScreen {
      fisTermsAndConditionsLabel
      fisTermsAndConditionsLink
      title
      id
      description
      merchants { id title comingSoon image { url } }
      fisIconListLinked { ${ICON_LIST_ITEM_BLOCK_FRAGMENT} }
    }
  }
`);

type AmazonRecord = Optional<{
  title: string;
  description: string;
  tierTable: TierBenefitTableRecord;
  amazonCtaLinkLinked: string;
  amazonCtaLinkUnlinked: string;
  amazonCtaTextLinked: string;
  amazonCtaTextUnlinked: string;
  amazonValueBelowText: string;
  amazonValueAboveText: string;
  amazonIconListLinked: Instruction[];
  amazonIconListUnlinked: Instruction[];
  amazonTermsAndConditionsLink: string;
  amazonTermsConditionsLabel: string;
}>;

export const AMAZON_SHOPPING_BASE_FIELDS = `
  amazonCtaLinkLinked
  amazonCtaLinkUnlinked
  amazonCtaTextLinked
  amazonCtaTextUnlinked
  amazonValueBelowText
  amazonValueAboveText
  amazonIconListLinked { ${ICON_LIST_ITEM_BLOCK_FRAGMENT} }
  amazonIconListUnlinked { ${ICON_LIST_ITEM_BLOCK_FRAGMENT} }
`;

export const AMAZON_SHOPPING_QUERY = graphql<{ amazonShopping?: AmazonRecord | null }>(`
  query MyQuery {
    amazonShopping {
      title
      description
      tierTable { ${TIER_BENEFIT_TABLE_FRAGMENT} }
      ${AMAZON_SHOPPING_BASE_FIELDS}
      amazonTermsAndConditionsLink
      amazonTermsConditionsLabel
    }
  }
`);
