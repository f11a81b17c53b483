import {
  type BodyLayoutSection,
  type DisplayContext,
  type DisplayKeyEntry,
  type DisplayKeyItem,
  ITEM_SETTINGS,
  type LayoutSection,
  type MerchantDisplayPlan,
  type MerchantEntityConfig,
  type MerchantPageLayout,
  type PageListName,
  type PagePart,
  type PageTemplate,
  RESULT_LISTS,
} from './types';

export const CONCIERGE_BUTTON_KEY = 'conciergePickupButton';

export const keysOf = (items: DisplayKeyItem[] = []) => items.map(({ key }) => key);

export const bodySectionsOf = (part?: PagePart) => part?.mainBody?.bodySections ?? [];

/** An item that is computed only feeds others. */
export const isRenderableDisplayKey = ({ key, computed }: DisplayKeyItem) => key !== '' && computed !== true;

export function getAllDisplayKeyItems(
  config: MerchantEntityConfig,
  context: DisplayContext,
  template: PageTemplate = 'core',
  renderableOnly = true,
): DisplayKeyItem[] {
  if (context === 'result') return RESULT_LISTS.flatMap((name) => config.result?.[name] ?? []);
  const part = config.page[template];
  if (!part) return [];
  const body = bodySectionsOf(part).map(({ displayKeys }) => displayKeys);
  const items = [part.header, part.actionHeader, part.actionBody, part.actionFooter, ...body, part.footer].flatMap(
    (list) => list ?? [],
  );
  return renderableOnly ? items.filter(isRenderableDisplayKey) : items;
}

const present = (names: (string | undefined)[]) => names.filter((name): name is string => Boolean(name));

function toEntry(item: DisplayKeyItem): DisplayKeyEntry {
  const listed = item.fields?.map((field) => (typeof field === 'string' ? { field } : field));
  const fallbackFields = present(listed?.map(({ fallbackField }) => fallbackField) ?? []);
  const icon = item.icon ?? item.label?.icon;
  const singleField = item.field ? [item.field] : undefined;
  return {
    enabled: true,
    label: item.label?.text || undefined,
    dataSource: {
      endpoint: item.endpoint,
      fields: listed ? present(listed.map(({ field }) => field)) : singleField,
      screenId: item.screenId,
      ...(fallbackFields.length > 0 && { fallbackFields }),
      ...(item.key === 'ancillaryDetailsItems' && item.items && { items: item.items }),
      ...(icon && { icon }),
      ...Object.fromEntries(ITEM_SETTINGS.filter((name) => item[name] !== undefined).map((name) => [name, item[name]])),
    },
  };
}

/** Of two items with one key, the later one counts. */
export const buildDisplayKeysMap = (items: DisplayKeyItem[]): MerchantDisplayPlan['displayKeys'] =>
  Object.fromEntries(items.map((item) => [item.key, toEntry(item)]));

const toSection = (name: string, items?: DisplayKeyItem[]): LayoutSection => ({ name, displayKeys: keysOf(items) });

function sectionsOf(config: MerchantEntityConfig, context: DisplayContext, template: PageTemplate): LayoutSection[] {
  if (context === 'result') return RESULT_LISTS.map((name) => toSection(name, config.result?.[name]));
  const part = config.page[template];
  if (!part) return [];
  const actions = [
    toSection('actionHeader', part.actionHeader.filter(isRenderableDisplayKey)),
    toSection('actionBody', part.actionBody),
    toSection('actionFooter', part.actionFooter),
  ];
  return [
    toSection('header', part.header),
    ...actions.filter(({ displayKeys }) => displayKeys.length > 0),
    ...bodySectionsOf(part).map(({ name, displayKeys }) => toSection(`mainBody.${name}`, displayKeys)),
    toSection('footer', part.footer),
  ];
}

export function transformCompiledToViewModel(
  config: MerchantEntityConfig,
  context: DisplayContext,
  template: PageTemplate = 'core',
): MerchantDisplayPlan {
  const { category, page, merchantCategoryDetail } = config;
  const items = getAllDisplayKeyItems(config, context, template);
  const displayKeys = buildDisplayKeysMap(items);
  for (const { enabled, ...detail } of merchantCategoryDetail ?? []) {
    displayKeys[detail.key] ??= { ...toEntry(detail), enabled: enabled !== false };
  }
  const plxScreenId = items.find(({ key, screenId }) => key === 'plxOffers' && screenId)?.screenId;
  return {
    categoryToken: category,
    coreTemplate: page.templateType.core,
    mapTemplate: page.templateType.map,
    context,
    layout: { sections: sectionsOf(config, context, template) },
    displayKeys,
    ...(plxScreenId && { plxScreenId }),
    ...(merchantCategoryDetail && { merchantCategoryDetail }),
  };
}

export { transformCompiledToViewModel as getDisplayPlanFromConfig };

/** For a token without a configuration: it draws nothing. */
export const createFallbackPlan = (categoryToken: string, context: DisplayContext): MerchantDisplayPlan => ({
  categoryToken,
  coreTemplate: 'FULL_WIDTH_CORE',
  mapTemplate: 'FULL_WIDTH_MAP',
  context,
  layout: { sections: [] },
  displayKeys: {},
});

export function createPageLayout(
  keysIn: (list: PageListName) => string[],
  bodySections: BodyLayoutSection[],
): MerchantPageLayout {
  const action = (list: PageListName) => ({ description: '', displayKeys: keysIn(list) });
  return {
    description: '',
    header: keysIn('header'),
    actionHeader: action('actionHeader'),
    actionBody: action('actionBody'),
    actionFooter: action('actionFooter'),
    mainBody: { description: '', bodySections },
    footer: keysIn('footer'),
  };
}
