import { useFlag } from '@core/features/flags/flag-client';
import type { Point } from '@core/features/location/distance';
import { useIsElsewhere, useUserNeighborhood } from '@core/features/location/use-user-neighborhood';
import {
  getCategoryPLXScreenId,
  getFloatingDisplayKeys,
  getMainBodyDisplayKeys,
} from '@core/features/placements/category-display/lookups';
import type { CategoryDisplayKeyItem } from '@core/features/placements/category-display/types';
import { selectUserFirstName } from '@core/features/user/selectors';
import { getApiHosts } from '@core/services/config/hosts';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { useSelector } from 'react-redux';
import { usePlxPlacementFilteredContextOptional } from './filter-state';
import { useGetAiHeadlineQuery } from './marketplace-api';
import { formatCategoryTitle } from './texts';
import { getCategoryFromToken } from './tokens';

const DINING_TITLE: CategoryDisplayKeyItem = { key: 'categoryTitle', text: 'Neighborhood Dining' };

export function useCategoryConfig({ categoryToken }: { categoryToken: string }) {
  const isAiSearchOn = useFlag('appAiSearch');
  const mainBody = getMainBodyDisplayKeys(categoryToken);
  const hasPlainTitle = !isAiSearchOn && categoryToken === 'DINING.CATEGORY';
  return {
    plxScreenId: getCategoryPLXScreenId(categoryToken, getApiHosts().isProd ? 'production' : 'staging'),
    mainBodyConfig: hasPlainTitle
      ? mainBody.map((item) => (item.key === 'aiHeadline' ? DINING_TITLE : item))
      : mainBody,
    floatingButtons: getFloatingDisplayKeys(categoryToken),
  };
}

export function useCategoryTitle(categoryToken: string): string {
  const { mainBodyConfig } = useCategoryConfig({ categoryToken });
  const firstName = useSelector(selectUserFirstName);
  const { neighborhood } = useUserNeighborhood();
  const template = mainBodyConfig.find(({ key }) => key === 'categoryTitle')?.text;
  return formatCategoryTitle(categoryToken, template, { firstName, neighborhood });
}

/** The neighborhood that a listing is about: the searched one, else the member's, but none for another area of the map. */
function useListedNeighborhood(listed?: Point | null) {
  const searched = usePlxPlacementFilteredContextOptional()?.searchState.searchNeighborhood;
  const { neighborhood, isLoading } = useUserNeighborhood();
  const isElsewhere = useIsElsewhere(listed);
  if (searched) return { neighborhood: searched, isLoading: false };
  return isElsewhere ? { neighborhood: undefined, isLoading: false } : { neighborhood, isLoading };
}

/** The configured headline, or one that the service writes for the place. None if that fails. */
export function useAiHeadline(categoryToken: string, configuredText?: string, listed?: Point | null) {
  const { neighborhood, isLoading: isLocating } = useListedNeighborhood(listed);
  const { currentData, isError } = useGetAiHeadlineQuery(
    { category: getCategoryFromToken(categoryToken), neighborhood, timeZone: getDeviceZone() },
    { skip: Boolean(configuredText) || isLocating },
  );
  const headline = configuredText ?? currentData?.headline;
  return { headline, isLoading: !headline && !isError };
}
