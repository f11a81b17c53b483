import { useFeatureFlag } from '@core/features/flags/use-feature-flags';

/** The merchant page's own redesign switch, which gives fitness studios a page of their own. */
export const useIsMarketplacePdpRedesign = () => useFeatureFlag('appMarketplacePdpRedesign');
