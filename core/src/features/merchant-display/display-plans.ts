/*
 * Turns a category token into a display plan from merchantCompiledConfigs, and into the section
 * keys and page layout that go with it. Plans are built once and shared through a module-level
 * map, while the section and layout getters read the registry on each call. The merchant hooks
 * first resolve a merchant to its token. Whatever adds fields to a plan spreads it into a new
 * object, because the shared plan is frozen.
 */
import { ownValue } from '@core/services/utilities/own-value';
import { useMemo } from 'react';
import {
  bodySectionsOf,
  CONCIERGE_BUTTON_KEY,
  createFallbackPlan,
  createPageLayout,
  isRenderableDisplayKey,
  keysOf,
  transformCompiledToViewModel,
} from './build-plan';
import { merchantCompiledConfigs } from './configs';
import { type MerchantSearchResult, tokenizeMerchantCategory } from './tokens';
import type { DisplayContext, MerchantDisplayPlan, MerchantPageConfig, PageTemplate } from './types';

/**
 * Keyed by context, token and template, as in "page:HOME.MERCHANT_ENTITY:core". Nothing is
 * removed, so the key must name every input that shapes a plan.
 */
const plans = new Map<string, MerchantDisplayPlan>();

/** The same frozen plan every time, so screens can compare plans by identity. */
export function getDisplayPlan(token: string, context: DisplayContext, template: PageTemplate = 'core') {
  const cacheKey = [context, token, template].join(':');
  const cached = plans.get(cacheKey);
  if (cached) return cached;
  const config = ownValue(merchantCompiledConfigs, token);
  // An unknown token is logged once per cache key, since its fallback plan is cached below like a
  // real one.
  if (!config) console.error(`No compiled config found for category: ${token}`);
  const plan = config ? transformCompiledToViewModel(config, context, template) : createFallbackPlan(token, context);
  // Object.freeze returns the object it was given, so the cached plan and the returned one are the
  // same. Only the top level is frozen.
  plans.set(cacheKey, Object.freeze(plan));
  return plan;
}

/**
 * Undefined for an unknown token and also for a part that the page does not have, such as "map" on
 * a page with only a core part.
 */
const partOf = (token: string, template: PageTemplate) => ownValue(merchantCompiledConfigs, token)?.page[template];

/**
 * "body" and "mainBody" are the same request, and an unknown section name gives an empty list
 * instead of an error.
 */
export function getPageSectionKeys(section: string, token: string, template: PageTemplate = 'core'): string[] {
  const part = partOf(token, template);
  switch (section) {
    case 'header':
    case 'actionBody':
    case 'actionFooter':
    case 'footer':
      return keysOf(part?.[section]);
    case 'actionHeader':
      // The action header is the one list that goes through isRenderableDisplayKey; the others are
      // returned without that filter.
      return keysOf(part?.actionHeader.filter(isRenderableDisplayKey));
    case 'mainBody':
    case 'body':
      return bodySectionsOf(part).flatMap(({ displayKeys }) => keysOf(displayKeys));
    default:
      return [];
  }
}

/**
 * A section without a label shows its name. The concierge button's key is dropped from body
 * sections, though the section itself stays even if that empties it.
 */
export const getConfigBodySections = (token: string, template: PageTemplate = 'core') =>
  bodySectionsOf(partOf(token, template)).map(({ name, label = name, displayKeys }) => ({
    name,
    label,
    displayKeys: keysOf(displayKeys).filter((key) => key !== CONCIERGE_BUTTON_KEY),
  }));

export const getPageLayoutFromConfig = (token: string, template: PageTemplate = 'core') =>
  createPageLayout((list) => getPageSectionKeys(list, token, template), getConfigBodySections(token, template));

/**
 * Undefined when the token is unknown, the configuration has no result row, or its thumbnail list
 * is empty.
 */
export const getResultThumbnailKey = (token: string) =>
  ownValue(merchantCompiledConfigs, token)?.result?.thumbnail[0]?.key;
export const getResultDescriptionKey = (token: string) =>
  ownValue(merchantCompiledConfigs, token)?.result?.result_body[0]?.key;

export const getPLXScreenId = (token: string, context: DisplayContext) => getDisplayPlan(token, context).plxScreenId;

interface DisplayConfigArgs {
  merchant?: MerchantSearchResult;
  categoryToken?: string;
  context: DisplayContext;
}

function resolvePlan({ merchant, categoryToken, context }: DisplayConfigArgs) {
  // An explicit token wins over the merchant, and an empty string counts as not given.
  const token = categoryToken || (merchant && tokenizeMerchantCategory(merchant));
  if (!token) throw new Error('useMerchantDisplayConfig: Either merchant or categoryToken must be provided');
  return getDisplayPlan(token, context);
}

/**
 * Uses no React hook itself. Its result is stable between renders because getDisplayPlan returns
 * the cached plan.
 */
export const useMerchantDisplayConfig = (args: DisplayConfigArgs) => resolvePlan(args);

export function useMerchantResultConfig(merchant: MerchantSearchResult) {
  const plan = useMerchantDisplayConfig({ merchant, context: 'result' });
  // The plan's identity changes only with its token, so the merged object is rebuilt only then,
  // even if the merchant object is new on each render.
  return useMemo(() => {
    const token = plan.categoryToken;
    return {
      ...plan,
      thumbnailKey: getResultThumbnailKey(token),
      descriptionKey: getResultDescriptionKey(token),
      plxScreenId: getPLXScreenId(token, 'result'),
    };
  }, [plan]);
}

export const getDisplayPageConfig = (categoryToken: string): MerchantPageConfig => ({
  ...resolvePlan({ categoryToken, context: 'page' }),
  pageLayout: getPageLayoutFromConfig(categoryToken),
});

/** By category token. The hook of the same name in `entity-pages.ts` reads the other registry. */
export const useMerchantPageConfig = (token: string) => useMemo(() => getDisplayPageConfig(token), [token]);
