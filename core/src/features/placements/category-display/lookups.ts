import { IS_LOWER_ENVIRONMENT } from '@core/services/config/environment';
import { useMemo } from 'react';
import { compiledConfigs } from './configs';
import { tokenizeCategory } from './tokens';
import {
  type CategoryConfigViewModel,
  type CategoryDisplayConfig,
  type CategoryDisplayKeyItem,
  type CategoryDisplayPlan,
  type EnvironmentId,
  type PerEnvironment,
  PlacementConsumerComponent,
  type PlacementEnvironment,
  type TemplateType,
} from './types';

const CURRENT_ENVIRONMENT: PlacementEnvironment = IS_LOWER_ENVIRONMENT ? 'staging' : 'production';
const CONFIGS = Object.values(compiledConfigs);

const unique = <Value>(values: (Value | undefined)[]) => [...new Set(values.flatMap((value) => value || []))];

export const isPlacementDisplayKeyItem = ({ key }: CategoryDisplayKeyItem) =>
  Object.values<string>(PlacementConsumerComponent).includes(key);

export const isFilterNavigationKey = ({ key }: CategoryDisplayKeyItem) =>
  key === PlacementConsumerComponent.FILTER_NAVIGATION;

export const resolveEnvId = (id?: EnvironmentId, env: PlacementEnvironment = 'production') =>
  typeof id === 'string' ? id : id?.[env];

export const resolvePlacementName = (
  names: Record<string, EnvironmentId> | undefined,
  key: string,
  env?: PlacementEnvironment,
) => resolveEnvId(names?.[key], env);

export const getPlacementNameByEnvironment = ({ placementName }: CategoryDisplayKeyItem, env?: PlacementEnvironment) =>
  resolveEnvId(placementName, env);

export const getPlacementNamesByEnvironment = (
  names: Partial<PerEnvironment<string[]>> | undefined,
  env: PlacementEnvironment = 'production',
) => names?.[env] ?? [];

export const getCompiledCategoryConfig = (token: string): CategoryDisplayConfig | undefined =>
  Object.hasOwn(compiledConfigs, token) ? compiledConfigs[token] : undefined;

export const getTemplateType = (token: string): TemplateType =>
  getCompiledCategoryConfig(token)?.templateType ?? 'CAT_FULL_WIDTH';

export const getPLXScreenId = (token: string, env?: PlacementEnvironment) =>
  resolveEnvId(getCompiledCategoryConfig(token)?.plxScreenId, env);

export { getPLXScreenId as getCategoryPLXScreenId, getTemplateType as getCategoryTemplateType };

/** The screen whose composite placement describes a listing's filters, for pages that keep them apart. */
export const getCompositeScreenId = (token: string) => getCompiledCategoryConfig(token)?.compositeScreenId;

export const getMainBodyDisplayKeys = (token: string) => getCompiledCategoryConfig(token)?.displayKeys?.mainBody ?? [];

export const getFloatingDisplayKeys = (token: string) => getCompiledCategoryConfig(token)?.displayKeys?.floating ?? [];

export const getSectionTitle = (token: string) =>
  getMainBodyDisplayKeys(token).find(({ key }) => key === 'upcomingReservations')?.content?.sectionTitle;

const summarize = (categoryToken: string, env?: PlacementEnvironment) => ({
  categoryToken,
  templateType: getTemplateType(categoryToken),
  plxScreenId: getPLXScreenId(categoryToken, env),
});

/** With the screen id of the current environment. */
export const getCategoryDisplayPlan = (token: string): CategoryDisplayPlan => ({
  ...summarize(token, CURRENT_ENVIRONMENT),
  sectionTitle: getSectionTitle(token),
  displayKeys: {
    mainBody: getMainBodyDisplayKeys(token),
    sideBody: getCompiledCategoryConfig(token)?.displayKeys?.sideBody ?? [],
    floating: getFloatingDisplayKeys(token),
  },
});

export const getCategoryConfigViewModel = (token: string, env?: PlacementEnvironment): CategoryConfigViewModel => ({
  ...summarize(token, env),
  mainBody: getMainBodyDisplayKeys(token),
  floatingButtons: getFloatingDisplayKeys(token),
});

export const getAllTemplateTypes = () => unique(CONFIGS.map(({ templateType }) => templateType));

export const getCategoriesForTemplate = (templateType: TemplateType) =>
  CONFIGS.filter((config) => config.templateType === templateType).map(({ category }) => category);

export const getAllCategoryPLXScreenIds = (env?: PlacementEnvironment) =>
  CONFIGS.flatMap(({ plxScreenId }) => resolveEnvId(plxScreenId, env) || []);

const ALL_SCREEN_IDS = unique(
  CONFIGS.flatMap((config) => [resolveEnvId(config.plxScreenId, CURRENT_ENVIRONMENT), config.compositeScreenId]),
);

const SCREEN_IDS_BY_CATEGORY = Object.fromEntries(
  CONFIGS.map(({ category }) => [category, getPLXScreenId(category, CURRENT_ENVIRONMENT)]),
);

export const useAllPLXScreenIds = () => ALL_SCREEN_IDS;

export const usePLXScreenIdsByCategory = () => SCREEN_IDS_BY_CATEGORY;

/** Takes a category such as "dining", not a token. */
export const useCategoryDisplayConfig = (category: string) =>
  useMemo(() => getCategoryDisplayPlan(tokenizeCategory(category)), [category]);

/** The same plan, with the production screen id in every build. */
export function useCategoryConfig(category: string): CategoryDisplayPlan {
  const plan = useCategoryDisplayConfig(category);
  return useMemo(() => ({ ...plan, ...summarize(plan.categoryToken) }), [plan]);
}

export const useCategoryTemplate = (token: string) => useMemo(() => summarize(token), [token]);
