import type { SwagFeaturedItem } from '@core/features/merch/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getFeaturedTarget } from './rules';

export function useOpenFeatured() {
  const { navigateTo } = useZelkNavigation();
  return (item: SwagFeaturedItem) => {
    const target = getFeaturedTarget(item);
    if (target?.name === 'SwagProductDetail') navigateTo(target.name, target.params);
    if (target?.name === 'SwagCapsule') navigateTo(target.name, target.params);
  };
}
