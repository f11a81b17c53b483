import type { DisplayScreenPlacement } from '@core/features/placements/records';

export const BENEFITS_EXPLORER_SCREEN_ID = 'f2755691-666b-48d0-b074-5cf981ffec1f';
const FILTER_KEY = 'benefitCategoryFilters';
/** A placement whose name is this and a category's key belongs to that category. */
const CATEGORY_PREFIX = 'category_';

type Placement = Pick<DisplayScreenPlacement, 'name' | 'placementType' | 'compositeFilters'>;

export interface BenefitCategory {
  key: string;
  displayName: string;
}

export const getCategoryPlacements = <Item extends Placement>(placements: readonly Item[], key?: string) =>
  placements.filter(
    ({ name, placementType }) => placementType !== 'COMPOSITE' && (!key || name === `${CATEGORY_PREFIX}${key}`),
  );

/** Malformed options are left out, and so are categories without a placement. */
export function getBenefitCategories(placements: readonly Placement[]): BenefitCategory[] {
  const entry = placements
    .flatMap(({ compositeFilters }) => compositeFilters ?? [])
    .find(({ key }) => key === FILTER_KEY);
  const options = (entry?.value as { options?: unknown } | null | undefined)?.options;
  return (Array.isArray(options) ? options : []).filter(
    (option) =>
      typeof option?.key === 'string' &&
      typeof option.displayName === 'string' &&
      getCategoryPlacements(placements, option.key).length > 0,
  );
}
