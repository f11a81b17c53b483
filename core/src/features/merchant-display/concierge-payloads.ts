/*
 * Finds the concierge prompts for a merchant category and reads the merchant facts that go with
 * them. The getters look a category token up in one of the two registries and pass what they find
 * through toConfig, so a token without payloads ends as null. From a list of payloads,
 * matchConciergePayloadConfig chooses one for a merchant, and the fields of that payload tell
 * extractConciergeMetafields what to read.
 */
import { matchConciergeVariant } from '@core/features/placements/routing';
import { ownValue } from '@core/services/utilities/own-value';
import { getValueByPath } from '@core/services/utilities/value-by-path';
import { useMemo } from 'react';
import { CONCIERGE_BUTTON_KEY } from './build-plan';
import { merchantCompiledConfigs, shadowMerchantEntityCompiledConfigs } from './configs';
import type { ConciergePayload, ConciergePayloadConfig, MerchantEntityConfig } from './types';

type Page = MerchantEntityConfig['page'] | undefined;

/**
 * Null rather than an empty list means "no payloads", which lets a caller chain a second source
 * with `??`. An empty text also gets the default.
 */
const toConfig = (payloads?: ConciergePayload[], text?: string): ConciergePayloadConfig | null =>
  payloads?.length ? { text: text || 'Ask Concierge', payloads } : null;

/**
 * A core part with an empty action header still hides the map's button, because `??` passes over
 * only null and undefined.
 */
const findButton = (page: Page) =>
  (page?.core?.actionHeader ?? page?.map?.actionHeader)?.find(({ key }) => key === CONCIERGE_BUTTON_KEY);

/** The button's payloads, else the page's. */
export function conciergePayloadConfigFromShadowPickupButton(page: Page) {
  const button = findButton(page);
  // The button's text stays even when the page's payloads serve: text "Ask" over an empty payload
  // list gives "Ask" with the page's prompts.
  return toConfig(button?.conciergePayload, button?.text) ?? toConfig(page?.conciergePayload, button?.text);
}

export const useConciergePayload = ({ categoryToken }: { categoryToken: string }) =>
  useMemo(
    () =>
      conciergePayloadConfigFromShadowPickupButton(ownValue(shadowMerchantEntityCompiledConfigs, categoryToken)?.page),
    [categoryToken],
  );

/** Only the page's own payloads. */
export const getConciergePayloadConfigWithShadow = (token: string) =>
  toConfig(ownValue(shadowMerchantEntityCompiledConfigs, token)?.page.conciergePayload);

/** Only the button's payloads, from the display registry. */
export function getConciergePayloadConfig(token: string) {
  const button = findButton(ownValue(merchantCompiledConfigs, token)?.page);
  return toConfig(button?.conciergePayload, button?.text);
}

export const matchConciergePayloadConfig = (payloads: ConciergePayload[] | undefined, merchant: object) =>
  matchConciergeVariant(payloads, 'MERCHANT', merchant);

/** Facts that the merchant lacks are left out. */
export const extractConciergeMetafields = (
  fields: ConciergePayload['fields'],
  merchant: object,
): Record<string, unknown> =>
  Object.fromEntries(
    fields.map(({ key, field }) => [key, getValueByPath(merchant, field)]).filter(([, value]) => value !== undefined),
  );
