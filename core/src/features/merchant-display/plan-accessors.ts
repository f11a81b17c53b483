/*
 * Answers questions about a finished plan without changing it. The list getters read pageLayout,
 * which a bare plan lacks, and then give an empty list. getConfigSectionKeysFromLayout reads the
 * plan's own layout instead, and the label, icon and field readers look a key up in displayKeys,
 * where a missing entry counts as disabled.
 */
import { getValueByPath } from '@core/services/utilities/value-by-path';
import type { MerchantDisplayPlan, MerchantPageLayout } from './types';

type Plan = MerchantDisplayPlan & { pageLayout?: MerchantPageLayout };

export const getHeaderDisplayKeys = ({ pageLayout }: Plan) => pageLayout?.header ?? [];
export const getActionBodyDisplayKeys = ({ pageLayout }: Plan) => pageLayout?.actionBody.displayKeys ?? [];
export const getFooterDisplayKeys = ({ pageLayout }: Plan) => pageLayout?.footer ?? [];
export const getMainBodyDisplayKeys = ({ pageLayout }: Plan) =>
  pageLayout?.mainBody.bodySections.flatMap(({ displayKeys }) => displayKeys) ?? [];
export { getMainBodyDisplayKeys as getBodyDisplayKeys };

export const isActionTemplate = ({ coreTemplate }: Plan) => coreTemplate === 'ACTION_CORE';
export const isFullWidthTemplate = ({ coreTemplate }: Plan) => coreTemplate === 'FULL_WIDTH_CORE';

export const getDisplayKeyLabel = (plan: Plan, key: string) => plan.displayKeys[key]?.label;
export const getDisplayKeyIcon = (plan: Plan, key: string) => plan.displayKeys[key]?.dataSource.icon;
export const isDisplayKeyEnabledInConfig = (plan: Plan, key: string) => plan.displayKeys[key]?.enabled ?? false;

/** "body" and "mainBody" gather all body sections. */
export function getConfigSectionKeysFromLayout(sectionName: string, { layout }: Plan): string[] {
  const wanted = sectionName === 'body' ? 'mainBody' : sectionName;
  // Body sections are named like "mainBody.overview", so the prefix test includes the dot. Without
  // it, "header" would also match any longer name that starts the same way.
  return layout.sections
    .filter(({ name }) => name === wanted || name.startsWith(`${wanted}.`))
    .flatMap(({ displayKeys }) => displayKeys);
}

/**
 * "cover_image_url" becomes "coverImageUrl". An underscore before a digit or a capital stays.
 */
const toCamelCase = (name: string) => name.replace(/_([a-z])/g, (_, letter: string) => letter.toUpperCase());

/** The values of a display key's fields, by their camelCase names. Only a dotted path falls back to the first offer. */
export function extractFieldData({ entityData }: { entityData?: object }, plan: Plan, key: string) {
  const fields: Record<string, unknown> = {};
  const entry = plan.displayKeys[key];
  // A missing or disabled entry gives no fields at all, not even an icon or label.
  if (!entry?.enabled) return { fields };
  for (const field of entry.dataSource.fields ?? []) {
    // The last segment names the value: "booking_provider.name" gives "name". Without a dot,
    // lastIndexOf returns -1 and the slice keeps the whole field. Two paths with the same last
    // segment share a name, and the later value wins.
    const name = toCamelCase(field.slice(field.lastIndexOf('.') + 1));
    // A dotted path is looked up as written, but a plain field by its camelCase name, so
    // "cover_image_url" is read from "coverImageUrl".
    const value = field.includes('.')
      ? (getValueByPath(entityData, field) ?? getValueByPath(entityData, `offers.0.${field}`))
      : getValueByPath(entityData, name);
    if (value !== undefined) fields[name] = value;
  }
  // Assigned last, so the entry's icon and label replace fields of those names, even when they are
  // undefined.
  return { fields: Object.assign(fields, { icon: entry.dataSource.icon, label: entry.label }) };
}
