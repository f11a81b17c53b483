import { EDITORIAL_TEXT_RECORD_FRAGMENT } from '@core/services/content/fragments/editorial-text';
import { ICON_LIST_ITEM_BLOCK_FRAGMENT } from '@core/services/content/fragments/icon-list-item-block';
import { INFO_MODAL_FIELDS } from '@core/services/content/fragments/info-modal';
import { STATUS_LEVEL_FRAGMENT } from '@core/services/content/fragments/status-level';
import { graphql } from '@core/services/content/graphql';
import type { PartnerContent } from './types';

export const TIER_BONUS_MODEL_FRAGMENT = `
  ... on TierBonusModelRecord {
    tier { ${STATUS_LEVEL_FRAGMENT} }
    bonusType
    bonusAmount
  }
`;

const LOGO = 'url(imgixParams: { fit: max, w: 372, fm: png })';

export const LOYALTY_PARTNER_FRAGMENT = `
  ... on LoyaltyPartnerRecord {
    _modelApiKey
    enabled
    employeeOverride
    logo { ${LOGO} }
    logoDark { ${LOGO} }
    loyaltyPartnerIcon { url }
    loyaltyPartnerIconDark { url }
    heroImage {
      url(imgixParams: { fit: max, w: 800, fm: webp })
      responsiveImage(imgixParams: { fm: jpg, fit: crop, w: 780, h: 256 }) { src width height alt base64 }
    }
    id
    lpid
    name
    shortName
    longName
    loyaltyType
    comingSoon
    description
    currencyNameLong
    currencyNameShort
    partnerType
    transferBonus
    enrollmentUrl
    enableOneClickEnrollment
    hideCtas
    slug
    pointConversionRatio
    tieredTransferBonuses { ${TIER_BONUS_MODEL_FRAGMENT} }
    shortDescription
  }
`;

export const STATUS_MATCH_FRAGMENT = `
  statusName
  terms { ${EDITORIAL_TEXT_RECORD_FRAGMENT} }
  statusLength
  minimumTransferAmount
  splashModal { ${INFO_MODAL_FIELDS} }
`;

export const TRANSFER_PARTNER_QUERY = graphql<{ loyaltyPartner: PartnerContent | null }>(`
  query TransferPartner($recordId: ItemId) {
    loyaltyPartner(filter: { id: { eq: $recordId } }) {
      ${LOYALTY_PARTNER_FRAGMENT}
      content { ${EDITORIAL_TEXT_RECORD_FRAGMENT} ${ICON_LIST_ITEM_BLOCK_FRAGMENT} }
      transferTerms
      unlinkingInstructions
      unlinkingUrl
      bonusStartTime
      bonusEndTime
      memberDetailKeyLabels { key label }
      statusMatch { ${STATUS_MATCH_FRAGMENT} }
    }
  }
`);

export type UpgradeTexts = Partial<
  Record<
    'upgradeDescription' | 'upgradeDateLocked' | 'upgradeCashLocked' | 'upgradeDateLockedCta' | 'upgradeCashLockedCta',
    string | null
  >
>;

export const UPGRADE_DESCRIPTION_QUERY = graphql<{ loyaltyPartner: UpgradeTexts | null }>(`
  query UpgradeDescription($lpid: String) {
    loyaltyPartner(filter: { lpid: { eq: $lpid } }) {
      upgradeDescription
      upgradeDateLocked
      upgradeCashLocked
      upgradeDateLockedCta
      upgradeCashLockedCta
    }
  }
`);
