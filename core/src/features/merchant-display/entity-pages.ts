/*
 * Builds the page of a single merchant from the merchant-entity registry. getEntityPageConfig
 * makes a plan from the configuration, takes the concierge button out of it and adds a page layout
 * read from the same configuration. An unknown key or an error on the way leads to a fallback plan
 * with an empty layout. Plans are not cached here, so only the hook's memo keeps a page's identity
 * stable.
 */
import { ownValue } from '@core/services/utilities/own-value';
import { useMemo } from 'react';
import {
  bodySectionsOf,
  CONCIERGE_BUTTON_KEY,
  createFallbackPlan,
  createPageLayout,
  getDisplayPlanFromConfig,
  keysOf,
} from './build-plan';
import { shadowMerchantEntityCompiledConfigs } from './configs';
import type { MerchantDisplayPlan, MerchantEntityConfig, MerchantPageConfig } from './types';

/**
 * Works on copies, so the given plan keeps its button. A section that ends up without keys is
 * dropped, including one that was empty before, such as an empty header.
 */
export function stripConciergePickupButton(plan: MerchantDisplayPlan): MerchantDisplayPlan {
  const { [CONCIERGE_BUTTON_KEY]: _button, ...displayKeys } = plan.displayKeys;
  const sections = plan.layout.sections
    .map((section) => ({ ...section, displayKeys: section.displayKeys.filter((key) => key !== CONCIERGE_BUTTON_KEY) }))
    .filter((section) => section.displayKeys.length > 0);
  return { ...plan, displayKeys, layout: { sections } };
}

/**
 * Without a configuration each list is read as undefined, which is how the fallback page gets its
 * empty layout.
 */
export function buildPageLayoutFromConfig(config?: MerchantEntityConfig) {
  const core = config?.page.core;
  return createPageLayout(
    (list) => keysOf(core?.[list]),
    bodySectionsOf(core).map(({ sectionTitle = '', displayKeys }) => ({
      sectionTitle,
      displayKeys: keysOf(displayKeys),
    })),
  );
}

/** Never fails: an unknown key or a broken configuration gives an empty page. */
export function getEntityPageConfig(configKey: string): MerchantPageConfig {
  const config = ownValue(shadowMerchantEntityCompiledConfigs, configKey);
  try {
    if (config) {
      const plan = stripConciergePickupButton(getDisplayPlanFromConfig(config, 'page', 'core'));
      return { ...plan, pageLayout: buildPageLayoutFromConfig(config) };
    }
  } catch (error) {
    console.error(`Failed to resolve merchant page config for "${configKey}"`, error);
  }
  // Reached silently for an unknown key, and after the log above when building the page threw.
  return { ...createFallbackPlan(configKey, 'page'), pageLayout: buildPageLayoutFromConfig() };
}

export const useMerchantPageConfig = ({ configKey }: { configKey: string }) =>
  useMemo(() => getEntityPageConfig(configKey), [configKey]);

/**
 * A page without an offers screen adds nothing, because flatMap flattens the empty list away. An
 * id that several pages share is repeated.
 */
export const getAllPdpPlxScreenIdsFromMRC = () =>
  Object.values(shadowMerchantEntityCompiledConfigs).flatMap(
    (config) => (config && getDisplayPlanFromConfig(config, 'page', 'core').plxScreenId) ?? [],
  );
