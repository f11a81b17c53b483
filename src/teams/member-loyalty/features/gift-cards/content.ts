import type { VelloraModuleRecord } from '@app/shared/loyalty/member-day-types';
import { SHEET_FRAGMENT } from '@core/services/content/fragments/sheet';
import { VELLORA_MODULE_FRAGMENT } from '@core/services/content/fragments/vellora-module';
import { graphql } from '@core/services/content/graphql';
import type { SheetRecord } from '@core/services/content/records';

type Text = string | null;

interface ContentIcon {
  id: string;
  name: Text;
  webName: Text;
}

export interface GiftCardCategory {
  id: string;
  name: string;
  identifier: string;
  icon: ContentIcon | null;
}

export interface GiftCardContentBrand {
  id: string;
  name: string;
  /** The brand's id in the gift card service. */
  identifier: string;
  image: { url: string } | null;
  isEnabled: boolean | null;
  minAmount?: number;
  maxAmount?: number;
  description: Text;
}

export interface GiftCardSectionRecord {
  id: string;
  /** "PROMOTED", "FEATURED" and "BANNER" are special; any other is a regular section. */
  sectionType: Text;
  name: Text;
  brands: GiftCardContentBrand[];
  category: GiftCardCategory | null;
  bannerBadgeIcon: ContentIcon | null;
  bannerBadgeLabel: Text;
  bannerTitle: Text;
}

type HeroTexts = Record<
  | 'heroTitleEyebrowText'
  | 'heroTitleCreditsLine1'
  | 'heroTitleCreditsLine2'
  | 'heroTitlePointsLine1'
  | 'heroTitlePointsLine2'
  | 'heroTitleLeftText',
  Text
>;

export interface GiftCardPageRecord extends HeroTexts {
  categories: GiftCardCategory[];
  sections: GiftCardSectionRecord[];
  velloraModule: VelloraModuleRecord | null;
  velloraWarningStart: Text;
  velloraWarningEnd: Text;
  velloraWarningSheet: SheetRecord | null;
  isBonusHeadingLive: boolean | null;
}

const GIFT_CARD_CATEGORY_FRAGMENT = 'id name icon { id name webName } identifier';

const GIFT_CARD_BRAND_FRAGMENT = `
  id
  name
  identifier
  image {
    url(imgixParams: { fit: max, w: 800 })
    responsiveImage(imgixParams: { fm: jpg, fit: crop, w: 339, h: 226 }) { src width height alt base64 srcSet webpSrcSet }
  }
  isEnabled
  isStaging
  minAmount
  maxAmount
  description
  commissionRate
`;

const GIFT_CARD_SECTION_FRAGMENT = `
  _modelApiKey
  id
  sectionType
  name
  brands { ${GIFT_CARD_BRAND_FRAGMENT} }
  category { ${GIFT_CARD_CATEGORY_FRAGMENT} }
  bannerBadgeIcon { id name webName }
  bannerBadgeLabel
  bannerTitle
`;

/** One root field is read by several documents, each with its own part of the page. */
type Page<Fields> = { giftCardPage: Fields | null };

export const GIFT_CARDS_PAGE_QUERY = graphql<Page<GiftCardPageRecord>>(`
  query GiftCardPage {
    giftCardPage {
      categories { ${GIFT_CARD_CATEGORY_FRAGMENT} }
      sections { ${GIFT_CARD_SECTION_FRAGMENT} }
      heroTitleEyebrowText
      heroTitleCreditsLine1
      heroTitleCreditsLine2
      heroTitlePointsLine1
      heroTitlePointsLine2
      heroTitleLeftText
      velloraModule { ${VELLORA_MODULE_FRAGMENT} }
      velloraWarningStart
      velloraWarningEnd
      velloraWarningSheet { ${SHEET_FRAGMENT} }
      isBonusHeadingLive
    }
  }
`);

export const GIFT_CARDS_CREDIT_CONTENT_QUERY = graphql<Page<{ creditTitle: Text; creditDescription: Text }>>(
  'query GiftCardPage { giftCardPage { creditTitle creditDescription } }',
);

export const GIFT_CARDS_TERMS_QUERY = graphql<Page<{ termsSheet: SheetRecord | null }>>(
  `query GiftCardPage { giftCardPage { termsSheet { ${SHEET_FRAGMENT} } } }`,
);

export const GIFT_CARDS_OPTIONS_QUERY = graphql<Page<{ redemptionOptions: { value: number }[] | null }>>(
  'query GiftCardPage { giftCardPage { redemptionOptions { value } } }',
);

export interface RedemptionChoice {
  title: string;
  description: Text;
  iconName: Text;
}

export const GIFT_CARDS_REDEMPTION_OPTIONS_QUERY = graphql<
  Page<{ optionRedeemForMyself: RedemptionChoice | null; optionSendToAFriend: RedemptionChoice | null }>
>(`
  query MyQuery {
    giftCardPage {
      optionRedeemForMyself { description(markdown: false) iconName title }
      optionSendToAFriend { iconName title description(markdown: false) }
    }
  }
`);

export interface GiftCardBrandContent {
  terms?: Text;
  redemptionDisclaimer?: Text;
  redemptionTypes?: string[] | null;
  redemptionInstructionsOnline?: Text;
  redemptionInstructionsStore?: Text;
  redemptionInstructionsRestaurant?: Text;
  redemptionInstructionsApp?: Text;
}

export const GIFT_CARD_REDEMPTION_INSTRUCTIONS_QUERY = graphql<{ giftCardBrand: GiftCardBrandContent | null }>(`
  query GiftCardRedemptionInstructions($brandId: String) {
    giftCardBrand(filter: { identifier: { eq: $brandId } }) {
      terms
      redemptionDisclaimer
      redemptionTypes
      redemptionInstructionsOnline
      redemptionInstructionsStore
      redemptionInstructionsRestaurant
      redemptionInstructionsApp
    }
  }
`);
