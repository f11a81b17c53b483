import { toConciergePickup } from '@concierge/open/pickup';
import { extractConciergeMetafields } from '@core/features/merchant-display/concierge-payloads';
import { merchantCompiledConfigs, shadowMerchantEntityCompiledConfigs } from '@core/features/merchant-display/configs';
import { getDisplayPageConfig } from '@core/features/merchant-display/display-plans';
import { getEntityPageConfig } from '@core/features/merchant-display/entity-pages';
import type { ConciergePayload, MerchantPageConfig } from '@core/features/merchant-display/types';
import {
  getMerchantCategoryToken,
  getMerchantPosition,
  hasBookableProvider,
  parseCategory,
} from '@core/features/merchants/rules';
import { MerchantCategory, type MerchantEntity, type MerchantVariant } from '@core/features/merchants/types';
import { ownValue } from '@core/services/utilities/own-value';
import type { ColorContext } from '@kit/theme/options';

export type PdpVariant = 'screen' | 'sheet';

export const getHeroHeight = (width: number, variant: PdpVariant = 'screen') =>
  Math.round((width * (variant === 'sheet' ? 280 : 420)) / 402);

export const toCategoryToken = (category: string, variant?: MerchantVariant) =>
  `${category}.${variant === 'entity' ? 'MERCHANT_ENTITY' : 'MERCHANT_GROUP'}`;

export const isGymPartner = ({ entityData }: MerchantEntity) => entityData.metadata?.brand === 'equinox';

const TRAVEL_KINDS: Partial<Record<string, string>> = { TRANSFER_PARTNER: 'transfer_partner', DVRA: 'dvra' };

/** The key of the merchant's page configuration. An unknown category gets the plain page of a shop. */
export function getPageConfigKey(merchant: MerchantEntity): string {
  const token = getMerchantCategoryToken(merchant) ?? 'SHOPPING.MERCHANT_ENTITY';
  if (token === 'FITNESS.MERCHANT_ENTITY' && isGymPartner(merchant)) return `${token}.equinox`;
  if (token === 'TRAVEL.MERCHANT_ENTITY') {
    return `${token}.${ownValue(TRAVEL_KINDS, merchant.entityData.subcategory?.toUpperCase()) ?? 'hotel'}`;
  }
  if (token === 'RIDESHARE.MERCHANT_ENTITY') return 'RIDESHARE.MERCHANT_GROUP';
  return merchantCompiledConfigs[token] ? token : token.replace('GROUP', 'ENTITY');
}

export const getPageConfig = (configKey: string) =>
  ownValue(shadowMerchantEntityCompiledConfigs, configKey)
    ? getEntityPageConfig(configKey)
    : getDisplayPageConfig(configKey);

const THEME_CONTEXTS: Partial<Record<string, ColorContext>> = {
  [MerchantCategory.Dining]: 'dining',
  [MerchantCategory.Travel]: 'travel',
  [MerchantCategory.Fitness]: 'fitness',
  [MerchantCategory.Pharmacy]: 'pharmacy',
  [MerchantCategory.Transportation]: 'ride',
};

export const getThemeContextFromCategory = (category?: string): ColorContext =>
  THEME_CONTEXTS[parseCategory(category) ?? ''] ?? 'neutral';

export interface PageFacts {
  merchant?: MerchantEntity;
  categoryToken: string;
  hasOffers: boolean;
  descriptionText?: string;
  prompts: readonly string[];
}

export function isDisplayKeyVisible(key: string, { merchant, categoryToken, ...page }: PageFacts): boolean {
  if (!merchant) return false;
  const { coverImageUrl, streetAddress, city, description, metadata } = merchant.entityData;
  switch (key) {
    case 'bodyCoverImage':
      return Boolean(coverImageUrl);
    case 'locationInMap':
      return Boolean(getMerchantPosition(merchant) && streetAddress && city);
    case 'entityDescription':
      return Boolean(description);
    case 'plxOffers':
      return page.hasOffers;
    case 'personalizedDescription':
      return Boolean(page.descriptionText) || page.prompts.length > 0;
    case 'categoryActionInfo':
    case 'categoryContent':
      return !categoryToken.startsWith('DINING') || hasBookableProvider(merchant);
    case 'categoryAction':
      return false;
    case 'entityFeatureList':
      return !categoryToken.startsWith('FITNESS') && Boolean(metadata?.amenities?.length);
    default:
      return true;
  }
}

export interface BodySection {
  name: string;
  label?: string;
  displayKeys: string[];
}

/**
 * The sections that have something to show, so that no tab is empty. The offers keep their place in them while there are
 * none: the page is laid out around it.
 */
export const getVisibleSections = ({ pageLayout }: MerchantPageConfig, facts: PageFacts): BodySection[] =>
  pageLayout.mainBody.bodySections
    .filter(({ displayKeys }) => displayKeys.some((key) => isDisplayKeyVisible(key, facts)))
    .map(({ name, label, sectionTitle = '', displayKeys }) => ({
      name: name ?? sectionTitle,
      label,
      displayKeys: displayKeys.filter((key) => key === 'plxOffers' || isDisplayKeyVisible(key, facts)),
    }));

/** Opens the chat about a merchant. A message is typed in for the member, never sent. */
export function buildConciergeHandOff(
  merchant: MerchantEntity,
  token: string,
  payload: ConciergePayload,
  message: string,
) {
  const { name = '', streetAddress, city, description, coverImageUrl } = merchant.entityData;
  const pickup = {
    type: 'MERCHANT',
    id: merchant.id,
    title: name,
    subtitle: [streetAddress, city].filter(Boolean).join(', ') || (description ?? ''),
    imageUrl: coverImageUrl,
    category: token.split('.')[0] ?? '',
    thumbnailUrl: coverImageUrl || undefined,
    metafields: extractConciergeMetafields(payload.fields, merchant),
  };
  return {
    pickup: toConciergePickup(pickup, payload.prompts),
    ...(message ? { initialMessage: { message, shouldSend: false } } : {}),
  };
}
