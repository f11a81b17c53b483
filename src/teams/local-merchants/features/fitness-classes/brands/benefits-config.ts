import type { CategoryDisplayKeyItem, EnvironmentId } from '@core/features/placements/category-display/types';
import { getApiHosts } from '@core/services/config/hosts';

/** The placement's name in this build's environment. */
export function resolveEnvPlacementName(name?: EnvironmentId): string | undefined {
  if (typeof name !== 'object') return name || undefined;
  return getApiHosts().isProd ? name.production : name.staging;
}

/** What the fitness page's configuration says about the brands and the benefits below them. */
export function getBenefitsDisplayConfig(items?: readonly CategoryDisplayKeyItem[]) {
  const find = (wanted: string) => items?.find(({ key }) => key === wanted);
  const { title, subtitle } = find('subheadingDescription')?.content ?? {};
  return { PLACEMENT_NAMES_MAP: find('filterNavigation')?.placementNames, title, subtitle };
}
